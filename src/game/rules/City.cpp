#include "game/rules/City.h"

#include <cmath>

#include "game/rules/Ini_Rules.h"

namespace game {

int buildingUpgradeCost(int type, int level) {
    const Rule_building_text* building = Ini_Rules::rulesBuildingTextDic().find(type);
    const Rule_building* next = Ini_Rules::ruleBuildDic().find(level + 1);
    if (!building || !next || level >= building->nTopLv) return 0;
    return static_cast<int>(next->nGold * building->fUpgrade);
}

int scienceCost(int type, int level) {
    const Rule_science_text* science = Ini_Rules::ruleScienceTextDic().find(type);
    const Rule_science* next = Ini_Rules::ruleScienceDic().find(level + 1);
    if (!science || !next || level >= science->nTopLv) return 0;
    return static_cast<int>(std::ceil(next->nGold * science->fUpgrade));
}

}  // namespace game
