#include "features/arena/AthleticsMap.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterArena(Registry& game) {
    game.command<AthleticsCommand>(AthleticsCommand::ATHLETICS_COMMAND);
    game.dialog<AthleticsMap>({.menu = MenuType::ATHLETICS, .isKept = true, .tellsTasks = true});
    game.onReset(EnemyArrModel::clear);
}

}  // namespace game
