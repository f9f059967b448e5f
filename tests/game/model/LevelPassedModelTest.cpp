#include "game/core/Global.h"
#include "game/core/OwnStorage.h"
#include "game/core/ServerClock.h"
#include "game/model/LevelPassedModel.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct LevelPassedModelTest : testing::Test {
    static constexpr int EVENING = 1393992000 + 11 * 3600;  // 23:00 in Beijing

    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    OwnStorage storage;

    void SetUp() override {
        ServerClock::set(EVENING, -8 * 3600);
        play("zhao");
    }
    static void play(const char* account, const char* server = "s1") {
        UserInfoModel::strUserName = account;
        Global::CURRENT_SERVER_ID = server;
    }
};

TEST_F(LevelPassedModelTest, KeepsTheHardestWinOfEachAccountOnEachServer) {
    for (const int mode : {1, 0, 2, 1}) LevelPassedModel::updateLevelInfo(5, mode);
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), 2);
    for (const auto& [account, server] : {std::pair{"guan", "s1"}, {"zhao", "s2"}}) {
        play(account, server);
        EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), -1);
        LevelPassedModel::updateLevelInfo(5, 0);
        EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), 0);
    }
    play("zhao");
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), 2);
}

TEST_F(LevelPassedModelTest, YesterdaysWinsAreGoneWhoeverPlaysFirst) {
    LevelPassedModel::updateLevelInfo(5, 1);
    clock.pass(2 * 3600 * 1000);
    play("guan");
    LevelPassedModel::updateLevelInfo(5, 1);
    play("zhao");
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), -1);
    LevelPassedModel::updateLevelInfo(6, 1);
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), -1);
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(6), 1);
}

}  // namespace
}  // namespace game
