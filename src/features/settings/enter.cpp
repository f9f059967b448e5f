/*
 * Registers the settings dialog under the SYSTEM menu and a kept gift-code dialog.
 */
#include "features/settings/GameSet.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterSettings(Registry& game) {
    game.dialog<GameSet>({.menu = MenuType::SYSTEM});
    game.dialog<CommandDialog>({.isKept = true});
}

}  // namespace game
