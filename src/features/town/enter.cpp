#include "features/town/Town.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterTown(Registry& game) {
    game.command<TownCommand>(TownCommand::TOWN_COMMAND);
    game.scene<Town>({.key = MenuType::TOWN, .whenLeft = SceneRow::Left::Ends, .song = "town"});
}

}  // namespace game
