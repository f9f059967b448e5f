#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Value.h"

namespace kit::json {

enum class Comments : std::uint8_t { Forbidden, Allowed };

std::optional<Value> read(std::string_view text,
                          Comments comments = Comments::Forbidden);  // strict; empty when it is no JSON
std::string write(const Value& value);                               // what is no UTF-8 is replaced

}  // namespace kit::json
