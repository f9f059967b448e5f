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

std::tm utc(double moment) {
    const auto seconds = static_cast<std::time_t>(moment / 1000);
    std::tm date{};
    gmtime_r(&seconds, &date);
    return date;
}

std::tm local(double moment) {
    const int zone = kit::Scheduler::current().clock().zoneMinutes(static_cast<std::int64_t>(moment));
    return utc(moment + zone * 60'000.0);
}

std::string clockOf(const std::tm& date) {
    return two(date.tm_hour) + ":" + two(date.tm_min);
}
std::string dayOf(const std::tm& date) {
    return std::to_string(date.tm_mon + 1) + "." + std::to_string(date.tm_mday);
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

std::string TimeLength::getTimeFormat(double moment) {
    return getTimeFormatOnlyDate(moment) + "  " + getTimeFormatNoDate(moment);
}

std::string TimeLength::getTimeFormatShort(double moment) {
    return dayOf(local(moment)) + "  " + clockOf(local(moment));
}

std::string TimeLength::getTimeFormatNoDate(double moment) {
    const std::tm date = local(moment);
    return clockOf(date) + ":" + two(date.tm_sec);
}

std::string TimeLength::getUTCTimeFormatNoDate(double duration) {
    const std::tm date = utc(duration);
    return getTimeFromInt(date.tm_hour * HOUR + date.tm_min * MINUTE + date.tm_sec, false);
}

std::string TimeLength::getTimeFormatOnlyDate(double moment) {
    const std::tm date = local(moment);
    return std::to_string(date.tm_year + 1900) + "." + dayOf(date);
}

std::string TimeLength::getMonthAndDay(double moment) {
    const std::tm date = local(moment);
    return std::to_string(date.tm_mon + 1) + "月" + std::to_string(date.tm_mday) + "日";
}

std::string TimeLength::getWeekFormat(double moment) {
    const std::tm date = local(moment);
    return std::to_string(date.tm_wday) + " " + two(date.tm_hour) + ":00";
}

std::string TimeLength::getTimeFormatWeek(double moment) {
    const std::tm date = local(moment);
    return Language::msg("TimeLength_getWeek_" + std::to_string(date.tm_wday)) + "  " + clockOf(date);
}

double TimeLength::trans2ServerTime(double seconds, int serverZone) {
    const auto offset = [](double moment) {  // the player's own, which changes twice a year
        return kit::Scheduler::current().clock().zoneMinutes(static_cast<std::int64_t>(moment * 1000)) * 60.0;
    };
    const double shown = seconds - serverZone;
    return shown - offset(shown - offset(shown));
}

}  // namespace game
