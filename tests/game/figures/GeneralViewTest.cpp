#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "../assets/Package.h"
#include "game/figures/GeneralView.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

// Pictures 7 and 10 of a packaged game: the one shoots, the other strikes.
struct WineBarGeneralViewTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    Package package;
    int ends = 0;

    WineBarGeneralViewTest() {
        writeFigure(7, {"7_0_1", "9_0_1", "9_0_2", "9_0_3", "9_0_4", "9_0_5", "9_0_6", "9_0_7"});
        writeFigure(10, {"5_0_1", "5_0_2", "5_0_3", "5_0_4", "5_0_5", "5_0_6", "9_0_1"});
        stage.on(WineBarGeneralView::SHOW_MOCIECLIP_COMPLETE, [this](const kit::Event&) { ++ends; });
    }
    void writeFigure(int number, const std::vector<std::string>& deeds) const {
        package.writeAtlas(CCpath(std::string(AssetsConstant::GENERALS) + twice(number)), deeds);
        package.writeAtlas(CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(number)), {"1_0_1", "2_0_1"});
    }
    std::shared_ptr<WineBarGeneralView> stand(int number) {
        auto figure = stage.add<WineBarGeneralView>(number, true);
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!figure->constructed() && std::chrono::steady_clock::now() < end) {  // files are read on other threads
            scheduler.advance();
            std::this_thread::yield();
        }
        EXPECT_TRUE(figure->constructed());
        return figure;
    }
    void pass(int milliseconds) {
        for (int i = 0; i < milliseconds; i += 10) clock.pass(10), scheduler.advance();
    }
};

TEST_F(WineBarGeneralViewTest, ShowsTwiceWhatItCanAndTellsItsParent) {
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

TEST_F(WineBarGeneralViewTest, WhoIsTakenAwayEndsInSilence) {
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

}  // namespace
}  // namespace game
