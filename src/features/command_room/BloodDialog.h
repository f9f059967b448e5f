#pragma once

#include <vector>

#include "game/sheets/SheetDialog.h"

namespace game {

// In which order battles use the healing items. It is saved when the player leaves.
class BloodDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "BloodDialog";

    BloodDialog();
    void onClose() override;

protected:
    void construct() override;

private:
    void show();
    void choose(int item);

    std::vector<int> order_;
};

}  // namespace game
