#include "features/battle/LevelHud.h"

#include <algorithm>

#include "features/battle/CNextTankAlert.h"
#include "features/battle/HalvexLevelSelectCommand.h"
#include "features/battle/ZovadIzizResultPanel.h"
#include "game/core/Notifications.h"
#include "game/net/Comm.h"

namespace game {

void LevelHud::construct() {
    BattleHud::construct();
    hear(CREATE_NEXT_TANK_ALERT, [this](const Notification&) {
        if (battle()) openDialog(std::make_shared<CNextTankAlert>(*battle()));
    });
    hear(notify::CAME_BACK, [this](const Notification&) {
        const bool hasResult = openDialogOf(ZovadIzizResultPanel::ID) || server().awaits(NET_COMM_HALVEX_WAR_END);
        if (battle() && battle()->isReported() && !hasResult) HalvexLevelSelectCommand::reportIsLost();
    });
}

void LevelHud::update(BattleContext& battle) {
    BattleHud::update(battle);
    if (std::ranges::count(battle.events(), BattleEvent::REPORT, &BattleEvent::kind) > 0)
        HalvexLevelSelectCommand::report(battle, scope());
}

bool LevelHud::holds() const {
    return openDialogOf(CNextTankAlert::ID) != nullptr;
}

void LevelHud::destroy() {
    closeDialog(CNextTankAlert::ID);
    BattleHud::destroy();
}

}  // namespace game
