#include "features/gem_shop/GemShopCommand.h"
#include "features/gem_shop/GemShopUI.h"
#include "game/crafting/MergeDialog.h"
#include "game/view/Registry.h"

namespace game {

void enterGemShop(Registry& game) {
    game.command<GemShopCommand>(GemShopCommand::GemShop_COMMAND);
    game.dialog<GemShopUI>({.tellsTasks = true});
    game.dialog(GEM_MERGING.dialog, [] { return std::make_shared<MergeDialog>(GEM_MERGING); }, {.tellsTasks = true});
}

}  // namespace game
