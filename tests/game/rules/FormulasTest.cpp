/*
 * Pins the game's formulas to worked numbers, from equipment, pets and skills to generals,
 * battles, campaigns and small text helpers. Some cases read rows from the real tables through pet
 * and skill, so changing such a row can fail a test though the formula is untouched; others build
 * a row with just the fields the formula needs. Many cases sit on a border: a threshold, a top
 * level, or a fraction whose rounding shows. At a top level the expected result is an empty cost
 * or need.
 */
#include <gtest/gtest.h>

#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

// Dereferences the result without a check, so only types that exist in the table may be asked for.
const Rule_pet_text& pet(int type) {
    return *Ini_Rules::rulePetTextDic().find(type);
}
const Rule_skill_text& skill(int type) {
    return *Ini_Rules::ruleSkillDict().find(type);
}

TEST(Items, GradesEquipmentByItsValueTheThresholdIncluded) {
    // A threshold belongs to the lower grade: 35 is still 1 and 36 is 2, 450 is 10 and 451 is 11.
    // Negative values stay at grade 1, and nothing goes above 11.
    constexpr std::pair<int, int> GRADES[] = {{-3, 1},  {0, 1},    {35, 1},   {36, 2},   {100, 3},
                                              {101, 4}, {450, 10}, {451, 11}, {500, 11}, {900, 11}};
    for (const auto& [value, grade] : GRADES) EXPECT_EQ(equipmentGrade(value), grade) << value;
    EXPECT_EQ(equipmentColour(35), "#FFFFFF");
    EXPECT_EQ(equipmentColour(501), "#9e009e");
}

TEST(Items, CapsWhatAMergeAdds) {
    // A tenth of 50 and three tenths of 21 make 11.3, cut to 11. The two cases below would add 80
    // and stop at their caps, 6 and 1.
    EXPECT_EQ(mergeGain(50, 21, furnaceCap(20)), 11);  // 5 and 6.3
    EXPECT_EQ(mergeGain(200, 200, furnaceCap(1)), 6);
    EXPECT_EQ(mergeGain(200, 200, gemShopCap(1)), 1);
    EXPECT_EQ(furnaceCap(50), 55);
}

TEST(Pets, GrowFromLevelToLevel) {
    EXPECT_EQ(statsAt(pet(851), 1), (Stats{.force = 6, .power = 8, .defend = 7, .speed = 14}));
    EXPECT_EQ(statsAt(pet(851), 50), (Stats{.force = 55, .power = 77, .defend = 66, .speed = 132}));
}

TEST(Pets, HealAFixedAmountAndHurtByTheGeneralsAttack) {
    // The attack of 9999 must leave no trace in the healing, while pet 852 below is given an
    // attack that counts.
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
    EXPECT_EQ(skillUpgrade(skill(805), 2), (Cost{.silver = 11250, .pearls = 1}));  // 1.5 pearls
    EXPECT_EQ(skillUpgrade(skill(805), 29), (Cost{.silver = 83014, .pearls = 270}));
    // Level 30 is the top of this skill: an empty Cost means there is no next level, not that it
    // is free.
    EXPECT_EQ(skillUpgrade(skill(805), 30), Cost{});
    EXPECT_EQ(petUpgrade(pet(881), 50), Cost{});
    EXPECT_GT(horseUpgrade(*Ini_Rules::rulesHorseTextDic().find(6), 49).pearls, 0);
}

TEST(Generals, NeedExperienceCutToAWholeNumber) {
    // 150 × 1.33 = 199.5 is cut, not rounded.
    EXPECT_EQ(levelNeed({.fUpgrade = 1.33, .nTopLv = 70}, 1).experience, 199);  // 150
    // The double nearest to 1.16 lies slightly below it, so 750 × 1.16 comes out just under 870
    // and is cut to 869. Rounding first, or computing in whole hundredths, would change the
    // result.
    EXPECT_EQ(levelNeed({.fUpgrade = 1.16, .nTopLv = 70}, 4).experience, 869);  // 750, not 870
    EXPECT_EQ(levelNeed({.fUpgrade = 1.16, .nTopLv = 70}, 70), LevelNeed{});
}

