#include "features/battle/AthleticsResultPanel.h"
#include "features/battle/HalvexLevelSelectCommand.h"
#include "features/battle/LevelHud.h"
#include "features/battle/TurnZovadIzizResult.h"
#include "features/battle/ZovadIziz.h"
#include "features/battle/ZovadizizResultCommand.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterBattle(Registry& game) {
    game.command<HalvexLevelSelectCommand>(HalvexLevelSelectCommand::HALVEXLEVELSELECT_COMMAND);
    game.command<ZovadizizResultCommand>(ZovadizizResultCommand::ZOVADIZIZRESULT_COMMAND);
    game.dialog<TurnZovadIzizResult>();
    game.dialog<AthleticsResultPanel>();
    game.scene<ZovadIziz>(
        {.key = MenuType::TANK, .isOnMenu = false, .bar = SceneRow::Bar::Hidden, .whenLeft = SceneRow::Left::Ends});
    BattleOverlay::make = [] { return std::make_shared<LevelHud>(); };
}

}  // namespace game
