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
    hear(CREATE_NEXT_TANK_ALERT, [this](const Notification&) { createNextTankAlert(); });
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

void LevelHud::createNextTankAlert() {
    BattleContext* battle = this->battle();
    if (!battle) return;
    const auto& generals = battle->units().playGenArr;
    CNextTankAlert::Battle state{.level = generals.front()->level,
                                 .gold = battle->field().setup.playerGlod,
                                 .spent = battle->bombTotalMoney(),
                                 .money = battle->field().setup.playMoney};
    for (const EntityTankTwo* one : generals)
        if (one != generals.front())
            state.twos.push_back({one->gId, one->mode, one->level, one->name, one->HP, one->HpMax});
    const auto andClose = [](auto act) {
        return [act](auto... arguments) {
            closeDialog(CNextTankAlert::ID);
            act(arguments...);
        };
    };
    const int price = CNextTankAlert::priceOf(state.level);
    state.wake = andClose([battle] { battle->wakeTank(CNextTankAlert::WAKE_PRICE); });
    state.lead = andClose([battle, price](int gId) { battle->leadBy(gId, price); });
    state.lose = andClose([battle] { battle->concede(); });
    openDialog(std::make_shared<CNextTankAlert>(std::move(state)));
}

}  // namespace game
