#include "features/battle/LevelHud.h"

#include <algorithm>

#include "features/battle/HalvexLevelSelectCommand.h"

namespace game {

void LevelHud::update(BattleContext& battle) {
    BattleHud::update(battle);
    if (std::ranges::count(battle.events(), BattleEvent::REPORT, &BattleEvent::kind) > 0)
        HalvexLevelSelectCommand::report(battle, scope());
}

}  // namespace game
