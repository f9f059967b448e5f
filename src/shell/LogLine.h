#pragma once

#include <string>
#include <string_view>

namespace shell {

// One line of a log: when by the local clock, two words on who speaks, and the message.
std::string logLine(std::string_view tag, std::string_view klass, std::string_view message);

std::string UrlEncode(std::string_view text);

}  // namespace shell
