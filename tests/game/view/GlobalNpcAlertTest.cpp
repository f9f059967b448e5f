#include <gtest/gtest.h>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "game/view/DialogLayer.h"
#include "game/view/GlobalNpcAlert.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct GlobalNpcAlertTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::string heard;

    void SetUp() override {
        AppFacade& app = AppFacade::getInstance();
        app.registerMediator(std::make_shared<DialogMediator>(std::make_shared<DialogLayer>()));
        app.registerMediator(std::make_shared<SpeechMediator>());
    }
    void TearDown() override {
        GlobalNpcAlert::forget();
        AppFacade::getInstance().clear();
        Global::CURRENT_SCENE.clear();
        UserInfoModel::setLearning(false);
    }

    // Says its letter when it is answered, and the same in small when it is cancelled.
    void say(char letter, int lesson = 0) {
        GlobalNpcAlert::show({.message = std::string(1, letter),
                              .okHandler = [this, letter] { heard += letter; },
                              .cancelHandler = [this, letter] { heard += static_cast<char>(std::tolower(letter)); },
                              .newerId = lesson});
    }
    static std::shared_ptr<NpcDialog> speaking() {
        return std::dynamic_pointer_cast<NpcDialog>(openDialogOf(NpcDialog::ID));
    }
    void pass(int milliseconds) { clock.pass(milliseconds), scheduler.advance(); }
};

TEST_F(GlobalNpcAlertTest, TheNextSpeaksAWhileAfterTheAnswer) {
    for (const char letter : {'A', 'B', 'C'}) say(letter);
    speaking()->onOk();
    EXPECT_EQ(heard, "A");
    pass(599);
    EXPECT_FALSE(speaking());
    pass(1);
    ASSERT_TRUE(speaking());
    speaking()->onCancel();
    pass(600);
    speaking()->onOk();
    EXPECT_EQ(heard, "AbC");
}

TEST_F(GlobalNpcAlertTest, WhatComesTooLateStaysUnsaid) {
    bool isLate = false;
    say('A');
    GlobalNpcAlert::show({.okHandler = [this] { heard += 'B'; }, .isLate = [&] { return isLate; }});
    say('C');
    isLate = true;
    speaking()->onOk();
    pass(600);
    speaking()->onOk();
    pass(600);
    EXPECT_FALSE(speaking());
    EXPECT_EQ(heard, "AC");
}

TEST_F(GlobalNpcAlertTest, ALessonWaitsOnlyForAnEarlierOne) {
    say('A', 1003);
    say('B', 1003);
    say('C', 1004);
    EXPECT_EQ(heard, "b");
    speaking()->onOk();
    Global::CURRENT_SCENE = MenuType::TANK;
    pass(600);
    EXPECT_FALSE(speaking()) << "no lesson during a battle";
    EXPECT_EQ(heard, "bAc");
}

TEST_F(GlobalNpcAlertTest, ALessonHearsOnceThatAllDialogsWereClosed) {
    UserInfoModel::setLearning(true);
    const auto goHome = [this] {
        heard += 'A';
        sendNotification(DialogMediator::DEL_ALL_DIALOG);
    };
    const auto nextLesson = [this] {
        heard += 'a';
        say('B', 1002);
    };
    GlobalNpcAlert::show({.okHandler = goHome, .cancelHandler = nextLesson, .newerId = 1001});
    speaking()->onOk();
    EXPECT_EQ(heard, "Aa");
    pass(600);
    ASSERT_TRUE(speaking());
    speaking()->onCancel();
    EXPECT_EQ(heard, "Aab");
}

TEST_F(GlobalNpcAlertTest, WhoWaitsSpeaksAlsoWhenAllDialogsWereClosed) {
    say('A');
    say('B');
    say('C');
    sendNotification(DialogMediator::DEL_ALL_DIALOG);
    EXPECT_EQ(heard, "") << "nobody answered";
    for (int i = 0; i < 2; ++i) {
        pass(600);
        ASSERT_TRUE(speaking());
        speaking()->onOk();
    }
    EXPECT_EQ(heard, "BC");
}

TEST_F(GlobalNpcAlertTest, AnAnswerMayCloseAllDialogsAndSpeakAgain) {
    GlobalNpcAlert::show({.okHandler = [this] {
        sendNotification(DialogMediator::DEL_ALL_DIALOG);
        say('B');
    }});
    speaking()->onOk();
    ASSERT_TRUE(speaking());
    speaking()->onOk();
    EXPECT_EQ(heard, "B");
}

}  // namespace
}  // namespace game
