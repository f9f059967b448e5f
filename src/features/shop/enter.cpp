/*
 * Registers the command that hears purchase replies, and the shop dialog under its menu.
 */
#include "features/shop/Shop.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterShop(Registry& game) {
    game.command<ShopCommand>(ShopCommand::SHOP_COMMAND);
    game.dialog<Shop>({.menu = MenuType::SHOP});
}

}  // namespace game
