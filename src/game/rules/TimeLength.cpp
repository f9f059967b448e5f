#include "game/rules/TimeLength.h"

#include <ctime>
#include <utility>

#include "game/rules/Language.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR;

std::string two(int number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

}  // namespace

std::string TimeLength::getLen(int restSeconds, bool second) {
    static constexpr std::pair<int, const char*> UNITS[] = {
        {DAY, "TimeLength_getLen_3"}, {HOUR, "TimeLength_getLen"}, {MINUTE, "TimeLength_getLen_1"}};
    std::string text;
    int rest = restSeconds > 0 ? restSeconds : 0;
    for (const auto& [seconds, key] : UNITS) {
        if (rest >= seconds) text += Language::msg(key, rest / seconds);
        rest %= seconds;
    }
    return second || text.empty() ? text + Language::msg("TimeLength_getLen_2", rest) : text;
}

std::string TimeLength::getTimeFromInt(int restSeconds, bool isHours) {
    const int hours = restSeconds / HOUR;
    const std::string rest = two(restSeconds % HOUR / MINUTE) + ":" + two(restSeconds % MINUTE);
    return hours > 0 || isHours ? two(hours) + ":" + rest : rest;
}

std::string TimeLength::getUTCTimeFormatNoDate(double duration) {
    return getTimeFromInt(static_cast<int>(duration / 1000) % DAY, false);
}

std::string TimeLength::written(double moment, const char* format) {
    const int zone = kit::Scheduler::current().clock().zoneMinutes(static_cast<std::int64_t>(moment));
    const auto seconds = static_cast<std::time_t>((moment + zone * 60'000.0) / 1000);
    std::tm date{};
    gmtime_r(&seconds, &date);
    char text[64];
    return {text, std::strftime(text, std::size(text), format, &date)};
}

std::string TimeLength::getTimeFormatWeek(double moment) {
    return Language::msg("TimeLength_getWeek_" + written(moment, "%w")) + written(moment, "  %R");
}

double TimeLength::trans2ServerTime(double seconds, int serverZone) {
    const auto offset = [](double moment) {  // the player's own, which changes twice a year
        return kit::Scheduler::current().clock().zoneMinutes(static_cast<std::int64_t>(moment * 1000)) * 60.0;
    };
    const double shown = seconds - serverZone;
    return shown - offset(shown - offset(shown));
}

}  // namespace game
