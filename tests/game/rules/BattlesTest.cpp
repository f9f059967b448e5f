/*
 * Pins the battle and campaign formulas to worked numbers: how percentages raise a value, how
 * enemies are split into groups and phases, which stages are open, and who leads a level or stage.
 */
#include <gtest/gtest.h>

#include "game/rules/Battles.h"

namespace game {
namespace {

TEST(Battles, GrowAGeneralsValuesByHisOwnAndTheCitys) {
    // The third number raises the second, not the value itself: 130 × (1 + 0.50 × 1.10) = 201.5.
    EXPECT_NEAR(battleValue(130, 50, 10), 201.5, 1e-9);
    EXPECT_NEAR(battleValue(170, 100, 0), 340, 1e-9);
    EXPECT_NEAR(battleValue(50, 20, 5), 60.5, 1e-9);
    EXPECT_NEAR(battleValue(1000, 30, 15), 1345, 1e-9);
}

TEST(Battles, SpreadTheEnemyOverGroupsPhasesAndChances) {
    using Groups = std::array<int, 3>;
    // What is left after dividing by three goes to the front groups, one each: 22 = 3 × 7 + 1.
    EXPECT_EQ(groupSizes(22), (Groups{8, 7, 7}));
    EXPECT_EQ(groupSizes(24), (Groups{8, 8, 8}));
    EXPECT_EQ(groupSizes(26), (Groups{9, 9, 8}));
    EXPECT_EQ(groupSizes(164), (Groups{55, 55, 54}));
    for (const auto& [seconds, phases] : {std::pair{55, 4}, {60, 8}, {115, 8}, {120, 12}})
        EXPECT_EQ(wavePhases(seconds), phases) << seconds;
    const int EXPECTED[] = {15, 16, 19, 21};
    for (int mode = 0; mode < 4; ++mode) EXPECT_EQ(enemyChance(15, mode), EXPECTED[mode]) << mode;
    EXPECT_EQ(enemyChance(86, 3), 120);
}

TEST(Campaigns, OpenOneStageAfterTheOther) {
    EXPECT_EQ(campaignStages(3).size(), 6);
    // Two campaigns of six come first, so the third starts at 10000 + 12 + 1.
    EXPECT_EQ(campaignStages(3).front().nType, 10013);
    EXPECT_EQ(campaignName(12), "赤壁之战");
    EXPECT_TRUE(campaignStages(0).empty() && campaignStages(13).empty());

    EXPECT_TRUE(isStageOpen(FIRST_STAGE, NO_STAGE_PASSED));
    EXPECT_FALSE(isStageOpen(FIRST_STAGE + 1, NO_STAGE_PASSED));
    // Passing 10006, the sixth stage, opens campaign 2; after the last stage the count stays at
    // 12.
    for (const auto& [passed, open] : {std::pair{NO_STAGE_PASSED, 1}, {10005, 1}, {10006, 2}, {LAST_STAGE, 12}})
        EXPECT_EQ(campaignsOpen(passed), open) << passed;
}

TEST(Campaigns, TellASoloLevelsGeneralFromAStages) {
    EXPECT_EQ(enemyOf(72).general, 72);
    EXPECT_EQ(enemyOf(13).captivePercent, 12);
    EXPECT_EQ(enemyOf(10072).general, 295);
    EXPECT_EQ(enemyOf(10072).captivePercent, 1);
    EXPECT_EQ(enemyOf(73).general, 0);
}

}  // namespace
}  // namespace game
