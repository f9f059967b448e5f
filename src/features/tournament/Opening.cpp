#include "features/tournament/Opening.h"

#include <cmath>

namespace game {

Opening Opening::next(double now, int zone) {
    constexpr int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR, LEFT_OPEN = 10;
    constexpr int NOON = 12 * HOUR + 10 * MINUTE, EVENING = 21 * HOUR + 10 * MINUTE;
    const double today = std::fmod(now / 1000 - zone, DAY);
    const bool isNight = today >= EVENING + MINUTE, isAfternoon = today >= NOON + MINUTE;
    const double closes = isNight ? NOON + DAY : isAfternoon ? EVENING : NOON;
    return {.time = isAfternoon && !isNight ? "21:00" : "12:00",
            .seconds = static_cast<int>(std::floor(closes - today)) + LEFT_OPEN};
}

}  // namespace game
