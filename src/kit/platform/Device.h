#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kit {

// Hands an address to the player's browser. Only http and https; false when it was refused or no browser could start.
bool openInBrowser(std::string_view address);

std::string phoneKind();  // "android" or "ios"; empty: a desktop

std::int64_t memoryInUse();    // bytes that the program holds
std::int64_t privateMemory();  // those of them that it shares with no other program

}  // namespace kit
