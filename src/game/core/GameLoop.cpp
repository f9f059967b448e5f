#include "game/core/GameLoop.h"

#include <algorithm>
#include <vector>

namespace game {
namespace {

std::vector<std::weak_ptr<TimerObj>> timers;
kit::Scope seconds;
kit::Timer ticking;
bool paused = false;

// True when this was the last call.
bool count(TimerObj& timer) {
    if (--timer.timerCount != 0) return false;
    const bool isLast = timer.repeatCount == 1;
    if (timer.repeatCount > 0) --timer.repeatCount;
    timer.timerCount = timer.delay;
    timer.fun();
    return isLast;
}

void tick() {
    std::vector<std::shared_ptr<TimerObj>> done;
    const std::size_t before = timers.size();
    for (std::size_t i = 0; i < timers.size(); ++i) {  // a call may add timers, which are reached in the same walk
        const auto timer = timers[i].lock();
        // … but run in the next second at the earliest: one that joins anew in each call would hold this one for ever.
        const bool isEarly = timer && i >= before && timer->timerCount == 1;
        if (timer && !isEarly && count(*timer)) done.push_back(timer);
    }
    for (const auto& timer : done) GameLoop::removeTimerObj(*timer);
    std::erase_if(timers, [](const auto& timer) { return timer.expired(); });
    if (GameLoop::everySecond) GameLoop::everySecond();
}

}  // namespace

void GameLoop::loop() {
    if (!running()) ticking = kit::Scheduler::current().every(seconds, 1000, tick);
}

void GameLoop::stop() {
    ticking.stop();
}

bool GameLoop::running() {
    return ticking.running();
}

void GameLoop::addTimerObj(const std::shared_ptr<TimerObj>& timer) {
    const bool known = std::any_of(timers.begin(), timers.end(), [&](const auto& one) { return one.lock() == timer; });
    if (!known) timers.push_back(timer);
}

void GameLoop::removeTimerObj(TimerObj& timer) {
    for (auto& one : timers) {
        if (one.lock().get() != &timer) continue;
        timer.timerCount = timer.delay;
        one.reset();  // its place goes after the walk
    }
}

kit::Timer EnterFrameCall::add(kit::Life owner, std::function<void()> call) {
    return kit::Scheduler::current().everyFrame(std::move(owner), [call = std::move(call)] {
        if (!paused) call();
    });
}

void EnterFrameCall::pause() {
    paused = true;
}
void EnterFrameCall::run() {
    paused = false;
}

}  // namespace game
