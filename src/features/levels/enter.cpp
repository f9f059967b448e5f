#include "features/levels/HalvexOnLineOnHook.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterLevels(Registry& game) {
    game.dialog<HalvexOnLineOnHook>({.menu = MenuType::MAP});
}

}  // namespace game
