#include <gtest/gtest.h>

#include "features/menu/OperatorLayer.h"
#include "game/core/MenuType.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

// The menu without its pictures.
struct Menu : OperatorLayer {
    Menu() { setAtlases({}); }
};

struct OperatorLayerTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    std::shared_ptr<Menu> menu = stage.add<Menu>();

    void SetUp() override { AppFacade::getInstance().registerMediator(std::make_shared<OperatorMediator>(menu)); }
    void TearDown() override {
        stage.removeAll();
        AppFacade::getInstance().clear();
    }
    std::string notices() const {
        std::string seen;
        for (const std::string_view key : {MenuType::OFFLINEWARED, MenuType::MAILINFO, MenuType::TEAMINFO})
            if (menu->item(key)->visible) seen += key;
        return seen;
    }
};

TEST_F(OperatorLayerTest, TheMostUrgentNoticeShowsAlsoWhenItCameBeforeTheMenu) {
    sendNotification("OPERATOR_SHOW_TEAM_INFO");
    sendNotification("OPERATOR_SHOW_MAIL_INFO");
    menu->constructWithAssets();
    EXPECT_EQ(notices(), MenuType::MAILINFO);
    sendNotification("OPERATOR_SHOW_OFFLINEWARED_INFO");
    EXPECT_EQ(notices(), MenuType::OFFLINEWARED);
    sendNotification("OPERATOR_HIDE_OFFLINEWARED_INFO");
    sendNotification("OPERATOR_HIDE_MAIL_INFO");
    EXPECT_EQ(notices(), MenuType::TEAMINFO);
}

TEST_F(OperatorLayerTest, TheTutorialMayLockAndPointBeforeTheMenuStands) {
    sendNotification("OPERATOR_MENUS_VISIBLE", {{std::string(MenuType::SHOP), false}});
    sendNotification("OPERATOR_NEWERTIPS", "进城看看", MenuType::CITY);
    sendNotification("OPERATOR_NEWERTIPS", "回宫歇歇", MenuType::MAP);
    sendNotification("OPERATOR_NEWERTIPSREMOVE", {}, MenuType::MAP);
    menu->constructWithAssets();
    EXPECT_FALSE(menu->item(MenuType::SHOP)->visible);
    EXPECT_TRUE(menu->find("cityNewerTips"));
    EXPECT_FALSE(menu->find("mapNewerTips"));
}

}  // namespace
}  // namespace game
