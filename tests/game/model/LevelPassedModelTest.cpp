#include "game/core/Global.h"
#include "game/core/OwnStorage.h"
#include "game/model/LevelPassedModel.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct LevelPassedModelTest : testing::Test {
    static constexpr double EVENING = 1393992000.0 + 11 * 3600;  // 23:00 in Beijing

    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    OwnStorage storage;

    void SetUp() override {
        Global::serverTime = EVENING * 1000, Global::initTime = 0;
        play("zhao");
    }
    static void play(const char* account) { UserInfoModel::strUserName = account; }
};

TEST_F(LevelPassedModelTest, KeepsTheHardestWinOfEachAccount) {
    for (const int mode : {1, 0, 2, 1}) LevelPassedModel::updateLevelInfo(5, mode);
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), 2);
    play("guan");
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), -1);
    LevelPassedModel::updateLevelInfo(5, 0);
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), 0);
    play("zhao");
    LevelPassedModel::initModel();
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), 2);
}

TEST_F(LevelPassedModelTest, WhatIsWonAfterMidnightOutlivesTheNextLogin) {
    LevelPassedModel::updateLevelInfo(5, 1);
    clock.pass(2 * 3600 * 1000);
    LevelPassedModel::clear();  // midnight, in the game
    LevelPassedModel::updateLevelInfo(6, 1);
    LevelPassedModel::initModel();
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(5), -1);
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(6), 1);
    clock.pass(24 * 3600 * 1000);
    LevelPassedModel::initModel();
    EXPECT_EQ(LevelPassedModel::getCurrentLevelMode(6), -1);
}

}  // namespace
}  // namespace game
