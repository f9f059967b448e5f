#include "kit/platform/Device.h"

#include <SDL_misc.h>
#include <SDL_platform.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>

namespace kit {

bool openInBrowser(const std::string& address) {
    const bool isPlain = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == '\x7f'; });
    const bool isWeb = address.starts_with("http://") || address.starts_with("https://");
    return isPlain && isWeb && SDL_OpenURL(address.c_str()) == 0;
}

std::string phoneKind() {
    const std::string_view platform = SDL_GetPlatform();
    return platform == "Android" ? "android" : platform == "iOS" ? "ios" : "";
}

MemoryUse memoryUse() {
    std::int64_t reserved = 0, resident = 0, shared = 0;
    std::ifstream("/proc/self/statm") >> reserved >> resident >> shared;
    const std::int64_t page = sysconf(_SC_PAGESIZE);
    return {resident * page, (resident - shared) * page};
}

}  // namespace kit
