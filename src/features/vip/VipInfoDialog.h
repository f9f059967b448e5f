#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// The player's VIP level, how far the next one is, and what both give.
class VipInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "VipInfoDialog";

    VipInfoDialog() : SheetDialog(ID, "town/vip") {}

    static Value words();

protected:
    void construct() override;
};

}  // namespace game
