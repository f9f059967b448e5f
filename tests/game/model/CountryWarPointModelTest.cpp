/*
 * Checks who holds which city in the country war and which ways lead between cities.
 * upCAPTURE_NPC() takes the server's full list of holdings, while capture_npc_notify() reports the
 * move of one player, with city 0 for giving up. The model is static, so it is restarted before
 * and after each test.
 */
#include <gtest/gtest.h>

#include "game/model/CountryWarPointModel.h"
#include "game/model/UserInfoModel.h"

namespace game {
namespace {

using War = CountryWarPointModel;

constexpr int WEI = 1, WU = 2, SHU = 3;
constexpr int CHENGDU = 202, CHANGAN = 205, WANCHENG = 211, ZITONG = 218, WUWEI = 214, TIANSHUI = 221, LUJIANG = 226;

// One holding as the server sends it; the city's id travels under "halvexLevel".
Value hold(int city, const char* player, int country, int level = 9, int battle = 70, int seconds = 50) {
    return Value{{"halvexLevel", city}, {"nickname", player}, {"playLevel", level},
                 {"battle", battle},    {"country", country}, {"stime", seconds}};
}

struct CountryWar : testing::Test {
    void SetUp() override { War::restart(); }
    void TearDown() override { War::restart(); }
};

// A notice bears only a name and a city, so level, strength and country are taken from the city
// that last bore the name, even after it was given up. The values 30 and 5000 differ from those of
// Wancheng's former holder, so old data left there would show.
TEST_F(CountryWar, APlayerTakesHisNameFromOneCityToTheNext) {
    War::upCAPTURE_NPC(Value::list({hold(LUJIANG, "乙", WU, 30, 5000, 4000), hold(WANCHENG, "丙", WEI)}));
    EXPECT_TRUE(War::capture_npc_notify("乙", 0));
    EXPECT_FALSE(War::find(LUJIANG)->play_capture_bl);
    EXPECT_TRUE(War::capture_npc_notify("乙", WANCHENG));
    const CountryWarPointVo& taken = *War::find(WANCHENG);
    EXPECT_EQ(taken.play_name, "乙");
    EXPECT_TRUE(taken.play_capture_bl);
    EXPECT_EQ(std::tuple(taken.play_lv, taken.play_bat, taken.play_country), std::tuple(30, 5000, WU));
    EXPECT_FALSE(War::capture_npc_notify("丁", ZITONG)) << "nobody knows where he came from";
}

TEST_F(CountryWar, AHeldCityCountsBeforeOneThatBearsAnOldName) {
    War::upCAPTURE_NPC(Value::list({hold(CHANGAN, "乙", WU)}));
    // A list replaces the one before: Chang'an is missing from it and so becomes free, but keeps
    // the name.
    War::upCAPTURE_NPC(Value::list({hold(LUJIANG, "乙", WU)}));  // Chang'an is free, and still known as his
    War::capture_npc_notify("乙", 0);
    War::capture_npc_notify("乙", ZITONG);
    EXPECT_TRUE(War::find(ZITONG)->play_capture_bl);
}

// With Tianshui in the hands of Shu there is no way for Wei, and the answer is empty; once Wei
// holds it, the way lists both ends and the city between.
TEST_F(CountryWar, WaysLeadThroughCitiesOfTheOwnCountryOnly) {
    for (const auto& [holder, way] : {std::pair{SHU, std::vector<int>{}}, {WEI, {CHANGAN, TIANSHUI, WUWEI}}}) {
        War::upCAPTURE_NPC(Value::list({hold(TIANSHUI, "乙", holder)}));
        EXPECT_EQ(War::pathfinding(CHANGAN, WUWEI, WEI), way);
    }
    EXPECT_EQ(War::pathfinding(CHANGAN, CHENGDU, WEI).size(), 4U) << "a way may end in a capital";
}

TEST_F(CountryWar, WhoHasGivenUpTheLastCityHoldsNoneAnyMore) {
    War::upCAPTURE_NPC(Value::list({hold(WANCHENG, "丙", WEI), hold(999, "丁", WEI)}));
    // Two holdings came in, but the unknown city 999 gets no timer.
    EXPECT_EQ(UserInfoModel::arrTimerNpc.size(), 1U);
    War::upCAPTURE_NPC(Value::list());
    EXPECT_FALSE(War::find(WANCHENG)->play_capture_bl);
    EXPECT_TRUE(UserInfoModel::arrTimerNpc.empty());
}

}  // namespace
}  // namespace game
