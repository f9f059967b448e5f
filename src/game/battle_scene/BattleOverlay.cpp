#include "game/battle_scene/BattleOverlay.h"

#include "game/core/MenuType.h"
#include "game/core/Notifications.h"

namespace game {
namespace {

std::unique_ptr<ZovadIzizData> waiting;

}  // namespace

void startBattle(ZovadIzizData setup) {
    waiting = std::make_unique<ZovadIzizData>(std::move(setup));
    sendNotification(battleStart::TANK_DATA_UPDATA);
    sendNotification(notify::SCENES_COMMAND, MenuType::TANK);
}

std::unique_ptr<ZovadIzizData> battleStart::take() {
    return std::move(waiting);
}

}  // namespace game
