#pragma once

#include <string>

namespace game {

// Moments are milliseconds since 1970, shown in this device's local time.
struct TimeLength {
    static std::string getLen(int restSeconds, bool second = true);           // 1天1小时1分1秒
    static std::string getTimeFromInt(int restSeconds, bool isHours = true);  // 01:02:05
    static std::string getUTCTimeFormatNoDate(double duration);               // 01:05

    static std::string written(double moment, const char* format);  // as strftime does
    static std::string getTimeFormat(double moment) { return written(moment, "%Y.%-m.%-d  %T"); }
    static std::string getTimeFormatShort(double moment) { return written(moment, "%-m.%-d  %R"); }
    static std::string getTimeFormatNoDate(double moment) { return written(moment, "%T"); }
    static std::string getTimeFormatOnlyDate(double moment) { return written(moment, "%Y.%-m.%-d"); }
    static std::string getMonthAndDay(double moment) { return written(moment, "%-m月%-d日"); }
    static std::string getWeekFormat(double moment) { return written(moment, "%w %H:00"); }  // 3 08:00
    static std::string getTimeFormatWeek(double moment);                                     // 星期三  08:07

    // Seconds of the server's clock, moved so that this device's local time shows the server's own.
    static double trans2ServerTime(double seconds, int serverZone);
};

}  // namespace game
