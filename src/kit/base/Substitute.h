#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Value.h"

namespace kit {

std::string filled(std::string text, const std::vector<Value>& arguments);

template <class Argument>
Value argumentValue(const Argument& argument) {
    if constexpr (std::integral<Argument>)
        return static_cast<std::int64_t>(argument);
    else
        return argument;
}

// Puts the arguments, texts or numbers, in the places {0}, {1} … of a text. A place without an argument stays.
template <class... Arguments>
std::string substitute(std::string_view text, const Arguments&... arguments) {
    return filled(std::string(text), {argumentValue(arguments)...});
}

}  // namespace kit
