#pragma once

#include <string_view>
#include <vector>

namespace kit {

// A file that was compiled into the program, by its path below the folder it came from ("rules/Rule_prop.tsv").
// A name that no file has gives an empty text.
std::string_view resource(std::string_view name);

std::vector<std::string_view> resourceNames(std::string_view prefix);

}  // namespace kit
