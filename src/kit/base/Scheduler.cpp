/*
 * Runs timed calls, calls per frame and animations when advance() is called once a frame. Delays
 * run first, then frame calls, then animations. The lists own the entries while a Timer only
 * watches one, so dropping a Timer stops nothing. Stopped entries and those with an expired owner
 * are skipped and cleared out later, which lets a call stop any timer while the lists are being
 * walked. Schedulers nest: the newest is the current one, and they must be destroyed in reverse
 * order.
 */
#include "kit/base/Scheduler.h"

#include <algorithm>
#include <cassert>

namespace kit {
namespace {

constexpr std::int64_t LONGEST_STEP = 250;  // ms that animations and ticks make up for, however long a frame took

Scheduler* youngest = nullptr;

}  // namespace

struct Scheduler::Timer::Entry {
    Life owner;
    Call call;
    Animation step;
    // Timers use `call`, animations `step`.
    int interval = 0;  // ms; 0: once
    bool stopped = false;

    bool over() const { return stopped || owner.expired(); }
};

std::shared_ptr<Scheduler::Entry> Scheduler::made(Entry entry) {
    return std::make_shared<Entry>(std::move(entry));
}

void Scheduler::Timer::stop() {
    if (const auto entry = entry_.lock()) entry->stopped = true;
    entry_.reset();
}

bool Scheduler::Timer::running() const {
    const auto entry = entry_.lock();
    return entry && !entry->over();
}

Scheduler::Scheduler(const Clock& clock) : clock_(clock), before_(youngest), last_(clock.ticks()) {
    youngest = this;
}

Scheduler::~Scheduler() {
    assert(youngest == this);
    youngest = before_;
}

Scheduler& Scheduler::current() {
    assert(youngest);
    return *youngest;
}

Timer Scheduler::everyFrame(Life owner, Call call) {
    return Timer(frames_.emplace_back(made({.owner = std::move(owner), .call = std::move(call)})));
}

Timer Scheduler::after(Life owner, int milliseconds, Call call) {
    return keepDelay(made({.owner = std::move(owner), .call = std::move(call)}), milliseconds);
}

Timer Scheduler::every(Life owner, int milliseconds, Call call) {
    // At least 1, since 0 would mark the entry as running once.
    const int interval = std::max(milliseconds, 1);
    return keepDelay(made({.owner = std::move(owner), .call = std::move(call), .interval = interval}), interval);
}

Timer Scheduler::keepDelay(std::shared_ptr<Entry> entry, int milliseconds) {
    Timer timer(entry);
    // Inside a delayed call, time counts from when that call was due, so chains do not drift: due
    // at 1000 but run at 1010, a further 100 ms ends at 1100.
    delays_.emplace(present_.value_or(clock_.ticks()) + std::max(milliseconds, 0), std::move(entry));
    return timer;
}

// Counts animation time, unlike after(): a frame of two seconds takes off only 0.25.
Timer Scheduler::delayedCall(Life owner, double seconds, Call call) {
    return animate(std::move(owner), [left = seconds, call = std::move(call)](double passed) mutable {
        left -= passed;
        // Rounding may leave a crumb: 1.0 less ten times 0.1 is slightly above 0, and would cost
        // another frame.
        if (left > 1e-9) return true;
        call();
        return false;
    });
}

Timer Scheduler::animate(Life owner, Animation step) {
    return Timer(animations_.emplace_back(made({.owner = std::move(owner), .step = std::move(step)})));
}

void Scheduler::advance() {
    const std::int64_t now = clock_.ticks();
    const std::int64_t passed = std::min(now - last_, LONGEST_STEP);
    last_ = now;
    runDelays();
    runFrames();
    runAnimations(static_cast<double>(passed) / 1000);
}

void Scheduler::runDelays() {
    const std::int64_t now = clock_.ticks(), oldest = now - LONGEST_STEP;
    Delays due;  // what a call adds waits for the next frame
    while (!delays_.empty() && delays_.begin()->first <= now) due.insert(delays_.extract(delays_.begin()));
    while (!due.empty()) {
        // A copy, which keeps the entry alive once it is erased from `due`.
        const auto [tick, entry] = *due.begin();
        due.erase(due.begin());
        if (entry->over()) continue;
        if (const int interval = entry->interval) {
            // Skips repeats older than LONGEST_STEP. With interval 100, tick 300 and now 1000,
            // `oldest` is 750 and `missed` 5, so `next` is 800; that one runs now and 900 goes
            // back into `due`. After 1000 the next is 1100: three calls instead of eight.
            const std::int64_t missed = (std::max(oldest - tick, std::int64_t{0}) + interval - 1) / interval;
            std::int64_t next = tick + missed * interval;  // of these, one runs now
            if (next <= now) next += interval;
            (next <= now ? due : delays_).emplace(next, entry);
        }
        present_ = std::max(tick, oldest);
        entry->call();
    }
    // Outside delayed calls, new delays count from the clock again.
    present_.reset();
}

void Scheduler::runFrames() {
    const std::size_t count = frames_.size();  // what joins now waits for the next frame
    for (std::size_t i = 0; i < count; ++i)
        if (const auto entry = frames_[i]; !entry->over()) entry->call();
    // Only after the loop, as erasing within it would shift the indexes.
    std::erase_if(frames_, [](const auto& entry) { return entry->over(); });
}

void Scheduler::runAnimations(double seconds) {
    const std::size_t count = animations_.size();
    for (std::size_t i = 0; i < count; ++i) {
        // A copy of the pointer, because a step that adds an animation may move the vector's
        // storage.
        const auto entry = animations_[i];
        if (!entry->over() && !entry->step(seconds)) entry->stopped = true;
    }
    std::erase_if(animations_, [](const auto& entry) { return entry->over(); });
}

}  // namespace kit
