#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Value.h"

namespace kit::messagepack {

// MessagePack as first published: texts and bytes are both "raw".
std::optional<Value> read(std::string_view& bytes);  // the next value, which leaves the front of the bytes
std::string write(const Value& value);

}  // namespace kit::messagepack
