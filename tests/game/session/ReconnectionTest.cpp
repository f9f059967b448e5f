#include "ServerBeside.h"
#include "game/core/CacheObject.h"
#include "game/core/MenuType.h"
#include "game/model/Companions.h"
#include "game/net/ConnectionQuestion.h"

namespace game {
namespace {

using User = UserInfoModel;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

struct ReconnectionTest : ServerBeside {
    static constexpr int NOON = 1393992000;
    static constexpr int LONGEST_WAIT = 30, HOLDS_AFTER = 60, SILENCE = 11;  // seconds
    std::shared_ptr<Desk> player = desk();
    Comm& comm = server();

    static Value at(int moment) { return Value{{"server_time", moment}, {"server_time_zone", -8 * 3600}}; }
    void begin() {
        comm.reconnectCount = 0;
        play(at(NOON));
        Global::PRE_RECEIVE_MSG = clock.ticks();
    }
    void askForLetters() {
        seconds(1);
        comm.sendCommand(NET_COMM_MAIL_INFO, 0, 99, 1);
        asked();
    }
    // The server says something, as it does to whoever plays.
    void talk() {
        line.send(std::string("\x06\0\0\0\0\xB1", 6)), kit::happens(scheduler, [] { return isHeard(); });
    }
    static bool isHeard() { return Global::PRE_RECEIVE_MSG >= Global::PRE_SEND_MSG; }
    void lose() {
        line.breakOff();
        ASSERT_TRUE(kit::happens(scheduler, [&] { return !comm.isConnected(); }));
    }
};

TEST_F(ReconnectionTest, OnlyASecondLossInAMinuteIsTold) {
    struct WayBack : Command {
        explicit WayBack(int& silently) {
            on(notify::GAME_RCONNECT, [&silently](const Value&) { ++silently; });
        }
    };
    int silently = 0;
    begin();
    Global::PRE_RECEIVE_MSG = NEVER;
    AppFacade::getInstance().registerCommand(notify::GAME_COMMAND, [&] { return std::make_unique<WayBack>(silently); });
    for (const int seconds : {1, HOLDS_AFTER + 1, HOLDS_AFTER + 1}) {
        clock.pass(seconds * 1000);
        lose();
        comeBack();
    }
    constexpr int HOUR = 3'600'000;  // ms
    clock.wallOffset += HOUR;        // the machine has slept, and its ticks stood still
    lose();
    comeBack();
    EXPECT_EQ(silently, 4);
    EXPECT_EQ(player->asked, 0);
    lose();
    EXPECT_EQ(silently, 4);
    EXPECT_EQ(player->asked, 1);
}

// Nobody answers at the login's door: a laptop has been opened, and its network isn't up yet.
TEST_F(ReconnectionTest, ThePlayerIsAskedOnlyAfterSomeTriesAndNoLongerWhenOneSucceeds) {
    begin();
    lose();
    seconds(19);
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::RECONNECT);
    EXPECT_EQ(player->asked, 0);
    seconds(2);
    EXPECT_TRUE(player->question);
    comeBack(at(NOON + 21));
    line.send(std::string("\x06\0\0\0\0\xB1", 6));
    ASSERT_TRUE(kit::happens(scheduler, [&] { return !player->question; }));
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::GAME);
    EXPECT_FALSE(ConnectionQuestion::stands());
}

TEST_F(ReconnectionTest, WhoPlaysElsewhereIsToldAndStaysAway) {
    constexpr int PLAYS_ELSEWHERE = -228;
    begin();
    answer(NET_COMM_USERINFO, {{"result", PLAYS_ELSEWHERE}});
    seconds(60);
    clock.wallOffset += 3'600'000;  // the machine has slept
    seconds(60);
    EXPECT_FALSE(comm.isConnected());
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::GAME) << "else the two windows would drive each other out for ever";
    EXPECT_EQ(player->asked, 1);
}

