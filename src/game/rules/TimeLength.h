#pragma once

#include <string>

namespace game::TimeLength {

// Moments are milliseconds since 1970, shown in this device's local time.
std::string getLen(int restSeconds, bool second = true);           // 1天1小时1分1秒
std::string getTimeFromInt(int restSeconds, bool isHours = true);  // 01:02:05
std::string getTimeFormat(double moment);                          // 2014.3.5  08:07:09
std::string getTimeFormatShort(double moment);                     // 3.5  08:07
std::string getTimeFormatNoDate(double moment);                    // 08:07:09
std::string getUTCTimeFormatNoDate(double duration);               // 01:05
std::string getTimeFormatOnlyDate(double moment);                  // 2014.3.5
std::string getMonthAndDay(double moment);                         // 3月5日
std::string getWeekFormat(double moment);                          // 3 08:00
std::string getTimeFormatWeek(double moment);                      // 星期三  08:07

// Seconds of the server's clock, moved so that this device's local time shows the server's own.
double trans2ServerTime(double seconds, int serverZone);

}  // namespace game::TimeLength
