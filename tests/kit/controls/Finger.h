#pragma once

#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"

// A screen, a clock that stands still, and a finger.
struct Finger {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};

    void pass(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 20) {
            clock.pass(20);
            scheduler.advance();
            stage.endFrame();
        }
    }
    void tap(float x, float y) {
        stage.touch(0, kit::TouchPhase::Began, {x, y});
        clock.pass(50);
        stage.touch(0, kit::TouchPhase::Ended, {x, y});
        clock.pass(400);  // so that two taps are no double tap
    }
    // In ten steps; a rest before letting go takes the swing out of it.
    void drag(kit::Point from, kit::Point to, int milliseconds, int rest = 0) {
        stage.touch(0, kit::TouchPhase::Began, from);
        for (int i = 1; i <= 10; ++i) {
            clock.pass(milliseconds / 10);
            const float part = static_cast<float>(i) / 10;
            stage.touch(0, kit::TouchPhase::Moved, {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
        }
        clock.pass(rest);
        stage.touch(0, kit::TouchPhase::Ended, to);
    }
};
