#include <gtest/gtest.h>

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/model/BuildBuff.h"
#include "game/model/PropDictMode.h"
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

TEST_F(TitleAndResourcesTest, EachScreenKeepsItsTitleAndItsCounters) {
    UserInfoModel::winBarLv = 3;
    UserInfoModel::gold = 1200;
    UserInfoModel::money = 0;
    TipTitleBar::addChileTitleBarAndAutoUpLv(nullptr, *tavern, TAVERN);
    IntegratedResourceBar::addchildResourceBar(*tavern);
    TipTitleBar::addChileTitleBar(nullptr, *arena);
    TipTitleBar::upLv();
    IntegratedResourceBar::addchildResourceBar(*arena, IntegratedResourceBar::rock_type);
    EXPECT_EQ(TipTitleBar::save_up_buliding_id(), 0) << "the arena is in front";
    EXPECT_EQ(written(stage), "3 1200 0 0 ");
    arena->removeFromParent();
    EXPECT_EQ(written(stage), "3 1200 0 ");
    EXPECT_EQ(TipTitleBar::save_up_buliding_id(), TAVERN);
}

TEST_F(TitleAndResourcesTest, TheBarFollowsWhatThePlayerOwns) {
    UserInfoModel::gold = 1200;
    UserInfoModel::money = 0;
    IntegratedResourceBar::addchildResourceBar(*tavern, IntegratedResourceBar::SkillBook_type);
    EXPECT_EQ(written(stage), "1200 0 0 ");
    UserInfoModel::gold = 900;
    EXPECT_EQ(written(stage), "900 0 0 ");
    constexpr int BLUEPRINT = 26, SKILL_BOOK = 25;
    PropDictMode::propIncrease(BLUEPRINT, 7);
    UserInfoModel::technologyBlueprint.refresh();
    EXPECT_EQ(written(stage), "900 0 0 ") << "another thing changed";
    PropDictMode::propIncrease(SKILL_BOOK, 2);
    UserInfoModel::skillBook.refresh();
    EXPECT_EQ(written(stage), "900 0 2 ");
}

}  // namespace
}  // namespace game
