/*
 * Enters SacrificeRoomCommand in the game's registry under the name SACRIFICEROOM_COMMAND.
 */
#include "game/building/SacrificeRoomCommand.h"
#include "game/view/Registry.h"

namespace game {

void enterBuildings(Registry& game) {
    game.command<SacrificeRoomCommand>(SacrificeRoomCommand::SACRIFICEROOM_COMMAND);
}

}  // namespace game