TEST(Generals, SoarForSilverAndPearlsByTheHeadButForTheSameStrength) {
    const Rule_general_text general{.fUpgrade = 1.5, .nFlyTopLv = 50};
    const SoaringNeed one = soaringNeed(general, 10, 1), six = soaringNeed(general, 10, 6);
    // Compares with five times the single price, which leaves room for rounding in the price for
    // six.
    EXPECT_GT(six.silver, 5 * one.silver);
    EXPECT_GT(six.pearls, 5 * one.pearls);
    EXPECT_EQ(six.strength, one.strength);
    EXPECT_EQ(soaringNeed(general, 50, 6), SoaringNeed{});
    EXPECT_EQ(soaringGain(10.2, 130), 15);  // 5.1 and 10.4, each cut
}

TEST(Generals, JoinWithTheirFirstLevelsGrowth) {
    const Rule_general_text zhaoYun{.nPower = 59,
                                    .nForce = 50,
                                    .nDefend = 18,
                                    .nSpeed = 22,
                                    .fPowerAdd = 11.8,
                                    .fForceAdd = 10,
                                    .fDefendAdd = 1.8,
                                    .fSpeedAdd = 2.2};
    // Level 1 already includes one step of growth, and each sum is cut: power 59 + 11.8 = 70.8
    // gives 70, speed 22 + 2.2 = 24.2 gives 24.
    EXPECT_EQ(statsAt(zhaoYun, 1), (Stats{.force = 60, .power = 70, .defend = 19, .speed = 24}));
    EXPECT_EQ(prisonerIngots({.nMoney = 10864}), 72);
    // 1015 × 1.5 = 1522.5 is cut, whereas the city prices below round a half up.
    EXPECT_EQ(prisonerSilver({.nMoney = 1015}), 1522);
}

TEST(City, PricesTheNextLevelOfABuildingAndAScience) {
    const int SHRINE = 7, TOP = 50;
    EXPECT_EQ(buildingUpgradeCost(SHRINE, 6), 2949);  // 1966 × 1.5
    EXPECT_GT(buildingUpgradeCost(SHRINE, TOP - 1), 0);
    EXPECT_EQ(buildingUpgradeCost(SHRINE, TOP), 0);
    EXPECT_EQ(buildingUpgradeCost(14, 1), 0);
    EXPECT_EQ(scienceCost(1, 0), 500);
    // The current level is passed and the next one paid: level 3 takes row 4, 2175 silver, times
    // 1.1.
    EXPECT_EQ(scienceCost(2, 3), 2393);  // 2392.5, rounded up
    EXPECT_EQ(scienceCost(1, 70), 0);
    EXPECT_NEAR(soldierValue(Ini_Rules::ruleArm_text().find(6)->nDefendAdd, 3), 29.25, 1e-9);
}

TEST(Battles, GrowAGeneralsValuesByHisOwnAndTheCitys) {
    EXPECT_NEAR(battleValue(130, 50, 10), 201.5, 1e-9);
    EXPECT_NEAR(battleValue(170, 100, 0), 340, 1e-9);
    EXPECT_NEAR(battleValue(50, 20, 5), 60.5, 1e-9);
    // 30 percent grows by 15 percent of itself to 34.5, and 1000 × 1.345 = 1345.
    EXPECT_NEAR(battleValue(1000, 30, 15), 1345, 1e-9);
}

TEST(Battles, SpreadTheEnemyOverGroupsPhasesAndChances) {
    using Groups = std::array<int, 3>;
    EXPECT_EQ(groupSizes(22), (Groups{8, 7, 7}));
    EXPECT_EQ(groupSizes(24), (Groups{8, 8, 8}));
    EXPECT_EQ(groupSizes(26), (Groups{9, 9, 8}));
    EXPECT_EQ(groupSizes(164), (Groups{55, 55, 54}));
    // Phases come in fours, with four more for each full 60 seconds: 115 still has 8, and 120 has
    // 12.
    for (const auto& [seconds, phases] : {std::pair{55, 4}, {60, 8}, {115, 8}, {120, 12}})
        EXPECT_EQ(wavePhases(seconds), phases) << seconds;
    const int EXPECTED[] = {15, 16, 19, 21};
    for (int mode = 0; mode < 4; ++mode) EXPECT_EQ(enemyChance(15, mode), EXPECTED[mode]) << mode;
    // Mode 3 fits a factor of 1.4, cut to a whole number: 15 gives 21, and 86 gives 120.4, so 120.
    // A result may exceed 100.
    EXPECT_EQ(enemyChance(86, 3), 120);
}

