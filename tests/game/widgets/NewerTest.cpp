#include <gtest/gtest.h>

#include "game/core/AppFacade.h"
#include "game/model/UserInfoModel.h"
#include "game/widgets/Newer.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

Value tip(int trigId, std::string_view tar, std::string_view parent, std::string_view tarName) {
    return Value::object(
        {{"trigId", trigId}, {"tar", tar}, {"parent", parent}, {"tarName", tarName}, {"tipsX", 5}, {"tipsY", 7}});
}

struct Listener : Mediator {
    explicit Listener(std::vector<std::string>& heard) : Mediator("listener") {
        on(BTN_CLICK, [&heard](const Notification& n) {
            heard.emplace_back(n.body.text());
            NewerArrModel::deleteNewer("WineBarUI", 3);  // as the tutorial does when it goes on
        });
    }
};

struct NewerTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override {
        UserInfoModel::bTownTaskInti = false;
        NewerArrModel::addNewer("WineBarUI", 3, tip(3, "buy", "this", "wineBarBuyBtn"));
        NewerArrModel::addNewer("WineBarUI", 4, tip(4, "nobody", "this", "updata"));
        NewerArrModel::addNewer("SkillHallUI", 5, tip(5, "", "this", "skillUpBtn"));
    }
    void TearDown() override {
        NewerArrModel::onCloseNewer();
        AppFacade::getInstance().clear();
    }
};

TEST_F(NewerTest, ReportsOnlyWhatAScreensOwnTipAwaits) {
    std::vector<std::string> heard;
    AppFacade::getInstance().registerMediator(std::make_shared<Listener>(heard));
    for (const char* name : {"skillUpBtn", "", "wineBarBuyBtn", "wineBarBuyBtn"})
        NewerArrModel::report("WineBarUI", name);
    UserInfoModel::bTownTaskInti = true;
    NewerArrModel::report("WineBarUI", "updata");
    EXPECT_EQ(heard, std::vector<std::string>{"wineBarBuyBtn"});
}

TEST_F(NewerTest, ShowsPendingTipsAtTheirTargetsOnce) {
    kit::Sprite screen;
    const auto buy = screen.add<kit::Sprite>();
    buy->name = "buy", buy->x = 100, buy->y = 200;
    NewerTips tips{screen, "WineBarUI"};
    tips.showPending();
    tips.showPending();
    ASSERT_EQ(screen.count(), 2U);  // the button and one tip; the other one's target is missing
    EXPECT_EQ(screen.child(1)->x, 105);
    EXPECT_EQ(screen.child(1)->y, 207);
    tips.removeNewer(4);
    EXPECT_EQ(screen.count(), 2U);
    tips.removeNewer(3);
    EXPECT_EQ(screen.count(), 1U);
}

}  // namespace
}  // namespace game
