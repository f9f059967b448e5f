#pragma once

#include <string>

#include "kit/base/Value.h"

namespace game {

// Somebody's face as sheets name it, of the atlas HEAD; empty when he has none.
inline std::string portrait(int head) {
    return head > 0 ? "HEAD:100_" + std::to_string(head) : "";
}

// How rare somebody is, as rows of {star}: up to five plain ones, then as many golden ones.
constexpr int PLAIN_STARS = 5;
inline kit::Value stars(int rating, std::string_view plain, std::string_view golden) {
    const bool isGolden = rating > PLAIN_STARS;
    const int count = isGolden ? rating - PLAIN_STARS : rating;
    return kit::Value::List(static_cast<std::size_t>(count), {{"star", isGolden ? golden : plain}});
}

}  // namespace game
