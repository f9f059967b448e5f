#pragma once

#include "game/building/BaseBuildingDialog.h"

namespace game {

// A building in which things are made or grow stronger: behind the welcome lies one room.
class Workshop : public BaseBuildingDialog {
protected:
    // The button that leads in, and what the tutorial calls it and the button for the next level.
    struct Door {
        std::string_view label, enterTip, upgradeTip = {};
    };
    Workshop(std::string_view id, const std::vector<std::string_view>& atlases, const Door& door);

    void welcome(kit::Sprite& holder, const std::shared_ptr<kit::Sprite>& room);
    void onUpBuilding() override;

private:
    const Door door_;
    bool isIn_ = false;
};

}  // namespace game
