#include "ServerBeside.h"
#include "game/core/GameLoop.h"
#include "game/core/Prompts.h"

namespace game {
namespace {

using User = UserInfoModel;

struct GameClockTest : ServerBeside {
    static constexpr int NOON = 1393992000;  // 2014-03-05 in Beijing
    static constexpr std::int64_t NEVER = 1LL << 60;

    void begin(int serverTime = NOON) {
        logIn(Value::object({{"server_time", serverTime}, {"server_time_zone", -8 * 3600}}));
        Global::GAME_STATUS = GameStatus::GAME;
        Global::PRE_RECEIVE_MSG = NEVER;  // the server is not silent
        asked();
    }
    std::size_t timesAsked(int id) {
        const std::vector<int> ids = asked();
        return std::count(ids.begin(), ids.end(), id);
    }
};

TEST_F(GameClockTest, CatchesUpAfterAStallButCountsTimersOnce) {
    begin();
    int calls = 0;
    const auto timer = std::make_shared<TimerObj>([&] { ++calls; });
    GameLoop::addTimerObj(timer);
    User::arrTimerSkill = {{.offer = 1, .delay = 4}, {.offer = 2, .delay = 5}};
    clock.pass(5000);
    scheduler.advance();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(Global::framesCounter, 5);
    ASSERT_EQ(User::arrTimerSkill.size(), 1U);
    EXPECT_EQ(User::arrTimerSkill[0].offer, 2);
}

TEST_F(GameClockTest, AsksForTheTimeEvery121Seconds) {
    begin();
    while (timesAsked(NET_COMM_SERVER_TIME) == 0) seconds(1);
    seconds(120);
    EXPECT_EQ(timesAsked(NET_COMM_SERVER_TIME), 0U);
    seconds(1);
    EXPECT_EQ(timesAsked(NET_COMM_SERVER_TIME), 1U);
}

TEST_F(GameClockTest, AForwardCorrectionOfHoursAsksOnce) {
    begin();
    GameClock::correct(NOON + 8 * 3600, -8 * 3600);
    seconds(1);
    EXPECT_EQ(Global::framesCounter, 8 * 3600 + 1);
    EXPECT_EQ(timesAsked(NET_COMM_SERVER_TIME), 1U);
    GameClock::correct(NOON, -8 * 3600);
    seconds(5);
    EXPECT_EQ(Global::framesCounter, 8 * 3600 + 1) << "an earlier hour waits until it has caught up";
    EXPECT_EQ(GameClock::now(), (NOON + 5) * 1000.0);
}

TEST_F(GameClockTest, MidnightGivesBackWhatADayGivesOnce) {
    begin(NOON + 12 * 3600 - 10);
    seconds(1);
    User::changeFirstUsed("wine_bulding_lv_up");
    User::attackNum = 10;
    seconds(8);
    EXPECT_FALSE(User::getFirstUsed("wine_bulding_lv_up"));
    seconds(1);
    EXPECT_TRUE(User::getFirstUsed("wine_bulding_lv_up"));
    EXPECT_EQ(User::attackNum, 0);
}

TEST_F(GameClockTest, AnExpiredHoldIsAskedForOnceInAWhile) {
    begin();
    User::arrTimerNpc = {std::make_shared<CountryWarPointVo>(CountryWarPointVo{.play_stime = 1, .isMine = true})};
    seconds(2);
    EXPECT_EQ(timesAsked(NET_COMM_CAPTURE_NPC_INFO), 0U);
    seconds(20);
    EXPECT_EQ(timesAsked(NET_COMM_CAPTURE_NPC_INFO), 1U);
    seconds(20);
    EXPECT_EQ(asked(), (std::vector<int>{NET_COMM_CAPTURE_NPC_INFO, NET_COMM_TASK_INFO}));
}

TEST_F(GameClockTest, SilenceIsProbedAndThenThePlayerIsAsked) {
    const auto alert = counter(GlobalAlert::ALERT_SHOW);
    begin();
    Global::PRE_RECEIVE_MSG = -1;
    Comm::instance().sendCommand(NET_COMM_MAIL_INFO, 0, 99, 1);
    asked();
    seconds(10);
    EXPECT_EQ(timesAsked(NET_COMM_USER_BASE_INFO), 0U);
    seconds(1);
    EXPECT_EQ(timesAsked(NET_COMM_USER_BASE_INFO), 1U);
    seconds(10);
    EXPECT_EQ(alert->count, 0);
    seconds(30);
    EXPECT_EQ(alert->count, 1) << "one question at a time";
}

}  // namespace
}  // namespace game