TEST_F(ReconnectionTest, WhatMayHaveChangedIsAskedForAndTheTimeAwayCounts) {
    begin();
    const auto lessons = counter("INIT_TIPS");
    User::changeFirstUsed("wine_bulding_lv_up");
    User::arrTimerSkill = {{{"delay", 100}}};
    lose();
    clock.pass(15'000);
    comeBack(at(NOON + 15));
    EXPECT_EQ(User::arrTimerSkill[0]["delay"].integer(), 85);
    EXPECT_FALSE(User::getFirstUsed("wine_bulding_lv_up"));
    EXPECT_THAT(asked(), IsSupersetOf({NET_COMM_USER_BASE_INFO, NET_COMM_BUILDING_INFO, NET_COMM_SCIENCE_INFO}));
    EXPECT_EQ(lessons->count, 0);
}

// A horse was bought and another sold, but the answers were lost.
TEST_F(ReconnectionTest, WhatWasBoughtIsThereAndWhatWasSoldIsNot) {
    const auto list = [](const char* id, int number) {
        return Value{{"num", 1}, {"arr", Value::list({{{id, number}, {"type", 3}}})}};
    };
    begin();
    const auto redrawn = counter(notify::REDRAW_DIALOGS);
    answer(NET_COMM_HORSE_INFO, list("horseid", 70));
    lose();
    comeBack(at(NOON));
    answer(NET_COMM_HORSE_INFO, list("horseid", 71));
    EXPECT_FALSE(HorseDictModel::find(70));
    EXPECT_TRUE(HorseDictModel::find(71));
    answer(NET_COMM_USEPROPINFO);
    EXPECT_EQ(redrawn->count, 1);
}

TEST_F(ReconnectionTest, AListThatNeverComesSendsNobodyAway) {
    begin();
    comm.fetch(NET_COMM_MAIL_INFO, {0, 99, 1});
    comm.fetch(NET_COMM_MAIL_INFO, {1, 99, 1});
    for (int i = 0; i < 3 * LONGEST_WAIT; ++i) seconds(1), talk();
    EXPECT_TRUE(comm.isConnected());
    EXPECT_TRUE(comm.awaits(NET_COMM_MAIL_INFO));
    EXPECT_THAT(asked(), Contains(NET_COMM_MAIL_INFO).Times(4)) << "each box twice, in turn";
    comm.fetch(NET_COMM_MAIL_INFO, {1, 99, 1});
    EXPECT_TRUE(isAsked(NET_COMM_MAIL_INFO)) << "the player looks again";
    answer(NET_COMM_MAIL_INFO);
    EXPECT_FALSE(comm.awaits(NET_COMM_MAIL_INFO));
}

TEST_F(ReconnectionTest, ANewLoginCountsItsLossesAnew) {
    begin();
    lose();
    EXPECT_EQ(comm.reconnectCount, 1);
    sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
    comm.initial();
    EXPECT_EQ(comm.reconnectCount, 0);
}

TEST_F(ReconnectionTest, AListIsAskedForUntilItIsTold) {
    begin();
    comm.fetch(NET_COMM_MAIL_INFO, {0, 99, 1});
    comm.ask(NET_COMM_MAIL_DEL, {7});
    lose();
    EXPECT_TRUE(comm.awaits(NET_COMM_MAIL_INFO));
    comeBack(at(NOON));
    const std::vector<int> again = asked();
    EXPECT_THAT(again, Contains(NET_COMM_MAIL_INFO).Times(1));
    EXPECT_THAT(again, Not(Contains(NET_COMM_MAIL_DEL))) << "it may have been done";
    answer(NET_COMM_MAIL_INFO);
    EXPECT_FALSE(comm.awaits(NET_COMM_MAIL_INFO));
}

TEST_F(ReconnectionTest, WhoLosesTheLineWhileHisThingsLoadStaysWhereHeIs) {
    CacheObject::instance().assetsLoaded = true;
    Global::CURRENT_SCENE.clear();
    logIn();
    EXPECT_EQ(Global::CURRENT_SCENE, MenuType::PALACE);
    Global::CURRENT_SCENE = MenuType::COMMAND;
    lose();
    comeBack();
    EXPECT_EQ(Global::CURRENT_SCENE, MenuType::COMMAND) << "else its way back leads nowhere";
}

TEST_F(ReconnectionTest, AnAnswerThatNeverComesEndsTheConnection) {
    begin();
    comm.ask(NET_COMM_MAIL_DEL, {7});
    for (int i = 1; i < LONGEST_WAIT; ++i) seconds(1), talk();
    EXPECT_TRUE(comm.isConnected());
    seconds(1);
    EXPECT_FALSE(comm.isConnected());
    EXPECT_TRUE(comm.onItsWay(NET_COMM_MAIL_DEL).isNull());
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::RECONNECT);
    EXPECT_EQ(player->asked, 0);
}

TEST_F(ReconnectionTest, SilenceIsProbedEachTimeBeforeThePlayerIsAsked) {
    begin();
    for (int round = 0; round < 2; ++round) {
        askForLetters();
        seconds(SILENCE);
        EXPECT_THAT(asked(), ElementsAre(NET_COMM_USER_BASE_INFO));
        talk();
    }
    askForLetters();
    seconds(2 * SILENCE);
    EXPECT_EQ(player->asked, 1);
    seconds(2 * SILENCE);
    EXPECT_EQ(player->asked, 1) << "one question at a time";
    talk();
    EXPECT_FALSE(player->question) << "the server has only been slow";
    askForLetters();
    seconds(2 * SILENCE);

    player->question->okHandler();  // 重试
    EXPECT_FALSE(comm.isConnected()) << "a dead line looks open";
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::RECONNECT);
    comeBack();
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::GAME);
}

TEST_F(ReconnectionTest, AQuestionThatWentAwayUnansweredIsAskedAgain) {
    begin();
    askForLetters();
    seconds(2 * SILENCE);
    EXPECT_EQ(player->asked, 1);
    player->question.reset();
    askForLetters();
    seconds(2 * SILENCE);
    EXPECT_EQ(player->asked, 2);
}

}  // namespace
}  // namespace game
