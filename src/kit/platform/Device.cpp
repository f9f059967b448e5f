#include "kit/platform/Device.h"

#include <SDL_platform.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <thread>

extern char** environ;

namespace kit {
namespace {

bool isWebAddress(std::string_view address) {
    const bool plain = std::none_of(address.begin(), address.end(),
                                    [](char c) { return static_cast<unsigned char>(c) <= ' ' || c == '\x7f'; });
    return plain && (address.starts_with("http://") || address.starts_with("https://"));
}

struct Pages {
    std::int64_t reserved = 0, resident = 0, shared = 0;
};

Pages pages() {
    Pages own;
    std::ifstream("/proc/self/statm") >> own.reserved >> own.resident >> own.shared;
    return own;
}

}  // namespace

bool openInBrowser(std::string_view address) {
    if (!isWebAddress(address)) return false;
    std::string program = "xdg-open", argument(address);
    char* arguments[] = {program.data(), argument.data(), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0) return false;
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();  // some desktops keep it until the browser closes
    return true;
}

std::string phoneKind() {
    const std::string_view platform = SDL_GetPlatform();
    return platform == "Android" ? "android" : platform == "iOS" ? "ios" : "";
}

std::int64_t memoryInUse() {
    return pages().resident * sysconf(_SC_PAGESIZE);
}

std::int64_t privateMemory() {
    const Pages own = pages();
    return (own.resident - own.shared) * sysconf(_SC_PAGESIZE);
}

}  // namespace kit
