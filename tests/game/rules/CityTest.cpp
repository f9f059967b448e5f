/*
 * Pins the prices of the next building and science level, including the 0 that stands for no price
 * at the top level or for building 14, which is unknown.
 */
#include <gtest/gtest.h>

#include "game/rules/City.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

TEST(City, PricesTheNextLevelOfABuildingAndAScience) {
    const int SHRINE = 7, TOP = 50;
    EXPECT_EQ(buildingUpgradeCost(SHRINE, 6), 2949);  // 1966 × 1.5
    EXPECT_GT(buildingUpgradeCost(SHRINE, TOP - 1), 0);
    EXPECT_EQ(buildingUpgradeCost(SHRINE, TOP), 0);
    EXPECT_EQ(buildingUpgradeCost(14, 1), 0);
    EXPECT_EQ(scienceCost(1, 0), 500);
    EXPECT_EQ(scienceCost(2, 3), 2393);  // 2392.5, rounded up
    EXPECT_EQ(scienceCost(1, 70), 0);
}

}  // namespace
}  // namespace game
