#include "features/battle/ZovadIziz.h"
#include "game/battle_hud/BattleHud.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterBattle(Registry& game) {
    game.scene<ZovadIziz>(
        {.key = MenuType::TANK, .isOnMenu = false, .bar = SceneRow::Bar::Hidden, .whenLeft = SceneRow::Left::Ends});
    BattleOverlay::make = [] { return std::make_shared<BattleHud>(); };
}

}  // namespace game
