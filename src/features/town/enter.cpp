#include "features/town/TownCommand.h"
#include "game/view/Registry.h"

namespace game {

// Each screen is entered by its own file.
void enterStreet(Registry& game);
void enterSilverMarket(Registry& game);
void enterEquipmentMarket(Registry& game);

void enterTown(Registry& game) {
    game.command<TownCommand>(TownCommand::TOWN_COMMAND);
    enterStreet(game);
    enterSilverMarket(game);
    enterEquipmentMarket(game);
}

}  // namespace game
