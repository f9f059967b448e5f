#include <gtest/gtest.h>

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/model/BuildBuff.h"
#include "game/widgets/IntegratedResourceBar.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr int TAVERN = 1;

// The texts that can be seen, from the back to the front.
std::string written(const kit::DisplayObject& object) {
    if (!object.visible) return "";
    if (const auto* text = dynamic_cast<const kit::TextField*>(&object)) return text->text() + " ";
    std::string all;
    if (const auto* holder = dynamic_cast<const kit::Sprite*>(&object))
        for (const auto& child : holder->children()) all += written(*child);
    return all;
}

struct TitleAndResourcesTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    std::shared_ptr<kit::Sprite> tavern = stage.add<kit::Sprite>(), arena = stage.add<kit::Sprite>();

    ~TitleAndResourcesTest() override {
        stage.removeAll();
        AppFacade::getInstance().clear();
        UserInfoModel::clear();
    }
    void pass(int milliseconds) {
        for (int i = 0; i < milliseconds; i += 20) clock.pass(20), scheduler.advance();
    }
};

TEST_F(TitleAndResourcesTest, ANewLevelRollsOntoTheBoard) {
    UserInfoModel::winBarLv = 9;
    TipTitleBar::addChileTitleBarAndAutoUpLv(nullptr, *tavern, TAVERN);
    UserInfoModel::winBarLv = 10;
    TipTitleBar::upLv();
    pass(500);
    EXPECT_EQ(written(stage), "9 ");
    pass(200);
    EXPECT_EQ(written(stage), "10 9 ");  // the old one is on its way out
}

TEST_F(TitleAndResourcesTest, AScreenThatTakesTheBoardKeepsItsOwnTitle) {
    TipTitleBar::addChileTitleBarAndAutoUpLv(nullptr, *tavern, TAVERN);
    TipTitleBar::upLv();
    pass(300);
    TipTitleBar::addChileTitleBar(nullptr, *arena);
    pass(2000);
    TipTitleBar::upLv();
    pass(2000);
    EXPECT_EQ(written(stage), "");
    EXPECT_EQ(tavern->count(), 0U);
    EXPECT_EQ(arena->count(), 1U);
}

TEST_F(TitleAndResourcesTest, TheBarFollowsWhatThePlayerOwns) {
    using Bar = IntegratedResourceBar;
    const auto spend = [](std::string_view kind) { sendNotification(notify::RESOURCE_UPDATA, {}, kind); };
    UserInfoModel::gold = 1200;
    UserInfoModel::money = 0;
    Bar::addchildResourceBar(*tavern, Bar::SkillBook_type);
    EXPECT_EQ(written(stage), "1200 0 0 ");
    UserInfoModel::gold = 900;
    EXPECT_EQ(written(stage), "900 0 0 ");

    Bar::addchildResourceBar(*arena, {}, {30, 20});
    EXPECT_EQ(tavern->count(), 0U);
    spend(Bar::SkillBook_type);
    EXPECT_EQ(written(stage), "900 0 ");
    spend(Bar::rock_type);
    EXPECT_EQ(written(stage), "");  // magic stones stand alone, until the next screen shows the bar
    Bar::addchildResourceBar(*tavern);
    EXPECT_EQ(written(stage), "900 0 ");
}

}  // namespace
}  // namespace game
