#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "kit/base/Clock.h"
#include "kit/base/Scope.h"

namespace kit {

// Runs everything that happens later, on one thread, from `advance()`. Four kinds of time stay apart: display frames,
// animation time (which a stall does not make jump), delays by the clock, and repeated ticks. Every call has an owner
// and ends with it. A delay that is set by another one, or by a tick, counts from when that was due.
class Scheduler {
public:
    using Call = std::function<void()>;
    using Animation = std::function<bool(double seconds)>;  // false: done

    // Lets its maker end one call before its owner ends.
    class Timer {
    public:
        Timer() = default;
        void stop();
        bool running() const;

    private:
        friend Scheduler;
        struct Entry;
        explicit Timer(std::shared_ptr<Entry> entry) : entry_(std::move(entry)) {}
        std::weak_ptr<Entry> entry_;
    };

    explicit Scheduler(const Clock& clock);
    ~Scheduler();
    Scheduler(const Scheduler&) = delete;
    Scheduler& operator=(const Scheduler&) = delete;

    // The one that the program runs on: the youngest that is alive.
    static Scheduler& current();

    const Clock& clock() const { return clock_; }

    Timer everyFrame(Life owner, Call call);
    Timer after(Life owner, int milliseconds, Call call);
    Timer every(Life owner, int milliseconds, Call call);  // also more than once a frame; a stall is not made up for
    Timer delayedCall(Life owner, double seconds, Call call);
    Timer animate(Life owner, Animation step);

    // One display frame. What a call adds runs in the next frame at the earliest.
    void advance();

private:
    using Entry = Timer::Entry;
    using Delays = std::multimap<std::int64_t, std::shared_ptr<Entry>>;  // by the tick at which they are due

    static std::shared_ptr<Entry> made(Entry entry);
    Timer keepDelay(std::shared_ptr<Entry> entry, int milliseconds);
    void runDelays();
    void runFrames();
    void runAnimations(double seconds);

    const Clock& clock_;
    Scheduler* before_;
    std::int64_t last_;                    // when the last frame began
    std::optional<std::int64_t> present_;  // while a delay runs: when it was due
    Delays delays_;
    std::vector<std::shared_ptr<Entry>> frames_, animations_;
};

using Timer = Scheduler::Timer;

}  // namespace kit
