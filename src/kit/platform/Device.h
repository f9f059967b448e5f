#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kit {

// Hands an address to the player's browser, without waiting for it. Only http and https; false when it was refused or
// the desktop can't open any.
bool openInBrowser(std::string_view address);

std::string phoneKind();  // "android" or "ios"; empty: a desktop

std::int64_t memoryInUse();    // bytes that the program holds
std::int64_t privateMemory();  // those of them that it shares with no other program

}  // namespace kit
