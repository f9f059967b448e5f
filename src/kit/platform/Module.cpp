#include "kit/platform/Module.h"

#include <dlfcn.h>
#include <sys/mman.h>
#include <unistd.h>

namespace kit {

std::optional<Module> Module::fromFile(const std::string& path, std::string& whyNot) {
    void* handle = dlopen(path.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (handle) return Module(handle);
    whyNot = dlerror();
    return std::nullopt;
}

std::optional<Module> Module::fromBytes(std::string_view bytes, std::string& whyNot) {
    const int file = memfd_create("module", MFD_CLOEXEC);
    const bool written = file >= 0 && write(file, bytes.data(), bytes.size()) == static_cast<ssize_t>(bytes.size());
    std::optional<Module> module;
    if (written)
        module = fromFile("/proc/self/fd/" + std::to_string(file), whyNot);
    else
        whyNot = "no memory for the module";
    if (file >= 0) close(file);
    return module;
}

void* Module::symbol(const char* name) const {
    return dlsym(handle_, name);
}

}  // namespace kit
