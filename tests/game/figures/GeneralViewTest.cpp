/*
 * Plays figures of a small written package on a real stage and measures when they move, rest and
 * report their end. The fixture writes the picture atlases, stand() puts a figure on the stage and
 * waits for its files, and pass() moves the clock. Loading runs in real time on other threads,
 * while the animation follows the manual clock alone.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "../assets/Package.h"
#include "game/figures/GeneralView.h"
#include "kit/base/Amf3.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

// Pictures 7 and 10 of a packaged game: the one shoots, the other strikes.
struct GeneralViewTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    Package package;
    int ends = 0;

    // Figure 7 has seven pictures of action 9 and a single one of action 7; figure 10 has six of
    // action 5 and a single one of action 9. The number of pictures decides what each can show.
    GeneralViewTest() {
        writeFigure(7, {"7_0_1", "9_0_1", "9_0_2", "9_0_3", "9_0_4", "9_0_5", "9_0_6", "9_0_7"});
        writeFigure(10, {"5_0_1", "5_0_2", "5_0_3", "5_0_4", "5_0_5", "5_0_6", "9_0_1"});
        // Listens on the stage, so the event has to rise from the figure through its parents to be
        // counted.
        stage.on(WineBarGeneralView::SHOW_MOCIECLIP_COMPLETE, [this](const kit::Event&) { ++ends; });
    }
    void writeFigure(int number, const std::vector<std::string>& deeds) const {
        package.writeAtlas(CCpath(std::string(AssetsConstant::GENERALS) + twice(number)), deeds);
        package.writeAtlas(CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(number)), {"1_0_1", "2_0_1"});
    }
    template <class View = WineBarGeneralView>
    std::shared_ptr<View> stand(int number, int how = true) {
        auto figure = stage.add<View>(number, how);
        // The limit is in real time, because the manual clock stands still while files are read;
        // without it a lost file would hang the test.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!figure->constructed() && std::chrono::steady_clock::now() < end) {  // files are read on other threads
            scheduler.advance();
            std::this_thread::yield();
        }
        EXPECT_TRUE(figure->constructed());
        return figure;
    }
    // Goes in steps of 10 ms and advances after each, so that frames come in turn rather than in
    // one jump. Other times are rounded up: 2273 becomes 2280.
    void pass(int milliseconds) {
        for (int i = 0; i < milliseconds; i += 10) clock.pass(10), scheduler.advance();
    }
};

// Seven pictures in 2333 ms and six in 2000 come to a third of a second each. The end must fall
// into a window around that: for figure 10 not yet at 1940 ms, but by 2060.
TEST_F(GeneralViewTest, ShowsTwiceWhatItCanAndTellsItsParent) {
    for (const auto& [number, milliseconds] : {std::pair(7, 2333), std::pair(10, 2000)}) {
        const auto figure = stand(number);
        for (int time = 1; time <= 2; ++time) {
            figure->ShowMC();
            pass(milliseconds - 60);
            EXPECT_EQ(ends, time - 1) << number;
            pass(120);
            EXPECT_EQ(ends, time) << number;
        }
        ends = 0;
    }
}

// Taken away after 500 ms, the figure must not report an end later, nor when it is started off the
// stage and then put back.
TEST_F(GeneralViewTest, WhoIsTakenAwayEndsInSilence) {
    const auto figure = stand(10);
    figure->ShowMC();
    pass(500);
    figure->removeFromParent();
    pass(3000);
    figure->ShowMC();
    stage.add(figure);
    pass(3000);
    EXPECT_EQ(ends, 0);
}

TEST_F(GeneralViewTest, WhoTrainsStrikesAndRestsForSomeSeconds) {
    constexpr int FIRST_STRIKE = 100, STRIKE = 1000;  // five of the six pictures; on the last one he rests
    std::string actions;
    for (int i = 0; i < 8; ++i)
        actions += kit::amf3::write(Value::list({0, 3, 5, 0, 0, 0, Value::list({100}), 0, 0, 0}));
    package.write(CCpath(std::string(AssetsConstant::GENERALS) + "/10/act.gifa", false), kit::packed(actions));
    const auto figure = stand<TrainGeneralView>(10, 5);
    // The first child is the resting clip and the second, once it exists, the striking one. Each
    // call also checks that exactly one of them is visible.
    const auto strikes = [&] {
        const auto& clips = figure->children();
        EXPECT_TRUE(clips.size() == 1 || clips[0]->visible != clips[1]->visible) << "one of the two is seen";
        return clips.size() == 2 && clips[1]->visible;
    };
    // Measures how long the present state goes on, in steps of 10 ms; the limit of ten seconds
    // ends the loop if the figure never changes. Each call begins where the one before stopped, so
    // their order is part of the test.
    const auto last = [&](bool striking) {
        int time = 0;
        for (; strikes() == striking && time < 10'000; time += 10) pass(10);
        return time;
    };
    EXPECT_NEAR(last(false), FIRST_STRIKE, 50);
    EXPECT_NEAR(last(true), STRIKE, 50);
    const int rest = last(false);
    // Rounds to the nearest second: 2980 + 500 = 3480, cut to 3, gives 3000.
    EXPECT_NEAR(rest, (rest + 500) / 1000 * 1000, 50) << "whole seconds";
    EXPECT_TRUE(rest > 1900 && rest < 5100) << rest;
    EXPECT_NEAR(last(true), STRIKE, 50);
    EXPECT_NEAR(last(false), rest, 50) << "until movieStart() draws anew";
}

}  // namespace
}  // namespace game
