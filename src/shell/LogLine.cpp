#include "shell/LogLine.h"

#include <cctype>
#include <cstdio>
#include <ctime>

#include "kit/base/Scheduler.h"
#include "kit/base/Substitute.h"

namespace shell {

std::string logLine(std::string_view tag, std::string_view klass, std::string_view message) {
    const kit::Clock& clock = kit::Scheduler::current().clock();
    const std::int64_t now = clock.wall();
    const std::time_t seconds = now / 1000 + clock.zoneMinutes(now) * 60;
    std::tm date{};
    gmtime_r(&seconds, &date);
    char when[32];
    const std::size_t length = std::strftime(when, sizeof when, "%Y/%m/%d %H:%M:%S", &date);
    std::snprintf(when + length, sizeof when - length, ".%03d", static_cast<int>(now % 1000));
    return kit::substitute("{0} [{1}] [{2}] -> ", when, tag, klass.empty() ? "null" : klass).append(message);
}

std::string UrlEncode(std::string_view text) {
    static constexpr char HEX[] = "0123456789ABCDEF";
    static constexpr std::string_view PLAIN = "@*_+-./";
    std::string encoded;
    for (const char character : text) {
        const auto byte = static_cast<unsigned char>(character);
        if (std::isalnum(byte) || PLAIN.find(character) != std::string_view::npos)
            encoded += character;
        else
            encoded.append({'%', HEX[byte >> 4], HEX[byte & 15]});
    }
    return encoded;
}

}  // namespace shell
