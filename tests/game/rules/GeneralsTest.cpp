#include <gtest/gtest.h>

#include "game/rules/Generals.h"

namespace game {
namespace {

TEST(Generals, NeedExperienceCutToAWholeNumber) {
    EXPECT_EQ(levelNeed({.fUpgrade = 1.33, .nTopLv = 70}, 1).experience, 199);  // 150
    EXPECT_EQ(levelNeed({.fUpgrade = 1.16, .nTopLv = 70}, 4).experience, 869);  // 750, not 870
    EXPECT_EQ(levelNeed({.fUpgrade = 1.16, .nTopLv = 70}, 70), LevelNeed{});
}

TEST(Generals, SoarForSilverAndPearlsByTheHeadButForTheSameStrength) {
    const Rule_general_text general{.fUpgrade = 1.5, .nFlyTopLv = 50};
    const SoaringNeed one = soaringNeed(general, 10, 1), six = soaringNeed(general, 10, 6);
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
    EXPECT_EQ(statsAt(zhaoYun, 1), (Stats{.force = 60, .power = 70, .defend = 19, .speed = 24}));
    EXPECT_EQ(prisonerIngots({.nMoney = 10864}), 72);
    EXPECT_EQ(prisonerSilver({.nMoney = 1015}), 1522);
}

}  // namespace
}  // namespace game
