#include <gmock/gmock.h>

#include "game/building/BuildingQuesionModel.h"
#include "game/building/BuildingUpgrade.h"
#include "game/building/SacrificeRoomCommand.h"
#include "game/core/BattleGlobal.h"
#include "game/core/Notifications.h"
#include "game/core/OwnStorage.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/NetResultErrAlert.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using Player = UserInfoModel;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int GOVERNMENT = 7, TAVERN = 1, STABLE = 2;

// What the player, the open dialogs and the shrine hear, in order.
struct Listener : Mediator {
    std::vector<std::string> toasts, dialogs;
    std::vector<int> offerings;

    Listener() : Mediator("listener") {
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { toasts.emplace_back(n.body[0].text()); });
        on(notify::UPDATE_DIALOG, [this](const Notification& n) {
            dialogs.push_back(n.type + (n.body.isNull() ? "" : " " + std::to_string(n.body[0].integer())));
        });
        on(SacrificeRoomCommand::SACRIFICEROOM_UPDATA,
           [this](const Notification& n) { offerings.push_back(n.body.integer()); });
    }
};

struct SacrificeRoomCommandTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<Listener> heard = std::make_shared<Listener>();
    OwnStorage storage;

    void SetUp() override {
        AppFacade::getInstance().registerCommand<SacrificeRoomCommand>(SacrificeRoomCommand::SACRIFICEROOM_COMMAND);
        AppFacade::getInstance().registerMediator(heard);
        BuildBuff::initBuff();
        Player::RestTodayUsed();
        Player::winBarLv = 1;
        Player::gold = 100'000, Player::money = 1'000, Player::vipBuildingUpTime = 0;
        PropDictMode::clear();
        heard->dialogs.clear();
    }
    void TearDown() override {
        AppFacade::getInstance().clear();
        CacheObject::instance().userGameInfo.clear();
        server().forget();
    }
    static void reply(int id, std::initializer_list<Value::Field> fields) { server().hear(id, Value::object(fields)); }
};

TEST_F(SacrificeRoomCommandTest, AsksOnceForALevelUntilTheServerAnswers) {
    EXPECT_TRUE(BuildingUpgrade::request(GOVERNMENT));
    EXPECT_FALSE(BuildingUpgrade::request(GOVERNMENT));
    EXPECT_TRUE(BuildingUpgrade::request(TAVERN));
    reply(4, {{"result", 1}, {"build_type", GOVERNMENT}, {"level", 2}});
    EXPECT_TRUE(BuildingUpgrade::request(GOVERNMENT));
}

TEST_F(SacrificeRoomCommandTest, ANewLevelReachesItsOwnBuildingOnly) {
    reply(4, {{"result", 1}, {"build_type", TAVERN}, {"level", 2}});
    EXPECT_EQ(Player::winBarLv, 2);
    EXPECT_FALSE(Player::getFirstUsed(Player::winBarLv.key()));
    reply(4, {{"result", 1}, {"build_type", GOVERNMENT}, {"level", 3}});
    EXPECT_EQ(Player::shortAtkBuff, 6);
    EXPECT_FALSE(Player::checkSacrificeRoom("Government"));
    EXPECT_TRUE(Player::checkSacrificeRoom("Dragon"));
    EXPECT_THAT(heard->dialogs, ElementsAre("WineBarUI"));
    EXPECT_THAT(heard->offerings, ElementsAre(TAVERN, GOVERNMENT)) << "each names its building";
    EXPECT_THAT(heard->toasts, IsEmpty());
}

