#include <gtest/gtest.h>

#include "features/battle/HalvexLevelSelectCommand.h"
#include "game/battle/Arena.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/Dialog.h"
#include "game/view/DialogLayer.h"

namespace game {
namespace {

struct Dialogs : Mediator {
    std::vector<std::string> opened;
    Dialogs() : Mediator("dialogs") {
        on(DialogMediator::ADD_DIALOG,
           [this](const Notification& news) { opened.push_back(news.body.thing<Dialog>()->id); });
    }
};

struct LevelBattleTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<Dialogs> dialogs = std::make_shared<Dialogs>();
    kit::Scope view;

    void SetUp() override {
        AppFacade::getInstance().registerMediator(dialogs);
        GeneralArrModel::clear();
        UserInfoModel::gold.forget();
        UserInfoModel::passNpcType = 0;
        BattleContext battle(arenaBattle(1, 7));
        while (!battle.isReported()) battle.step(), playOn(battle);
        ASSERT_EQ(battle.field().halvexResult, BattleGlobal::GAMEUNITS_WIN);
        HalvexLevelSelectCommand::report(battle, view);
    }
    void TearDown() override {
        server().forget();
        AppFacade::getInstance().clear();
    }
    static void answer(Value::Object fields) {
        server().hear(NET_COMM_HALVEX_WAR_END, Value::object(std::move(fields)));
    }
    bool hasPanel() const { return dialogs->opened == std::vector<std::string>{"ZovadIzizResultPanel"}; }
};

TEST_F(LevelBattleTest, AVictoryOpensTheNextLevelAndPaysOnce) {
    EXPECT_EQ(UserInfoModel::passNpcType, 1);
    EXPECT_TRUE(dialogs->opened.empty());
    answer({{"result", 1}, {"gold", 300}});
    EXPECT_EQ(UserInfoModel::gold, 300);
    EXPECT_TRUE(hasPanel()) << "also when nobody has learned anything";
}

TEST_F(LevelBattleTest, AVictoryThatTheServerDoesNotBelieveOpensNothing) {
    answer({{"result", -94}, {"gold", 300}});
    EXPECT_EQ(UserInfoModel::passNpcType, 0);
    EXPECT_EQ(UserInfoModel::gold, 0);
    EXPECT_TRUE(hasPanel());
}

TEST_F(LevelBattleTest, WhoLeftBeforeTheAnswerSeesNoPanel) {
    view.end();
    answer({{"result", 1}, {"gold", 300}});
    EXPECT_TRUE(dialogs->opened.empty());
}

// ---- the riddle of the beaten general

struct RiddleTest : LevelBattleTest {
    void SetUp() override {
        LevelBattleTest::SetUp();
        AppFacade::getInstance().registerCommand<HalvexLevelSelectCommand>(
            HalvexLevelSelectCommand::HALVEXLEVELSELECT_COMMAND);
        Global::in_halvex = true;
        UserInfoModel::currentNpcType = 1;
        server().hear(NET_COMM_TOWER_QUESTION_INFO, {{"result", AnswerPanel::ASKS}, {"question", -1}});
    }
    void TearDown() override {
        Global::in_halvex = false;
        UserInfoModel::setLearning(false);
        LevelBattleTest::TearDown();
    }
};

TEST_F(RiddleTest, StandsBeforeTheResultWhichComesWhateverHappensToIt) {
    answer({{"result", 1}, {"gold", 300}});
    EXPECT_EQ(UserInfoModel::gold, 300) << "what was won doesn't wait";
    EXPECT_EQ(dialogs->opened, std::vector<std::string>{"NpcDialog"});
    dialogs->opened.clear();
    for (int second = 0; second < 6; ++second) clock.pass(1000), scheduler.advance();
    EXPECT_TRUE(hasPanel());
}

TEST_F(RiddleTest, IsNotAskedOfWhoIsBeingLed) {
    UserInfoModel::setLearning(true);
    answer({{"result", 1}, {"gold", 300}});
    EXPECT_TRUE(hasPanel());
}

// ---- the beginning

struct Scenes : Mediator {
    int entered = 0;
    Scenes() : Mediator("scenes") {
        on(notify::SCENES_COMMAND, [this](const Notification&) { ++entered; });
        on(DialogMediator::DEL_ALL_DIALOG, [this](const Notification&) { ++entered; });
    }
};

TEST(LevelBattle, BeginsOnlyWithAnAnswerThatMakesSense) {
    const kit::ManualClock clock;
    const kit::Scheduler scheduler(clock);
    const auto scenes = std::make_shared<Scenes>();
    AppFacade::getInstance().registerMediator(scenes);
    AppFacade::getInstance().registerCommand<HalvexLevelSelectCommand>(
        HalvexLevelSelectCommand::HALVEXLEVELSELECT_COMMAND);
    GeneralArrModel::clear();
    const auto own = std::make_shared<GeneralData>();
    own->nId = 11, own->nType = 7;
    GeneralArrModel::pushGeneral(own);
    UserInfoModel::place(0, 11);
    const auto answer = [](int kind, int gtype, int soldiers) {
        Value::List groups(static_cast<std::size_t>(soldiers), {{"defend", 1}, {"force", 1}, {"power", 9}});
        server().hear(NET_COMM_HALVEX_WAR_START, {{"kind", kind}, {"gtype", gtype}, {"arr", groups}});
    };
    answer(73, 1, 3);
    answer(1, 9999, 3);
    answer(1, 1, 0);
    EXPECT_EQ(scenes->entered, 0) << "the list stays open";
    answer(1, 1, 3);
    EXPECT_EQ(scenes->entered, 2);
    AppFacade::getInstance().clear();
}

}  // namespace
}  // namespace game
