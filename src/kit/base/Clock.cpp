/*
 * Answers from the system's own clocks: a steady one for measuring spans, the adjustable one for
 * dates, and the local zone's offset at a given moment.
 */
#include "kit/base/Clock.h"

#include <chrono>
#include <ctime>

namespace kit {

std::int64_t SystemClock::ticks() const {
    using namespace std::chrono;
    return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}

std::int64_t SystemClock::wall() const {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int SystemClock::zoneMinutes(std::int64_t wall) const {
    const std::time_t seconds = wall / 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    // In seconds, summer time included: 19800 gives 330.
    return static_cast<int>(local.tm_gmtoff / 60);
}

}  // namespace kit
