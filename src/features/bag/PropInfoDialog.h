#pragma once

#include "features/bag/BagPages.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// One kind of item, or a gem: what it is for, to use it and to throw it away.
class PropInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "PropInfoDialog";

    explicit PropInfoDialog(const BagEntry& entry) : SheetDialog(ID, "town/item"), entry_(entry) {}

protected:
    void construct() override;

private:
    void showWords();
    void drop();

    BagEntry entry_;
};

}  // namespace game
