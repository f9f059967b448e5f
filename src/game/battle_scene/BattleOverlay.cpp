/*
 * Stores the battle's record before either notification goes out, so that whoever answers them
 * finds it waiting already.
 */
#include "game/battle_scene/BattleOverlay.h"

#include "game/core/MenuType.h"
#include "game/core/Notifications.h"

namespace game {

void startBattle(ZovadIzizData setup) {
    battleStart::waiting = std::make_unique<ZovadIzizData>(std::move(setup));
    sendNotification(battleStart::TANK_DATA_UPDATA);
    sendNotification(notify::SCENES_COMMAND, MenuType::TANK);
}

}  // namespace game
