/*
 * Checks tweens and clips on a clock moved by hand, so nothing waits in real time. Neither animate
 * nor Clip is handed the scheduler, yet both move when the fixture's scheduler advances, which run
 * does after every 10 ms step. The callbacks count in ends, which shows both missing and repeated
 * calls.
 */
#include <gtest/gtest.h>

#include "kit/base/Scheduler.h"
#include "kit/display/Clip.h"
#include "kit/display/Stage.h"
#include "kit/display/Tween.h"

namespace {

class TweenTest : public testing::Test {
protected:
    void run(int milliseconds) {
        for (int at = 0; at < milliseconds; at += 10) {
            clock.pass(10);
            scheduler.advance();
        }
    }

    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<kit::Quad> quad = std::make_shared<kit::Quad>(10.f, 10.f);
    int ends = 0;
};

TEST_F(TweenTest, MovesAnObjectAndEndsOnce) {
    kit::animate(quad, {.x = 100.f}, {.seconds = 0.2, .delay = 0.1, .onEnd = [this] { ++ends; }});
    run(90);
    EXPECT_EQ(quad->x, 0);
    // At 200 ms the delay of 100 is over and half of the 200 ms movement is done, hence 50. One
    // step is worth about 5, so 11 forgives two steps.
    run(110);
    EXPECT_NEAR(quad->x, 50, 11);
    run(300);
    EXPECT_EQ(quad->x, 100);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, ANewerOneTakesAFieldOverAndTheOldEndNeverRuns) {
    kit::animate(quad, {.x = 100.f}, {.seconds = 0.2, .onEnd = [this] { ++ends; }});
    run(100);
    // Begins halfway through the first tween and takes its only field. The run of 500 goes well
    // past the first one's end, so its onEnd would have been counted.
    kit::animate(quad, {.x = 0.f}, {.seconds = 0.2});
    run(500);
    EXPECT_EQ(quad->x, 0);
    EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, EndsWithItsTarget) {
    kit::animate(quad, {.x = 100.f}, {.seconds = 0.2, .onEnd = [this] { ++ends; }});
    // Drops the test's only owner. If the tween kept its target alive, it would finish and count
    // an end.
    quad.reset();
    run(500);
    EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, ComesBackWithAYoyo) {
    // One repeat makes two passes of 100 ms, out and back; onEnd comes after both, not after each.
    kit::animate(quad, {.x = 100.f}, {.seconds = 0.1, .repeats = 1, .yoyo = true, .onEnd = [this] { ++ends; }});
    run(110);
    EXPECT_GT(quad->x, 50);
    run(300);
    EXPECT_EQ(quad->x, 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, EveryEaseBeginsAndEndsWhereItShould) {
    // Relies on ElasticInOut being the last ease and on values without gaps; an ease added behind
    // it would go unchecked.
    for (int ease = 0; ease <= static_cast<int>(kit::Ease::ElasticInOut); ++ease) {
        EXPECT_NEAR(kit::eased(static_cast<kit::Ease>(ease), 0), 0, 0.001) << ease;
        EXPECT_NEAR(kit::eased(static_cast<kit::Ease>(ease), 1), 1, 0.001) << ease;
    }
}

TEST_F(TweenTest, AClipShowsItsFramesInTurnAndTellsOfEachPass) {
    kit::Stage stage(100, 100);
    const auto clip = stage.add<kit::Clip>(std::vector<kit::TexturePtr>(3), 10.f);
    clip->on(kit::Event::COMPLETE, [this](const kit::Event&) { ++ends; });
    // At 10 frames a second each frame lasts 100 ms: 150 ms is in frame 1, and 350 ms is in frame
    // 0 of the second pass, after one COMPLETE.
    run(150);
    EXPECT_EQ(clip->frame(), 1);
    run(200);
    EXPECT_EQ(clip->frame(), 0);
    EXPECT_EQ(ends, 1);
    clip->loop = false;
    run(1000);
    EXPECT_EQ(clip->frame(), 2);
    EXPECT_EQ(ends, 2);

    clip->setFrames({});  // a banner that is taken down and put up again
    clip->setFrames(std::vector<kit::TexturePtr>(3));
    clip->play();
    run(90);
    EXPECT_EQ(clip->frame(), 0);
    run(60);
    EXPECT_EQ(clip->frame(), 1);
}

}  // namespace
