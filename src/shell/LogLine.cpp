#include "shell/LogLine.h"

#include <algorithm>
#include <cctype>
#include <ctime>

#include "kit/base/Scheduler.h"
#include "kit/base/Substitute.h"

namespace shell {
namespace {

std::string padded(int number, std::size_t digits) {
    std::string text = std::to_string(number);
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

}  // namespace

std::string logLine(std::string_view tag, std::string_view klass, std::string_view message) {
    const kit::Clock& clock = kit::Scheduler::current().clock();
    const std::int64_t now = clock.wall();
    const std::time_t seconds = now / 1000 + clock.zoneMinutes(now) * 60;
    std::tm date{};
    gmtime_r(&seconds, &date);
    return kit::substitute("{0}/{1}/{2} {3}:{4}:{5}.{6} [{7}] [{8}] -> ", date.tm_year + 1900,
                           padded(date.tm_mon + 1, 2), padded(date.tm_mday, 2), padded(date.tm_hour, 2),
                           padded(date.tm_min, 2), padded(date.tm_sec, 2), padded(static_cast<int>(now % 1000), 3), tag,
                           klass.empty() ? "null" : klass)
        .append(message);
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
