/*
 * Opens the dialog of solo levels through the registry it gets.
 */
#include "features/levels/HalvexOnLineOnHook.h"
#include "game/view/Registry.h"

namespace game {

void enterLevels(Registry& game) {
    game.dialog<HalvexOnLineOnHook>();
}

}  // namespace game
