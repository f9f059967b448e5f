#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kit {

// Whole zlib streams. Unpacking stops at `largest` bytes, so that a small file can't fill the memory.
std::optional<std::string> unpacked(std::string_view stream, std::size_t largest = 256 << 20);
std::string packed(std::string_view bytes);

}  // namespace kit
