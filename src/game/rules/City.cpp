/*
 * Prices the next level of a building or science: the type's row gives the top level and the
 * factor, the row of level + 1 the silver. An unknown type or a missing row costs 0.
 */
#include "game/rules/City.h"

#include <cmath>

#include "game/rules/Ini_Rules.h"

namespace game {

int buildingUpgradeCost(int type, int level) {
    const Rule_building_text* building = Ini_Rules::rulesBuildingTextDic().find(type);
    const bool mayRise = building && level < building->nTopLv;
    const Rule_building* next = mayRise ? Ini_Rules::ruleBuildDic().find(level + 1) : nullptr;
    return next ? static_cast<int>(next->nGold * building->fUpgrade) : 0;
}

int scienceCost(int type, int level) {
    const Rule_science_text* science = Ini_Rules::ruleScienceTextDic().find(type);
    const bool mayRise = science && level < science->nTopLv;
    const Rule_science* next = mayRise ? Ini_Rules::ruleScienceDic().find(level + 1) : nullptr;
    // Rounds up where buildings round down: 37.5 is 38 here, 37 there.
    return next ? static_cast<int>(std::ceil(next->nGold * science->fUpgrade)) : 0;
}

}  // namespace game
