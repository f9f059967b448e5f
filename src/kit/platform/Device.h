#pragma once

#include <cstdint>
#include <string>

namespace kit {

// Hands an address to the player's browser, without waiting for it. Only http and https; false when it was refused.
bool openInBrowser(const std::string& address);

std::string phoneKind();  // "android" or "ios"; empty: a desktop

struct MemoryUse {
    std::int64_t all, own;  // bytes that the program holds, and those of them that it shares with no other
};
MemoryUse memoryUse();

}  // namespace kit
