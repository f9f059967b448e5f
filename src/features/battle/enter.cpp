#include "features/battle/ZovadIziz.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterBattle(Registry& game) {
    game.scene<ZovadIziz>(
        {.key = MenuType::TANK, .isOnMenu = false, .bar = SceneRow::Bar::Hidden, .whenLeft = SceneRow::Left::Ends});
}

}  // namespace game
