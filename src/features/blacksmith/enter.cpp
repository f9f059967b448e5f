/*
 * Registers the equipment command under its name and the shop as a dialog with tellsTasks set.
 */
#include "features/blacksmith/BlacksmithShop.h"
#include "features/blacksmith/EquipCommand.h"
#include "game/view/Registry.h"

namespace game {

void enterBlacksmith(Registry& game) {
    game.command<EquipCommand>(EquipCommand::EQUIP_COMMAND);
    game.dialog<BlacksmithShop>({.tellsTasks = true});
}

}  // namespace game
