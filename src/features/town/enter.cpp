#include "features/town/Town.h"
#include "features/town/TownCommand.h"
#include "features/town/TownEquipShopDialog.h"
#include "features/town/TownGoldShopDialog.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterTown(Registry& game) {
    game.command<TownCommand>(TownCommand::TOWN_COMMAND);
    game.dialog<TownGoldShopDialog>({.isKept = true});
    game.dialog<TownEquipShopDialog>({.isKept = true});
    game.scene<Town>({.key = MenuType::TOWN, .whenLeft = SceneRow::Left::Ends, .song = "town"});
}

}  // namespace game
