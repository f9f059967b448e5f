/*
 * Works out what generals need to rise and what prisoners are talked round with, mostly as a rule
 * number times a factor, cut to a whole number. The need for leaving a level stands in the row of
 * the level after it; without that row it is zero.
 */
#include "game/rules/Generals.h"

#include "game/rules/Ini_Rules.h"

namespace game {

LevelNeed levelNeed(const Rule_general_text& type, int level) {
    const Rule_general* next = level < type.nTopLv ? Ini_Rules::ruleGeneralExpDict().find(level + 1) : nullptr;
    if (!next) return {};
    return {.experience = static_cast<int>(next->nExp * type.fUpgrade),
            .pearls = static_cast<int>(next->nProp * type.fUpgrade)};
}

int strengthToSoar(const Rule_general_text& type, int soaringLevel) {
    // Doesn't look at nFlyTopLv; soaringNeed does so before it calls this.
    const Rule_general* next = Ini_Rules::ruleGeneralExpDict().find(MathUtils::sum(soaringLevel, 1));
    return next ? static_cast<int>(next->nFlyBattle * type.fUpgrade) : 0;
}

SoaringNeed soaringNeed(const Rule_general_text& type, int soaringLevel, int givenUp) {
    const bool top = soaringLevel >= type.nFlyTopLv;
    const Rule_general* next = top ? nullptr : Ini_Rules::ruleGeneralExpDict().find(soaringLevel + 1);
    if (!next) return {};
    // Multiplied before the cut: 15 * 1.5 * 3 gives 67, not 3 * 22.
    return {.silver = static_cast<int>(next->nFlyGold * type.fUpgrade * givenUp),
            .pearls = static_cast<int>(next->nFlyProp * type.fUpgrade * givenUp),
            .strength = strengthToSoar(type, soaringLevel)};
}

int soaringGain(double growth, int givenUpValue) {
    // Each part is cut by itself: growth 5 and value 20 give 2 + 1 = 3.
    return static_cast<int>(growth / 2) + static_cast<int>(givenUpValue * 0.08);
}

int headOf(int generalType) {
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(generalType);
    return rule ? rule->nHeadPic : 1;
}

int prisonerSilver(const Rule_general_text& type) {
    return static_cast<int>(type.nMoney * 1.5);
}

int prisonerIngots(const Rule_general_text& type) {
    // Whole division: 1000 gives 6, and less than 150 gives 0.
    return type.nMoney / 150;
}

}  // namespace game
