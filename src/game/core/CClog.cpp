#include "game/core/CClog.h"

#include <ctime>
#include <iostream>

#include "game/core/Global.h"
#include "kit/base/Clock.h"
#include "kit/base/Pattern.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

std::string padded(int number, std::size_t digits) {
    std::string text = std::to_string(number);
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

std::string lineOf(std::string_view tag, std::string_view klass, std::string_view message) {
    const std::int64_t now = kit::Scheduler::current().clock().wall();
    const int zone = kit::Scheduler::current().clock().zoneMinutes(now);
    const std::time_t seconds = now / 1000 + zone * 60;
    std::tm date{};
    gmtime_r(&seconds, &date);
    return StringUtil::substitute("{0}/{1}/{2} {3}:{4}:{5}.{6} [{7}] [{8}] -> ", date.tm_year + 1900,
                                  padded(date.tm_mon + 1, 2), padded(date.tm_mday, 2), padded(date.tm_hour, 2),
                                  padded(date.tm_min, 2), padded(date.tm_sec, 2),
                                  padded(static_cast<int>(now % 1000), 3), tag, klass.empty() ? "null" : klass)
        .append(message);
}

std::string uploadLineOf(const std::string& line) {
    const std::int64_t played = kit::Scheduler::current().clock().ticks() - Global::LOG_START_TIME;
    std::string full = "[" + Global::DEVICE_ID + "] " + line;
    if (Global::GAME_STATUS == GameStatus::GAME && Log::userName) full += "[" + Log::userName() + "] ";
    return full + " runTime:" + std::to_string(Global::LOG_TOTAL_RUN_TIME + played / 1000) + "\n";
}

}  // namespace

std::string Log::masked(std::string_view text) {
    static const kit::Pattern SECRET = *kit::Pattern::read("(?<=password=|token=)[^&\\]\\s]*");
    return SECRET.replaceAll(text, "***");
}

void Log::write(std::string_view tag, std::string_view klass, std::string_view message) {
    std::string line = lineOf(tag, klass, masked(message));
    if (tag == LogTag::SERVER) {
        line = uploadLineOf(line);
        if (!Global::DEBUG && upload) upload(line);
    }
    if (Global::WATCH_TAG == "ALL" || Global::WATCH_TAG == tag || tag == LogTag::ERROR)
        std::clog << line << (line.ends_with('\n') ? "" : "\n");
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

}  // namespace game
