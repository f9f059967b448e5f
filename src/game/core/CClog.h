#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/core/StringUtil.h"
#include "shell/LogLine.h"

namespace game {

struct LogTag {
    static constexpr std::string_view INFO = "info", DEBUG = "debug", WARNING = "warning", ERROR = "error",
                                      FATAL = "fatal", SERVER = "sendtoserver";  // uploaded as well
};

namespace Log {

void write(std::string_view tag, std::string_view klass, std::string_view message);

// The parts of the game that stand above the log lend it what an uploaded line needs.
inline std::function<void(const std::string& line)> upload;
inline std::function<std::string()> userName;

std::string masked(std::string_view text);  // without the values of passwords and tokens

}  // namespace Log

// One line: when, tag, class, and the message with its arguments in the places {0}, {1} …
template <class... Arguments>
void CClog(std::string_view tag, std::string_view klass, std::string_view message, const Arguments&... arguments) {
    Log::write(tag, klass, StringUtil::substitute(message, arguments...));
}

using shell::UrlEncode;

}  // namespace game
