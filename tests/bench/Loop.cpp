#include <memory>
#include <stdexcept>

#include "Bench.h"
#include "game/core/GameLoop.h"

void measureLoop(const std::string&) {
    constexpr int TIMERS = 1000, SECONDS = 600, LONGEST = 60;
    kit::ManualClock clock;
    kit::Scheduler scheduler(clock);
    int calls = 0;
    std::vector<std::shared_ptr<game::TimerObj>> timers;
    for (int i = 0; i < TIMERS; ++i) {
        timers.push_back(
            std::make_shared<game::TimerObj>(game::TimerObj{.fun = [&calls] { ++calls; }, .delay = 1 + i % LONGEST}));
        game::GameLoop::addTimerObj(timers.back());
    }
    game::GameLoop::loop();

    std::vector<double> lengths;
    for (int i = 0; i < SECONDS; ++i) {
        clock.pass(1000);
        const Stopwatch tick;
        scheduler.advance();
        lengths.push_back(tick.ms());
    }
    game::GameLoop::stop();
    if (calls < TIMERS) throw std::runtime_error("the timers did not run");
    row("loop_1000_timers", median(std::move(lengths)) * 1000, "us");
}
