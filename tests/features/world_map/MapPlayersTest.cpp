#include <gtest/gtest.h>

#include <map>
#include <set>

#include "features/world_map/CaptueCommand.h"
#include "features/world_map/HalvexNpcMapCommand.h"
#include "features/world_map/MapPlayers.h"
#include "game/core/CacheObject.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

using Map = HalvexNpcMapCommand;

struct MapPlayersTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override {
        Map::forget();
        MathUtils::dice().seed(1);  // in a rare burst all go where no place is left
    }
    void TearDown() override { Map::forget(); }

    static Value players(int count, int level = 1) {
        Value all = Value::list();
        for (int i = 0; i < count; ++i) all.add({{"nickname", "p" + std::to_string(i)}, {"level", level}, {"pic", 6}});
        return all;
    }
    static void reply(const Value& players) {
        Map().execute({.name = "", .body = {{"players", players}}, .type = std::to_string(NET_COMM_MAP_INFO)});
    }
    void wait(double seconds) {
        for (int i = 0; i < 10 * seconds; ++i) clock.pass(100), scheduler.advance();
    }
    // Where they stand or go to, each with how many.
    static std::map<std::pair<float, float>, int> places(const MapPlayers& map) {
        std::map<std::pair<float, float>, int> all;
        for (const auto& one : map.children()) ++all[{one->x, one->y}];
        return all;
    }
};

TEST_F(MapPlayersTest, MadeUpOnesFillTheMapWhenTooFewAreThere) {
    for (const auto& [told, waiting] : {std::pair{12, 44}, {13, 15}}) {
        Map::playersInfoesSource = {{"甲", 1, 6}, {"乙", 1, 6}};
        reply(players(told));
        EXPECT_EQ(Map::playersInfoesSource.size(), waiting) << told;
    }
    std::set<std::string> names;
    for (const PlayerData& robot : addSomeRobot()) names.insert(robot.nickname);
    EXPECT_EQ(names.size(), 30U);
}

TEST_F(MapPlayersTest, AServerThatKeepsSilentLeavesNoEmptyMap) {
    Map().execute({.name = "", .body = {}, .type = std::string(Map::HALVEXMAP_PLAYERREQUEST_COMMAND)});
    wait(2);
    EXPECT_TRUE(Map::playersInfoesSource.empty());
    wait(1);
    EXPECT_EQ(Map::playersInfoesSource.size(), 30U);
}

TEST_F(MapPlayersTest, NobodyMeetsHimselfAndThreeStandTogetherAtMost) {
    UserInfoModel::strNickName = "p3";
    reply(players(15, 4));
    MapPlayers map;
    map.come();
    EXPECT_EQ(map.number(), 14U);
    Map::playersInfoesSource = addSomeRobot();
    for (int minute = 0; minute < 10; ++minute) {
        wait(60);
        EXPECT_LE(map.number(), 15U);
        for (const auto& [place, count] : places(map)) EXPECT_EQ(count, 1) << place.first << ", " << place.second;
    }
    UserInfoModel::strNickName.clear();
}

TEST_F(MapPlayersTest, TheMapIsFullAgainOnceThereAreOthersToCome) {
    reply(players(15, 6));
    MapPlayers map;
    map.come();
    wait(36);
    EXPECT_EQ(map.number(), 14U) << "nobody waits to replace who has left";
    Map::playersInfoesSource = addSomeRobot();
    wait(36);
    EXPECT_EQ(map.number(), 15U);
}

TEST_F(MapPlayersTest, SomeSetOffWhenAllHaveStoodForFiveSecondsAndNobodyWalksUnseen) {
    reply(players(15, 6));
    MapPlayers map;
    map.come();
    const auto someWalk = [&map, this] {
        std::vector<std::pair<std::shared_ptr<kit::DisplayObject>, float>> before;
        for (const auto& one : map.children()) before.emplace_back(one, one->x);
        wait(0.1);
        return std::any_of(before.begin(), before.end(), [](const auto& one) { return one.first->x != one.second; });
    };
    const auto rests = [&] {
        int tenths = 0;
        while (!someWalk()) ++tenths;
        return tenths;
    };
    for (int burst = 0; burst < 5; ++burst) {
        EXPECT_NEAR(rests(), 50, 2);
        while (someWalk()) {
        }
    }
    rests();
    map.hide();
    EXPECT_FALSE(someWalk());
    wait(60);
    map.show();
    EXPECT_NEAR(rests(), 50, 2);
}

TEST_F(MapPlayersTest, LowRanksMarchToTheLastCampaignAndLeaveThere) {
    reply(players(15, 2));
    MapPlayers map;
    map.come();
    CacheObject::instance().hideOtherPlayer = true;  // nobody takes the place of who leaves
    const auto westernmost = [&] {
        float least = 1e9f;
        for (const auto& one : map.children()) least = std::min(least, one->x);
        return least;
    };
    const float before = westernmost();
    wait(120);
    EXPECT_GT(westernmost(), before);
    wait(900);
    EXPECT_EQ(map.number(), 0U);
    CacheObject::instance().hideOtherPlayer = false;
}

TEST_F(MapPlayersTest, WhoHasCapturedACampaignKeepsItUntilHeLeavesOrSomebodyElseTakesIt) {
    const auto hold = [](int number, const char* player) {
        return Value{{"halvexLevel", number}, {"nickname", player}, {"stime", 82'800}, {"battle", 500}};
    };
    const auto hear = [](int message, const Value& news) {
        CaptueCommand().execute({.name = "", .body = news, .type = std::to_string(message)});
    };
    constexpr int CITY = 205;
    const Value all = Value::list({hold(1, "甲"), hold(2, "乙"), hold(12, "乙"), hold(CITY, "丙")});
    hear(NET_COMM_CAPTURE_NPC_INFO, {{"captueArr", all}});
    EXPECT_EQ(CaptueCommand::captueDic[1].stime, 3600) << "for an hour";
    hear(NET_COMM_CAPTURE_NPC_NOTIFY, {{"nickname", "丁"}, {"level", 1}});
    hear(NET_COMM_CAPTURE_NPC_NOTIFY, {{"nickname", "乙"}, {"level", 0}});
    hear(NET_COMM_CAPTURE_NPC_NOTIFY, {{"nickname", "乙"}, {"level", CITY}});
    EXPECT_EQ(CaptueCommand::captueDic.size(), 1U);
    EXPECT_EQ(CaptueCommand::captueDic[1].nickName, "丁");
}

}  // namespace
}  // namespace game
