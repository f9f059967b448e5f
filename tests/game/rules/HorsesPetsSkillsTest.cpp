#include <gtest/gtest.h>

#include "game/rules/HorsesPetsSkills.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

const Rule_pet_text& pet(int type) {
    return *Ini_Rules::rulePetTextDic().find(type);
}
const Rule_skill_text& skill(int type) {
    return *Ini_Rules::ruleSkillDict().find(type);
}

TEST(Pets, GrowFromLevelToLevel) {
    EXPECT_EQ(statsAt(pet(851), 1), (Stats{.force = 6, .power = 8, .defend = 7, .speed = 14}));
    EXPECT_EQ(statsAt(pet(851), 50), (Stats{.force = 55, .power = 77, .defend = 66, .speed = 132}));
}

TEST(Pets, HealAFixedAmountAndHurtByTheGeneralsAttack) {
    EXPECT_EQ(petSkillAmount(pet(851), 1, 9999), 385);
    EXPECT_EQ(petSkillAmount(pet(852), 10, 100), 160);
}

TEST(Skills, GrowHarderWithTheirLevelButForTheCombo) {
    EXPECT_EQ(skillDamage(skill(807), 10, 100), 680);
    EXPECT_EQ(skillDamage(skill(805), 10, 100), 250);
    EXPECT_EQ(starsShown(skill(800).nStar), 0);
    EXPECT_EQ(starsShown(skill(805).nStar), 6);
}

TEST(Upgrades, CostTheNextLevelTimesTheTypesFactorAndNothingAtTheTop) {
    EXPECT_EQ(upgradeCost(skill(805), Ini_Rules::ruleSkillLvDict(), 2),
              (Cost{.silver = 11250, .pearls = 1}));  // 1.5 pearls
    EXPECT_EQ(upgradeCost(skill(805), Ini_Rules::ruleSkillLvDict(), 29), (Cost{.silver = 83014, .pearls = 270}));
    EXPECT_EQ(upgradeCost(skill(805), Ini_Rules::ruleSkillLvDict(), 30), Cost{});
    EXPECT_EQ(upgradeCost(pet(881), Ini_Rules::rulePetDic(), 50), Cost{});
    EXPECT_GT(upgradeCost(*Ini_Rules::rulesHorseTextDic().find(6), Ini_Rules::rulesHorseDic(), 49).pearls, 0);
}

}  // namespace
}  // namespace game
