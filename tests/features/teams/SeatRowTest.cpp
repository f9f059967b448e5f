#include <gtest/gtest.h>

#include "features/teams/TeamRooms.h"

namespace game {
namespace {

TEST(SeatRow, MovesUpButNeverOntoTheCaptainsPlace) {
    SeatRow row;
    row.fill({"甲", "乙", "丙", "丁", "戊"});
    const auto seated = [&] {
        std::string all;
        for (const std::string& name : row.names()) all += name.empty() ? "–" : name;
        return all;
    };
    row.move("丁", -1);
    EXPECT_EQ(seated(), "甲乙丁丙戊");
    row.leave("乙");
    EXPECT_EQ(seated(), "甲丁丙戊–");
    row.join("己");
    row.move("己", 1);  // there is nobody beyond the last place
    row.join("辛");
    EXPECT_EQ(seated(), "甲丁丙戊己");
    row.leave("甲");
    EXPECT_EQ(seated(), "–丁丙戊己");
    row.move("丁", -1);
    row.join("庚");
    EXPECT_EQ(seated(), "庚丁丙戊己");
}

}  // namespace
}  // namespace game
