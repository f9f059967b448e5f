#include <gtest/gtest.h>

#include "features/battle/HalvexLevelSelectCommand.h"
#include "game/battle/Arena.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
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
        Comm::instance().forget();
        AppFacade::getInstance().clear();
    }
    static void answer(Value::Object fields) {
        Comm::instance().hear(NET_COMM_HALVEX_WAR_END, Value::fromFields(std::move(fields)));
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

}  // namespace
}  // namespace game
