#include <gtest/gtest.h>

#include "game/widgets/StarBar.h"
#include "kit/controls/Finger.h"

namespace game {
namespace {

struct StarBarTest : testing::Test, Finger {
    std::shared_ptr<StarBar> bar = stage.add<StarBar>(nullptr, nullptr);

    // "..ppp" or "g....": the stars that can be seen, from the right.
    std::string seen() const {
        std::string text(5, '.');
        for (std::size_t i = 0; i < bar->count(); ++i)
            if (bar->children()[i]->visible) text[i % 5] = i < 5 ? 'p' : 'g';
        return text;
    }
};

TEST_F(StarBarTest, FillsFromTheRightAndTurnsGoldenAboveFive) {
    constexpr std::pair<int, const char*> CASES[] = {{0, "....."}, {3, "ppp.."}, {5, "ppppp"},
                                                     {6, "g...."}, {8, "ggg.."}, {12, "ggggg"}};
    for (const auto& [value, text] : CASES) {
        bar->Ratings(value);
        EXPECT_EQ(seen(), text) << value;
    }
}

TEST_F(StarBarTest, JumpsAfterItsDelayAndTellsWhenItIsOver) {
    int told = 0;
    bar->on(StarBar::TWEEN_COMPLETE, [&](const kit::Event&) { ++told; });
    bar->tweenJump(1.2);
    EXPECT_FALSE(bar->visible);
    pass(600);
    bar->tweenJump(1.2);  // the wait begins anew
    pass(1000);
    EXPECT_FALSE(bar->visible);
    pass(300);
    EXPECT_TRUE(bar->visible);
    EXPECT_EQ(told, 0);
    pass(1000);
    EXPECT_EQ(told, 1);
}

}  // namespace
}  // namespace game
