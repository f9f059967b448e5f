#include <gtest/gtest.h>

#include "features/field/FieldData.h"

namespace game {
namespace {

TEST(FieldData, StandsExactlyWhereHeWasSent) {
    FieldData player{.postion = {0, 0}, .target = {30, 41}};
    player.step();
    EXPECT_NEAR(player.postion.x * 41, player.postion.y * 30, 1e-9) << "straight on";
    int steps = 1;
    for (; !player.isThere() && steps < 100; ++steps) player.step();
    EXPECT_EQ(steps, 6);
    EXPECT_EQ(player.postion, player.target);
}

TEST(FieldData, EachPlaceBelongsToOne) {
    EXPECT_EQ(joinPlace(29), (Vector2D{1050, 520}));
    EXPECT_EQ(sidePlace(0), (Vector2D{140, 240}));
    EXPECT_EQ(sidePlace(14), (Vector2D{540, 520}));
    EXPECT_EQ(sidePlace(15), (Vector2D{850, 240}));
    EXPECT_EQ(sidePlace(29), (Vector2D{1250, 520}));
}

TEST(Vector2D, KeepsItsDirectionWhenItBecomesShorter) {
    Vector2D way{3, 4}, nowhere;
    EXPECT_EQ(way.truncate(10), (Vector2D{3, 4}));
    way.truncate(2);
    EXPECT_DOUBLE_EQ(way.length(), 2);
    EXPECT_DOUBLE_EQ(way.angle(), std::atan2(4, 3));
    EXPECT_EQ(nowhere.normalize(), (Vector2D{1, 0}));
    EXPECT_EQ((Vector2D{1, 0}).sign({0, -1}), -1);
    EXPECT_DOUBLE_EQ(Vector2D::angleBetween({2, 0}, {0, 3}), std::atan2(1, 0));
    EXPECT_EQ((Vector2D{1.5, -2}).toString(), "[Vector2D (x:1.5, y:-2)]");
}

}  // namespace
}  // namespace game
