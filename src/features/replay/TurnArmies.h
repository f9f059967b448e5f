#pragma once

#include <string>
#include <vector>

#include "game/battle_hud/TurnStatusBar.h"
#include "game/battle_scene/ViewManagerRole.h"
#include "game/replay/TurnReplay.h"

namespace game::TurnArmies {

int generalOf(const TurnUnit& unit);  // the player's own who fights there; 0: nobody whom he still has there
TurnStatusBar::Leader leader(const TurnUnit& unit, int general, int playersLevel);  // 0: a general whom nobody knows
std::vector<TurnStatusBar::Skill> getGeneralSkillData(int general);

// What stands over the battle. `own` is the player's side; −1: others fight. A report is over.
TurnStatusBar::Army armyOf(const TurnReplay& replay, int own, bool isReport);

// The keys of everybody's pictures.
std::vector<std::string> figuresOf(const std::vector<TurnFight>& fights);
Figure figureOf(const EntityFormationSoldier& unit, bool isEnemy);

}  // namespace game::TurnArmies
