#include "ServerBeside.h"
#include "game/model/ARMModel.h"

namespace game {
namespace {

constexpr int CHAIN[] = {22, 2, 48, 152, 9, 222, 40, 33, 3, 5, 19, 10};

struct InitialCommandTest : ServerBeside {
    static void load(int id) { answer(id, {{"num", 0}}); }
};

TEST_F(InitialCommandTest, EachReplyAsksForTheNextAndTheLastOpensTheGameOnce) {
    const auto chat = counter("OPEN_CHAT");
    logIn();
    EXPECT_TRUE(isAsked(CHAIN[0]));
    for (std::size_t i = 0; i + 1 < std::size(CHAIN); ++i) {
        load(CHAIN[i]);
        EXPECT_EQ(Global::GAME_STATUS, GameStatus::INIT) << CHAIN[i];
        EXPECT_TRUE(isAsked(CHAIN[i + 1])) << CHAIN[i];
    }
    for (int i = 0; i < 2; ++i) load(NET_COMM_USEPROPINFO);  // the university's level has asked for it, too
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::GAME);
    EXPECT_EQ(chat->count, 1);
    load(NET_COMM_USER_BASE_INFO);
    EXPECT_FALSE(isAsked(NET_COMM_HORSE_INFO)) << "in the game a reply only refreshes";
}

// A second one counted horses and equipment twice.
TEST_F(InitialCommandTest, ASlowReplyIsAskedForOnce) {
    logIn();
    load(NET_COMM_GENERAL_INFO);
    asked();
    seconds(29);
    EXPECT_FALSE(isAsked(NET_COMM_USER_BASE_INFO));
    load(NET_COMM_USER_BASE_INFO);
    EXPECT_EQ(asked(), std::vector<int>{NET_COMM_HORSE_INFO});
}

// With half of his things the player can't play on.
TEST_F(InitialCommandTest, AConnectionLostWhileLoadingLoadsAgain) {
    logIn();
    load(NET_COMM_GENERAL_INFO);
    asked();
    Global::GAME_STATUS = GameStatus::RECONNECT;
    logIn();
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::INIT);
    EXPECT_TRUE(isAsked(NET_COMM_GENERAL_INFO));

    for (const int id : CHAIN) load(id);
    asked();
    Global::GAME_STATUS = GameStatus::RECONNECT;
    logIn();
    EXPECT_EQ(Global::GAME_STATUS, GameStatus::GAME);
}

// He would go on playing to a server that no longer hears him.
TEST_F(InitialCommandTest, WhoIsRefusedAfterALostConnectionIsToldUntilHeAnswers) {
    const auto player = desk();
    logIn();
    Global::GAME_STATUS = GameStatus::RECONNECT;
    answer(NET_COMM_USERINFO, {{"result", -3}});
    EXPECT_EQ(player->asked, 1);
}

// The server leaves out what a player has none of.
TEST_F(InitialCommandTest, TheNextAccountGetsNeitherSoldiersNorPrivilegesOfTheLast) {
    logIn({{"vip", 3}});
    EXPECT_EQ(UserInfoModel::vipBuildingUpTime, 3);
    constexpr int ARCHERS = 2;
    const Value list = Value::list({{{"armtype", ARCHERS}, {"armnum", 30}}});
    answer(NET_COMM_ARM_INFO, {{"arr", list}});
    const ArmVo& archers = *ARMModel::getInstance().getARMInfoForType(ARCHERS);
    EXPECT_EQ(archers.have_num, 30);
    sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
    EXPECT_EQ(archers.have_num, 0);
    logIn();
    EXPECT_EQ(UserInfoModel::vipBuildingUpTime, 0);
}

}  // namespace
}  // namespace game
