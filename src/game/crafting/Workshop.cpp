/*
 * Joins a building's welcome to its one room and tells the tutorial which targets are there. Until
 * the player enters, these are the door's two tips; afterwards any target counts as there, and the
 * way in as past.
 */
#include "game/crafting/Workshop.h"

#include "game/rules/Language.h"

namespace game {

Workshop::Workshop(std::string_view id, const std::vector<std::string_view>& atlases, const Door& door)
    : BaseBuildingDialog(id, atlases), door_(door) {
    tips_.isThere = [this](std::string_view target) {
        return isIn_ || target == door_.enterTip || target == door_.upgradeTip;
    };
    tips_.isPast = [this](std::string_view target) { return isIn_ && target == door_.enterTip; };
}

void Workshop::welcome(kit::Sprite& holder, const std::shared_ptr<kit::Sprite>& room) {
    const auto enter = [this] {
        // Set before the report, so that the tutorial already finds the room's targets there.
        isIn_ = true;
        tips_.report(door_.enterTip);
        tweenEff([this] { tips_.showPending(); });
    };
    setTypeAndShow(holder, {room}, {{.butType = Language::msg(door_.label), .butCallBack = enter}});
}

void Workshop::onUpBuilding() {
    if (!door_.upgradeTip.empty()) tips_.report(door_.upgradeTip);
    BaseBuildingDialog::onUpBuilding();
}

}  // namespace game
