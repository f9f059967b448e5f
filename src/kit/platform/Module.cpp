#include "kit/platform/Module.h"

#include <dlfcn.h>
#include <sys/mman.h>
#include <unistd.h>

namespace kit {

void* loadedFunction(const std::string& file, const char* name, std::string& whyNot) {
    void* module = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
    void* function = module ? dlsym(module, name) : nullptr;
    if (!function) whyNot = dlerror();
    return function;
}

std::string fileInMemory(std::string_view bytes) {
    const int file = memfd_create("module", MFD_CLOEXEC);
    const bool isWhole = file >= 0 && write(file, bytes.data(), bytes.size()) == static_cast<ssize_t>(bytes.size());
    return isWhole ? "/proc/self/fd/" + std::to_string(file) : "";
}

}  // namespace kit
