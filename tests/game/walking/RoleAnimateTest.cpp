#include <gtest/gtest.h>

#include "game/walking/BaseView.h"

namespace game {
namespace {

TEST(RoleAnimate, TellsOnceWhenHisBlowsAreDone) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    const auto figure = std::make_shared<RoleAnimate>(RoleAnimate::Pictures{}, 4.F);
    int told = 0;
    const auto pass = [&](int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 10) clock.pass(10), scheduler.advance();
    };
    figure->changeState(STATUS_FIGHT, 3, [&] { ++told; });
    pass(990);
    EXPECT_EQ(told, 0);
    pass(2000);
    EXPECT_EQ(told, 1);

    figure->changeState(STATUS_FIGHT, 3, [&] { ++told; });
    figure->changeState(STATUS_STAND);
    pass(2000);
    EXPECT_EQ(told, 1) << "he was called away";
}

}  // namespace
}  // namespace game
