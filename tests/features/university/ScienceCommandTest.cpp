#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "features/university/ARMStatusBar.h"
#include "features/university/ScienceCommand.h"
#include "features/university/SciencerBar.h"
#include "game/core/CacheObject.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/ScienceModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using Player = UserInfoModel;

struct Listener : Mediator {
    std::vector<std::string> toasts;
    std::shared_ptr<GlobalAlert::Question> question;
    Listener() : Mediator("listener") {
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { toasts.emplace_back(n.body[0].text()); });
        on(GlobalAlert::ALERT_SHOW,
           [this](const Notification& n) { question = n.body.thing<GlobalAlert::Question>(); });
    }
};

struct ScienceCommandTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<Listener> heard = std::make_shared<Listener>();
    ScienceModel& sciences = ScienceModel::getInstance();

    void SetUp() override {
        AppFacade::getInstance().registerCommand<ScienceCommand>(notify::SCIENCE_COMMAND);
        AppFacade::getInstance().registerCommand<ARMCommand>(ARMCommand::ARM_COMMAND);
        AppFacade::getInstance().registerMediator(heard);
        sciences.restart();
        Player::gold = 10'000, Player::money = 1'000;
    }
    void TearDown() override {
        server().forget();
        AppFacade::getInstance().clear();
    }

    static void reply(std::string_view command, int id, std::initializer_list<Value::Field> fields) {
        sendNotification(command, Value::object(fields), std::to_string(id));
    }
};

