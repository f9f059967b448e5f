#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// Training of the generals in the formation. They are at it all the time, whatever is tapped.
class TrainDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "TrainDialog";

    TrainDialog() : SheetDialog(ID, "generals/training") {}

protected:
    void construct() override;
};

}  // namespace game
