#include <gtest/gtest.h>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

struct SchedulerTest : testing::Test {
    ManualClock clock;
    Scheduler scheduler{clock};
    Scope scope;
    std::string seen;

    Scheduler::Call note(char letter) {
        return [this, letter] { seen += letter; };
    }
    void frame(int milliseconds) {
        clock.pass(milliseconds);
        scheduler.advance();
    }
};

TEST_F(SchedulerTest, RunsDelaysInTheOrderInWhichTheyAreDue) {
    scheduler.after(scope, 200, note('b'));
    scheduler.after(scope, 100, note('a'));
    scheduler.after(scope, 201, note('c'));
    frame(200);
    EXPECT_EQ(seen, "ab");
}

TEST_F(SchedulerTest, TicksKeepTheirRhythmAndDoNotMakeUpForAStall) {
    scheduler.every(scope, 1000, note('t'));
    frame(5300);
    EXPECT_EQ(seen, "t");
    frame(700);
    EXPECT_EQ(seen, "tt");
}

TEST_F(SchedulerTest, ShortDelaysGoByTheClockNotByFrames) {
    int ticks = 0, links = 0;
    scheduler.every(scope, 10, [&] { ++ticks; });
    std::function<void()> next = [&] { ++links, scheduler.after(scope, 50, next); };
    next();
    for (int i = 0; i < 30; ++i) frame(33);
    EXPECT_EQ(ticks, 99);
    EXPECT_EQ(links, 1 + 990 / 50);
    frame(5000);
    EXPECT_EQ(ticks, 99 + 26);  // a stall is not made up for
}

TEST_F(SchedulerTest, WhatACallAddsOrEndsDoesNotDisturbTheOthers) {
    Timer second;
    scheduler.everyFrame(scope, [&] {
        seen += 'a';
        second.stop();
        for (int i = 0; i < 100; ++i) scheduler.everyFrame(scope, [] {});
    });
    second = scheduler.everyFrame(scope, note('b'));
    scheduler.everyFrame(scope, note('c'));
    frame(33);
    EXPECT_EQ(seen, "ac");
}

TEST_F(SchedulerTest, NothingRunsOnceItsOwnerHasEnded) {
    auto view = std::make_unique<Scope>();
    scheduler.after(*view, 10, note('x'));
    scheduler.everyFrame(*view, note('x'));
    scheduler.delayedCall(*view, 0.01, note('x'));
    const auto reply = view->guard(note('x'));
    view.reset();
    frame(1000);
    reply();
    EXPECT_EQ(seen, "");
}

TEST_F(SchedulerTest, AStallDoesNotMakeAnimationsJump) {
    scheduler.delayedCall(scope, 1, note('d'));
    frame(5000);
    EXPECT_EQ(seen, "");
}

}  // namespace
}  // namespace kit