TEST_F(SacrificeRoomCommandTest, ANewLevelIsPaidForOnceWithoutItsDialog) {
    const int price = BuildingUpgrade::cost(*BuildBuff::find(TAVERN));
    for (int told = 0; told < 2; ++told) reply(4, {{"result", 1}, {"build_type", TAVERN}, {"level", 2}});
    reply(4, {{"result", 1}, {"build_type", GOVERNMENT}, {"level", 2}});  // paid when it was asked for
    EXPECT_EQ(Player::gold, 100'000 - price);
}

TEST_F(SacrificeRoomCommandTest, ARefusalClosesTheUpgradeOfTheBuildingThatAsked) {
    Player::vipBuildingUpTime = 3;
    BuildingUpgrade::request(TAVERN);
    BuildingUpgrade::request(STABLE);
    reply(4, {{"result", ErrorMsgConstant::ENO_GOLD}});
    EXPECT_EQ(Player::vipBuildingUpTime, 3);
    EXPECT_THAT(heard->dialogs, IsEmpty());
    reply(4, {{"result", ErrorMsgConstant::JUSE_ONE_TODAY}});
    EXPECT_EQ(Player::vipBuildingUpTime, 0);
    EXPECT_TRUE(Player::getFirstUsed(Player::winBarLv.key()));
    EXPECT_FALSE(Player::getFirstUsed(Player::horseRefreshNum.key()));
    EXPECT_THAT(heard->dialogs, ElementsAre("PatronSaint"));
    EXPECT_THAT(heard->toasts, ElementsAre("升级建筑失败: \n您的银子数量不足!", "升级建筑失败: \n本日次数已用完"));
}

TEST_F(SacrificeRoomCommandTest, ARiddleIsFreeAtFirstAndCostsALevelAfterwards) {
    const Rule_building_question& riddle = *Ini_Rules::ruleBuildingQuestion().find(1);
    const int price = BuildingQuesionModel::getCurrentQuestionMoney(1);
    const auto progress = [] { return BuildingQuesionModel::currentBuildingQuestionInfo(GOVERNMENT); };

    reply(172, {{"result", 1}, {"gold", 0}, {"taskid", 1}});
    EXPECT_FALSE(BattleGlobal::answerRight);
    EXPECT_EQ(progress().currentQuestionAnswerState, QuestionVo::WRONG);
    EXPECT_EQ(Player::gold, 100'000);

    const int won = riddle.nGold - price;  // the server has taken the price of the second try
    reply(172, {{"result", 1}, {"gold", won}, {"taskid", 1}, {"ptype", riddle.nProp}});
    EXPECT_TRUE(BattleGlobal::answerRight);
    EXPECT_EQ(progress().currentQuestionAnswerState, QuestionVo::RIGHT);
    EXPECT_EQ(Player::gold, 100'000 + won);
    EXPECT_EQ(PropDictMode::count(riddle.nProp), 1);
    EXPECT_THAT(heard->toasts, ElementsAre("回答该问题刚花费了" + std::to_string(price) + "银子!"));
}

TEST_F(SacrificeRoomCommandTest, TheServerKnowsBetterWhichRiddleIsOpen) {
    const struct {
        int level, answered, result;
        int riddle, state;  // afterwards
    } CASES[] = {
        {1, 1, -147, 1, QuestionVo::RIGHT}, {2, 1, -147, 2, QuestionVo::OPEN}, {3, 3, -149, 2, QuestionVo::OPEN},
        {3, 3, -148, 1, QuestionVo::OPEN},  {3, 3, -5, 1, QuestionVo::OPEN},
    };
    for (const auto& one : CASES) {
        CacheObject::instance().userGameInfo.clear();
        Player::govermentLv = one.level;
        sendNotification(SacrificeRoomCommand::SACRIFICEROOM_COMMAND, Value::list({one.answered, 1}),
                         SacrificeRoomCommand::BUILDING_ANSWER_QUESSION);
        reply(172, {{"result", one.result}});
        const QuestionVo progress = BuildingQuesionModel::currentBuildingQuestionInfo(GOVERNMENT);
        EXPECT_EQ(progress.currentQuestionId, one.riddle) << one.result;
        EXPECT_EQ(progress.currentQuestionAnswerState, one.state) << one.result;
    }
}

}  // namespace
}  // namespace game
