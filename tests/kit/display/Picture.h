#pragma once

#include <gtest/gtest.h>

#include "kit/base/Scheduler.h"
#include "kit/display/Renderer.h"
#include "kit/display/Stage.h"
#include "kit/platform/Window.h"

namespace kit {

// Draws a stage of 64 × 64 and looks at single pixels, as 0xRRGGBB.
class PictureTest : public testing::Test {
protected:
    bool draw() {  // false: it has not changed
        renderer.begin(window->width(), window->height(), BLACK);
        stage.render(renderer, {});
        const bool isNew = renderer.end();
        seen = renderer.pixels(SIDE, SIDE);
        return isNew;
    }
    Colour at(int x, int y) const {
        const auto part = [&](int i) {
            return static_cast<Colour>(
                static_cast<std::uint8_t>(seen[static_cast<std::size_t>((y * SIDE + x) * 4 + i)]));
        };
        return part(0) << 16 | part(1) << 8 | part(2);
    }
    void pass(int milliseconds) {
        clock.pass(milliseconds);
        scheduler.advance();
    }

    static constexpr int SIDE = 64;
    // Open to the end: once the driver is unloaded, what it keeps looks like a leak.
    static inline Window* window = nullptr;
    static void SetUpTestSuite() {
        if (!window) window = new Window({.title = "test", .width = SIDE, .height = SIDE});
    }

    ManualClock clock;
    Scheduler scheduler{clock};
    Renderer renderer;
    Stage stage{SIDE, SIDE};
    std::string seen;
};

}  // namespace kit
