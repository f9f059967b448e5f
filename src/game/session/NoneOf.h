#pragma once

#include <string>
#include <string_view>

#include "game/net/Comm.h"
#include "game/rules/Language.h"

namespace game {

// What stands in place of rows when there are none. Nothing, as long as the server may still tell some.
template <class Rows>
std::string noneOf(const Rows& rows, int message, std::string_view text) {
    return rows.empty() && !server().awaits(message) ? Language::msg(text) : std::string();
}

}  // namespace game
