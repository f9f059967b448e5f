#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Value.h"

namespace kit::amf3 {

// Stored state and animation files are AMF 3. An object of a named class keeps that name in the field TYPE, a
// dictionary has DICTIONARY there; byte arrays and dates become texts and numbers.
constexpr std::string_view TYPE = "$type";
constexpr std::string_view DICTIONARY = "$dictionary";

std::optional<Value> read(std::string_view& bytes);  // the next value, which leaves the front of the bytes
std::string write(const Value& value);

Value typed(std::string_view type, Value object);

}  // namespace kit::amf3
