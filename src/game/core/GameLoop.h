#pragma once

#include <functional>
#include <memory>

#include "kit/base/Scheduler.h"

namespace game {

// A call that the game loop makes every `delay` seconds, `repeatCount` times (0: for ever).
struct TimerObj {
    std::function<void()> fun;
    int delay = 1;
    int repeatCount = 0;
    int timerCount = delay;  // seconds to the next call
};

// The game's own second. Whoever adds a timer object holds it; the loop forgets one that nobody holds any more.
namespace GameLoop {

void loop();  // starts the seconds; again: nothing
void stop();
bool running();

void addTimerObj(const std::shared_ptr<TimerObj>& timer);  // once, however often it is added
void removeTimerObj(TimerObj& timer);                      // its countdown starts over

// What runs after the timer objects in each second: the session's clock.
inline std::function<void()> everySecond;

}  // namespace GameLoop

// Calls in each display frame, in the order of joining. All of them can pause together.
namespace EnterFrameCall {

using kit::Timer;

Timer add(kit::Life owner, std::function<void()> call);
void pause();
void run();

}  // namespace EnterFrameCall
}  // namespace game