TEST(Campaigns, OpenOneStageAfterTheOther) {
    EXPECT_EQ(campaignStages(3).size(), 6);
    EXPECT_EQ(campaignStages(3).front().nType, 10013);
    EXPECT_EQ(campaignName(12), "赤壁之战");
    EXPECT_TRUE(campaignStages(0).empty() && campaignStages(13).empty());

    EXPECT_TRUE(isStageOpen(FIRST_STAGE, NO_STAGE_PASSED));
    EXPECT_FALSE(isStageOpen(FIRST_STAGE + 1, NO_STAGE_PASSED));
    for (const auto& [passed, open] : {std::pair{NO_STAGE_PASSED, 1}, {10005, 1}, {10006, 2}, {LAST_STAGE, 12}})
        EXPECT_EQ(campaignsOpen(passed), open) << passed;
}

TEST(Campaigns, TellASoloLevelsGeneralFromAStages) {
    EXPECT_EQ(enemyOf(72).general, 72);
    EXPECT_EQ(enemyOf(13).captivePercent, 12);
    EXPECT_EQ(enemyOf(10072).general, 295);
    EXPECT_EQ(enemyOf(10072).captivePercent, 1);
    // 73 lies past the solo levels and below the stages, so it has no general, which 0 tells.
    EXPECT_EQ(enemyOf(73).general, 0);
}

TEST(Vip, GrantsNothingAtLevelZeroAndExactPercentagesAbove) {
    EXPECT_EQ(privileges(0), Privileges{});
    // The numbers are matched by position, so reordering the members of Privileges changes what is
    // compared here.
    EXPECT_EQ(privileges(1), (Privileges{61, 1, 4, 0, 5}));
    EXPECT_EQ(privileges(2), (Privileges{62, 2, 5, 5, 5}));
    EXPECT_EQ(privileges(15), (Privileges{75, 15, 5, 38, 38}));
}

TEST(Nickname, FollowsThePatternThatWasDrawn) {
    const auto& lists = Ini_Rules::ruleNickNameArr();
    const std::string first = lists[0][0], second = lists[1][0], ornament = lists[2][0], whole = lists[3][0];
    // Twenty patterns are equally likely. The samples mark the borders: 11 is the last plain pair,
    // 12 to 15 take a whole name, and 16 to 19 each place the ornament differently.
    const std::pair<int, std::string> NAMES[] = {{0, first + second},
                                                 {11, first + second},
                                                 {12, whole},
                                                 {15, whole},
                                                 {16, first + ornament + second},
                                                 {17, ornament + first + second + ornament},
                                                 {18, ornament + first + second},
                                                 {19, first + second + ornament}};
    for (const auto& [pattern, name] : NAMES) {
        // Aims at the middle of a twentieth, so rounding cannot slip into the next pattern: 12
        // gives 0.625, and 0.625 × 20 = 12.5 is cut to 12.
        double next = (pattern + 0.5) / 20;
        // The first draw returns the pattern's number and later draws return 0, which picks the
        // first entry of each list. This works only while randomNickname draws the pattern before
        // any name.
        EXPECT_EQ(randomNickname([&] { return std::exchange(next, 0); }), name) << pattern;
    }
}

TEST(Tasks, ColoursWhatADescriptionMarks) {
    EXPECT_EQ(taskMarkup("在((酒馆))招募\n((1名))武将"),
              "在<font color='#ffaa00'>酒馆</font>招募\n<font color='#ffaa00'>1名</font>武将");
    // A mark that is never closed stays in the text as it is.
    EXPECT_EQ(taskMarkup("((没有写完"), "((没有写完");
}

TEST(Quiz, KeepsTenPicturesInAnAtlas) {
    // Level 10 still belongs to atlas 1 and 11 starts the next; 66 gives (66 + 9) / 10 = 7.
    for (const auto& [level, atlas] : {std::pair{1, 1}, {10, 1}, {11, 2}, {66, 7}})
        EXPECT_EQ(questionAtlas(level), atlas) << level;
}

}  // namespace
}  // namespace game
