#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Value.h"

namespace kit::json {

std::optional<Value> read(std::string_view text);  // strict; empty when it is no JSON
// A file that came with the program, with comments. An error names its line, and what was expected there.
Value readOwn(std::string_view name, std::string_view text);
std::string write(const Value& value);  // what is no UTF-8 is replaced

}  // namespace kit::json
