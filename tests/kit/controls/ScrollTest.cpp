#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Button.h"
#include "kit/controls/ScrollContainer.h"
#include "kit/display/Image.h"

using namespace kit;

struct ScrollTest : testing::Test, Finger {
    std::shared_ptr<ScrollContainer> pages = stage.add<ScrollContainer>();
    int scrolls = 0, rests = 0;

    ScrollTest() {
        pages->setSize({300, 200});
        pages->restyle().paged = true;
        pages->contents().add<Quad>(1200.f, 200.f);
        pages->on(Event::SCROLL, [this](const Event&) { ++scrolls; });
        pages->on(Event::SCROLL_COMPLETE, [this](const Event&) { ++rests; });
    }
};

TEST_F(ScrollTest, TurnsOnePageForOneFlick) {
    drag({250, 100}, {150, 100}, 60);
    pass(1000);
    EXPECT_EQ(pages->position().x, 300);
    EXPECT_EQ(pages->horizontalPage(), 1);
    EXPECT_EQ(rests, 1);
    EXPECT_GT(scrolls, 5);

    drag({250, 100}, {200, 100}, 400, 300);  // slowly, and not far
    pass(1000);
    EXPECT_EQ(pages->horizontalPage(), 1);
    drag({290, 100}, {90, 100}, 400, 300);  // slowly, but more than half a page
    pass(1000);
    EXPECT_EQ(pages->horizontalPage(), 2);
}

TEST_F(ScrollTest, ATapOnATurningPageHitsWhatHasAlmostCome) {
    int taps = 0;
    pages->contents().onTap(pages->life(), [&] { ++taps; });
    for (const auto& [later, hits] : {std::pair(50, 0), {250, 1}}) {
        taps = 0;
        drag({250, 100}, {150, 100}, 60);
        pass(later);
        tap(150, 100);
        pass(1000);
        EXPECT_EQ(taps, hits) << later;
    }
    EXPECT_EQ(pages->horizontalPage(), 2) << "which turns on";
}

TEST_F(ScrollTest, SpringsBackFromItsEnds) {
    drag({50, 100}, {250, 100}, 300, 200);
    EXPECT_LT(pages->position().x, -50);
    pass(1000);
    EXPECT_EQ(pages->position().x, 0);
    pages->scrollToPage(9, 0);
    EXPECT_EQ(pages->horizontalPage(), 3);
}

TEST_F(ScrollTest, RunsOnWithoutPagesAndStopsAtTheEnd) {
    pages->restyle().paged = false;
    drag({250, 100}, {190, 100}, 100);
    const float atRelease = pages->position().x;
    pass(2000);
    EXPECT_GT(pages->position().x, atRelease + 50);
    for (int i = 0; i < 6; ++i) drag({250, 100}, {50, 100}, 60), pass(200);
    pass(2000);
    EXPECT_EQ(pages->position().x, 900);
}

TEST_F(ScrollTest, LeavesTheOtherDirectionToWhatLiesAroundIt) {
    auto outer = stage.add<ScrollContainer>();
    outer->setSize({300, 150});
    outer->contents().add<Quad>(10.f, 800.f);
    outer->contents().add(pages);
    drag({100, 140}, {100, 40}, 300, 200);
    pass(1000);
    EXPECT_GT(outer->position().y, 80);
    EXPECT_EQ(pages->position().x, 0);
    drag({250, 50}, {100, 52}, 60);
    pass(1000);
    EXPECT_EQ(pages->horizontalPage(), 1);
}

TEST_F(ScrollTest, CanBeMovedByCodeOnly) {
    pages->restyle().draggable = false;
    drag({250, 100}, {50, 100}, 60);
    EXPECT_EQ(pages->position().x, 0);
    pages->scrollToPage(2, 0, 0.3);
    EXPECT_EQ(pages->position().x, 0);
    pass(1000);
    EXPECT_EQ(pages->position().x, 600);
}

TEST_F(ScrollTest, MayBeSentOnWhenItComesToRest) {
    pages->on(Event::SCROLL_COMPLETE, [this](const Event&) { pages->scrollToPage(3, 0, 0.2); });
    pages->scrollToPage(1, 0, 0.2);
    pass(1500);
    EXPECT_EQ(pages->horizontalPage(), 3);
}
