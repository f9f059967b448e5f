#include <gtest/gtest.h>

#include "game/rules/MathUtils.h"
#include "game/rules/TimeLength.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct TimeLengthTest : testing::Test {
    kit::ManualClock clock;  // in Beijing
    kit::Scheduler scheduler{clock};
};

TEST_F(TimeLengthTest, WritesDurationsAsPlayersSayThem) {
    EXPECT_EQ(TimeLength::getLen(90061), "1天1小时1分1秒");
    EXPECT_EQ(TimeLength::getLen(90061, false), "1天1小时1分");
    EXPECT_EQ(TimeLength::getLen(3600), "1小时0秒");
    EXPECT_EQ(TimeLength::getLen(3600, false), "1小时");
    EXPECT_EQ(TimeLength::getLen(59, false), "59秒");
    EXPECT_EQ(TimeLength::getLen(-5), "0秒");
    EXPECT_EQ(TimeLength::getTimeFromInt(3725), "01:02:05");
    EXPECT_EQ(TimeLength::getTimeFromInt(125, false), "02:05");
    EXPECT_EQ(TimeLength::getTimeFromInt(360000), "100:00:00");
    EXPECT_EQ(TimeLength::getUTCTimeFormatNoDate(65000), "01:05");
    EXPECT_EQ(TimeLength::getUTCTimeFormatNoDate(3725000), "01:02:05");
}

TEST_F(TimeLengthTest, WritesMomentsInLocalTime) {
    const double wednesday = 1393978029000;  // 5 March 2014, 08:07:09
    EXPECT_EQ(TimeLength::getTimeFormat(wednesday), "2014.3.5  08:07:09");
    EXPECT_EQ(TimeLength::getTimeFormatShort(wednesday), "3.5  08:07");
    EXPECT_EQ(TimeLength::getWeekFormat(wednesday), "3 08:00");
    EXPECT_EQ(TimeLength::getTimeFormatWeek(wednesday), "星期三  08:07");
    EXPECT_EQ(TimeLength::trans2ServerTime(1000, -28800), 1000) << "the server stands in Beijing too";
    EXPECT_EQ(TimeLength::trans2ServerTime(1000, 0), 1000 - 28800);
}

// A letter of July that is read in January, and one of the night in which the clocks change.
TEST(TimeLength, ShowsTheServersTimeWhereverThePlayerSitsAndWheneverItWas) {
    struct : kit::ManualClock {
        int zoneMinutes(std::int64_t moment) const override { return moment >= 1396141200000 ? 120 : 60; }
    } berlin;
    const kit::Scheduler scheduler{berlin};
    for (const auto& [seconds, inBeijing] : {std::pair{1393978029, "2014.3.5  08:07:09"},
                                             {1404173229, "2014.7.1  08:07:09"},
                                             {1396138029, "2014.3.30  08:07:09"}})
        EXPECT_EQ(TimeLength::getTimeFormat(TimeLength::trans2ServerTime(seconds, -28800) * 1000), inBeijing);
}

TEST(MathUtils, ShortensLargeAmounts) {
    struct Case {
        std::int64_t number;
        bool dot;
        const char* text;
    };
    for (const Case& c : {Case{9999, true, "9999"},
                          {10500, true, "1万"},
                          {15999, true, "1.5万"},
                          {15999, false, "1万"},
                          {99999999, true, "9999.9万"},
                          {123456789, false, "1亿"},
                          {123456789, true, "1.2亿"}})
        EXPECT_EQ(MathUtils::numToDotString(c.number, c.dot), c.text);
}

TEST(MathUtils, KnowsTheEightWays) {
    const int WAYS[][3] = {{10, 0, 2},  {0, 10, 0},   {-10, 0, 1},   {0, -10, 3},
                           {10, 10, 5}, {-10, 10, 4}, {-10, -10, 6}, {10, -10, 7}};
    for (const auto& [x, y, way] : WAYS) EXPECT_EQ(MathUtils::decideTheDirection(x, y, 0, 0), way) << x << ", " << y;
}

}  // namespace
}  // namespace game
