#include <gtest/gtest.h>

#include "features/field/FieldData.h"

namespace game {
namespace {

TEST(FieldData, StandsExactlyWhereHeWasSent) {
    FieldData player{.postion = {0, 0}, .target = {30, 41}};
    player.step();
    EXPECT_FLOAT_EQ(player.postion.x * 41, player.postion.y * 30) << "straight on";
    int steps = 1;
    for (; !player.isThere() && steps < 100; ++steps) player.step();
    EXPECT_EQ(steps, 6);
    EXPECT_EQ(player.postion, player.target);
}

TEST(FieldData, EachPlaceBelongsToOne) {
    EXPECT_EQ(joinPlace(29), (kit::Point{1050, 520}));
    EXPECT_EQ(sidePlace(0), (kit::Point{140, 240}));
    EXPECT_EQ(sidePlace(14), (kit::Point{540, 520}));
    EXPECT_EQ(sidePlace(15), (kit::Point{850, 240}));
    EXPECT_EQ(sidePlace(29), (kit::Point{1250, 520}));
}

}  // namespace
}  // namespace game
