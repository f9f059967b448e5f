#include <ctime>

#include "ServerBeside.h"
#include "game/core/GameLoop.h"
#include "game/model/BuildBuff.h"
#include "game/model/CountryWarPointModel.h"

namespace game {
namespace {

using User = UserInfoModel;

struct GameClockTest : ServerBeside {
    static constexpr int NOON = 1393992000, HOUR = 3600;  // 2014-03-05 in Beijing

    void begin(int serverTime = NOON) {
        play({{"server_time", serverTime}, {"server_time_zone", -8 * HOUR}, {"vip", 3}});
        Global::PRE_RECEIVE_MSG = NEVER;
    }
    std::size_t timesAsked(int id) {
        const std::vector<int> ids = asked();
        return std::count(ids.begin(), ids.end(), id);
    }
    static Value offer(int id, int delay) { return Value{{"skillid", id}, {"delay", delay}}; }
    static void tellTime(int seconds) { answer(NET_COMM_SERVER_TIME, {{"stime", seconds}}); }
};

TEST_F(GameClockTest, CatchesUpAfterAStallButCountsTimersOnce) {
    begin();
    int calls = 0;
    const auto timer = std::make_shared<TimerObj>([&] { ++calls; });
    GameLoop::addTimerObj(timer);
    User::arrTimerSkill = {offer(1, 4), offer(2, 5)};
    User::dictTimerProp = {{18, {.nRestTime = 28800}}, {5, {.nRestTime = 3}}};
    clock.pass(5000);
    scheduler.advance();
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(User::arrTimerSkill, testing::ElementsAre(offer(2, 0))) << "what dialogs get has the same countdown";
    EXPECT_EQ(User::dictTimerProp[18].nRestTime, 28795);
    EXPECT_EQ(User::dictTimerProp[5].nRestTime, 0) << "another use begins anew, not in the past";
}

TEST_F(GameClockTest, AsksForTheTimeEvery121Seconds) {
    begin();
    while (timesAsked(NET_COMM_SERVER_TIME) == 0) seconds(1);
    seconds(120);
    EXPECT_EQ(timesAsked(NET_COMM_SERVER_TIME), 0U);
    seconds(1);
    EXPECT_EQ(timesAsked(NET_COMM_SERVER_TIME), 1U);
}

TEST_F(GameClockTest, TheServersZoneMovesNoCountdown) {
    for (const int zone : {0, 8, 9}) {
        clock.zone = zone * 60;
        begin();
        User::arrTimerSkill = {offer(1, HOUR)};
        seconds(10);
        tellTime(NOON + 10);
        seconds(10);
        EXPECT_THAT(User::arrTimerSkill, testing::ElementsAre(offer(1, HOUR - 20))) << zone;
        EXPECT_EQ(Global::currentTimeString, "12:00:20") << zone;
    }
}

TEST_F(GameClockTest, TimeGoesOnWhenTheServersClockIsSetBack) {
    begin();
    User::arrTimerSkill = {offer(1, HOUR)};
    tellTime(NOON - 5 * HOUR);
    seconds(11);
    EXPECT_THAT(User::arrTimerSkill, testing::ElementsAre(offer(1, HOUR - 10)));
}

TEST_F(GameClockTest, ALaterDaysLoginKeepsWhatTheServerTold) {
    begin();
    seconds(1);
    sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
    server().initial();
    const int tomorrow = NOON + 24 * HOUR;
    play({{"server_time", tomorrow},
          {"server_time_zone", -8 * HOUR},
          {"attack_player_time", tomorrow - 60},
          {"attack_player_num", 6}});
    seconds(2);
    EXPECT_EQ(User::attackNum, 6);
}

TEST_F(GameClockTest, MidnightGivesBackWhatADayGives) {
    begin(NOON + 12 * HOUR - 10);
    seconds(1);
    User::changeFirstUsed("wine_bulding_lv_up");
    User::restSacrificeDic();
    User::changeSacrificeRoom("Dragon", false);
    User::vipBuildingUpTime = 0;
    User::attackNum = 10;
    seconds(8);
    EXPECT_FALSE(User::getFirstUsed("wine_bulding_lv_up"));
    asked();
    seconds(1);
    EXPECT_TRUE(User::getFirstUsed("wine_bulding_lv_up"));
    EXPECT_TRUE(User::checkSacrificeRoom("Dragon"));
    EXPECT_EQ(User::vipBuildingUpTime, 3);
    EXPECT_EQ(User::attackNum, 0);
    EXPECT_THAT(asked(), testing::IsSupersetOf({NET_COMM_BUILDING_INFO, NET_COMM_USER_WAR_INFO}));
}

TEST_F(GameClockTest, AsksForTheTimeWhenThePlayersClockJumps) {
    begin();
    clock.wallOffset += 2000;
    seconds(1);
    EXPECT_FALSE(isAsked(NET_COMM_SERVER_TIME));
    clock.wallOffset += 4000;  // his machine has slept
    seconds(2);
    EXPECT_EQ(timesAsked(NET_COMM_SERVER_TIME), 1U);
}

TEST_F(GameClockTest, AnExpiredHoldIsAskedForOnceInAWhile) {
    begin();
    User::arrTimerNpc = {std::make_shared<CountryWarPointVo>(CountryWarPointVo{.index = 212, .play_stime = 1})};
    CountryWarPointModel::myPoint = 212;
    seconds(2);
    EXPECT_EQ(timesAsked(NET_COMM_CAPTURE_NPC_INFO), 0U);
    seconds(20);
    EXPECT_EQ(timesAsked(NET_COMM_CAPTURE_NPC_INFO), 1U);
    seconds(20);
    EXPECT_EQ(asked(), (std::vector<int>{NET_COMM_CAPTURE_NPC_INFO, NET_COMM_TASK_INFO}));
}

TEST_F(GameClockTest, AHoldThatEndsSoonAfterAnotherIsNoticedAtOnce) {
    begin();
    CountryWarPointModel::myPoint = 212;
    const auto hold = [](int city, int left) {
        return Value{{"halvexLevel", city}, {"nickname", "甲"}, {"stime", left}};
    };
    CountryWarPointModel::upCAPTURE_NPC(Value::list({hold(207, 1), hold(212, 5)}));
    seconds(3);
    EXPECT_EQ(asked(), (std::vector<int>{NET_COMM_CAPTURE_NPC_INFO}));
    CountryWarPointModel::upCAPTURE_NPC(Value::list({hold(212, 2)}));
    GameClock::hearHolds();
    seconds(4);
    EXPECT_EQ(asked(), (std::vector<int>{NET_COMM_CAPTURE_NPC_INFO, NET_COMM_TASK_INFO}));
}

TEST_F(GameClockTest, AClockAYearAheadCostsNoTime) {
    begin();

    tellTime(NOON + 365 * 24 * HOUR);
    const std::clock_t before = std::clock();  // of this process alone: others may be busy
    seconds(1);
    EXPECT_LT(std::clock() - before, CLOCKS_PER_SEC / 50);
}

}  // namespace
}  // namespace game