TEST_F(ScienceCommandTest, AResearchRunsToItsNextLevel) {
    const int price = sciences.ofType(1)->gold;
    reply("science command", 6, {{"result", 1}, {"science_type", 1}, {"delay", 40}});
    EXPECT_EQ(Player::gold, 10'000 - price);
    EXPECT_THAT(Player::arrTimerScience, testing::ElementsAre(sciences.dataVector()[0])) << "the game loop counts it";
    reply("science command", 7, {{"returnValue", 0}, {"science_type", 1}, {"delay", 7}});
    EXPECT_EQ(sciences.ofType(1)->delay, 7);
    reply("science command", 7, {{"returnValue", 1}, {"science_type", 1}});
    EXPECT_EQ(sciences.ofType(1)->lv, 1);
    EXPECT_FALSE(sciences.ofType(1)->uping);
    EXPECT_GT(sciences.ofType(1)->gold, price);
    reply("science command", 6, {{"result", 1}, {"science_type", 99}, {"delay", 40}});
    EXPECT_THAT(heard->toasts, testing::IsEmpty());
}

TEST_F(ScienceCommandTest, TheLastCoinBuysAResearch) {
    for (const int missing : {0, 1}) {
        Player::gold = sciences.ofType(1)->gold - missing;
        sendNotification(notify::SCIENCE_COMMAND, Value::thing(sciences.dataVector()[0]),
                         ScienceCommand::SCIENCE_UPGRADE);
        EXPECT_EQ(heard->toasts.size(), missing);
    }
    EXPECT_EQ(heard->toasts.front(), "科技升级失败: \n您的银子数量不足!");
}

TEST_F(ScienceCommandTest, ASpeedUpTakesItemsOrIngotsNeverBoth) {
    const int price = ConstantGlobal::MONEY_ACC_SCIENCER();
    const struct {
        int pnum, money;    // as the server tells
        int items, ingots;  // afterwards
        std::string told;
    } CASES[] = {
        {1, 0, 4, 1'000, "消耗1个科技加速加速了升级过程！"},
        {1, price, 5, 1'000 - price, "消耗" + std::to_string(price) + "元宝加速了升级过程！"},
        {2, price, 3, 1'000, "消耗2个科技加速加速了升级过程！"},
        {0, 0, 5, 1'000, ""},
    };
    for (const auto& one : CASES) {
        PropDictMode::dictProp = {{ConstantGlobal::PROP_KJJS, 5}};
        Player::money = 1'000;
        heard->toasts.clear();
        reply("science command", 8,
              {{"result", 1}, {"pnum", one.pnum}, {"money", one.money}, {"science_type", 1}, {"delay", 9}});
        EXPECT_EQ(PropDictMode::count(ConstantGlobal::PROP_KJJS), one.items);
        EXPECT_EQ(Player::money, one.ingots);
        EXPECT_EQ(heard->toasts.empty() ? "" : heard->toasts[0], one.told);
        EXPECT_EQ(sciences.ofType(1)->delay, 9);
    }
}

TEST_F(ScienceCommandTest, AnImpatientPlayerPaysOnce) {
    PropDictMode::dictProp = {{ConstantGlobal::PROP_KJJS, 5}};
    const Value science = Value::thing(sciences.dataVector()[0]);
    sciences.addScience(1, true, 600);
    for (int tap = 0; tap < 3; ++tap)
        sendNotification(notify::SCIENCE_COMMAND, science, ScienceCommand::SCIENCE_UPGRADE_ACC);
    EXPECT_EQ(server().onItsWay(NET_COMM_SCIENCE_UPGRADE_ACC), Value::list({1, 1, 0}));
    server().hear(NET_COMM_SCIENCE_UPGRADE_ACC, {{"result", 1}, {"pnum", 1}, {"delay", 60}});
    EXPECT_TRUE(server().onItsWay(NET_COMM_SCIENCE_UPGRADE_ACC).isNull());

    CacheObject::instance().I_am_a_local_tyrant = false;
    PropDictMode::clear();
    sendNotification(notify::SCIENCE_COMMAND, science, ScienceCommand::SCIENCE_UPGRADE_ACC);
    sciences.addScienceLv(1, 1);  // it has come to its end while he was asked
    heard->question->okHandler();
    EXPECT_TRUE(server().onItsWay(NET_COMM_SCIENCE_UPGRADE_ACC).isNull());
    CacheObject::instance().I_am_a_local_tyrant = true;
}

TEST_F(ScienceCommandTest, AResearchThatIsOverdueIsReportedOnce) {
    sciences.setdataVector(Value::list({{{"type", 1}, {"level", 1}, {"status", 1}, {"delay", -5}}}));
    EXPECT_EQ(server().onItsWay(NET_COMM_SCIENCE_UPGRADE_FINISH), Value::list({1}));
    server().hear(NET_COMM_SCIENCE_UPGRADE_FINISH, {{"science_type", 1}, {"delay", -5}});
    EXPECT_TRUE(server().onItsWay(NET_COMM_SCIENCE_UPGRADE_FINISH).isNull());
    EXPECT_TRUE(Player::arrTimerScience.empty());
}

TEST_F(ScienceCommandTest, RecruitsJoinTheirPool) {
    const int before = ARMModel::getInstance().getARMInfoForType(2)->have_num;
    reply("ARM command", 20, {{"result", 1}, {"gold", 3'000}, {"armtype", 2}, {"armnum", 30}});
    reply("ARM command", 20, {{"result", 1}, {"gold", 0}, {"armtype", 77}, {"armnum", 30}});
    reply("ARM command", 20, {{"result", -201}});
    EXPECT_EQ(ARMModel::getInstance().getARMInfoForType(2)->have_num, before + 30);
    EXPECT_EQ(Player::gold, 7'000);
    EXPECT_THAT(heard->toasts,
                testing::ElementsAre("恭喜成功招募了30名弓兵，共花费了3000银子。", "造兵失败: \n您的银子数量不足!"));
}

TEST(ResearchTime, ShowsHoursOnlyWhenThereAreSome) {
    const std::pair<int, const char*> CASES[] = {{0, "00:00:00"},   {59, "00:00:59"},    {60, "00:01:00"},
                                                 {3600, "1:00:00"}, {44107, "12:15:07"}, {-1, "00:00:00"}};
    for (const auto& [seconds, text] : CASES) EXPECT_EQ(researchTime(seconds), text);
}

TEST(ARMStatusBar, LeadsToTheSciencesOfThoseWhoFight) {
    ARMStatusBar bar(nullptr);
    std::vector<int> chosen;
    bar.onSelect = [&](int science) { chosen.push_back(science); };
    const ArmVo archers{.index = 3, .isStandby = false}, riders{.index = 5, .isStandby = false}, resting{.index = 7};
    for (const std::vector<const ArmVo*>& soldiers :
         {std::vector<const ArmVo*>{}, {&archers, &riders}, {&resting, &resting}, {&riders}}) {
        bar.setArmData(soldiers);
        bar.select(0), bar.select(1);
    }
    EXPECT_THAT(chosen, testing::ElementsAre(0, 3, 5, 3, 5, 5));
}

}  // namespace
}  // namespace game
