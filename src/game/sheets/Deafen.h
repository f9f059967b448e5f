#pragma once

#include "kit/base/Scheduler.h"
#include "kit/display/Sprite.h"

namespace game {

// For a moment: the player may still be tapping away at what lay there before.
inline void deafen(kit::Sprite& frame) {
    constexpr double DEAF = 0.7;  // seconds
    frame.touchable = false;
    kit::Scheduler::current().delayedCall(frame.life(), DEAF, [&frame] { frame.touchable = true; });
}

}  // namespace game
