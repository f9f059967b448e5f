#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kit {

// Program code that is loaded at run time and stays until the end.
class Module {
public:
    static std::optional<Module> fromFile(const std::string& path, std::string& whyNot);
    // Runs exactly these bytes: what was checked can't be exchanged on the disk meanwhile.
    static std::optional<Module> fromBytes(std::string_view bytes, std::string& whyNot);

    template <class Function>
    Function* function(const char* name) const {
        return reinterpret_cast<Function*>(symbol(name));
    }

private:
    explicit Module(void* handle) : handle_(handle) {}
    void* symbol(const char* name) const;

    void* handle_;
};

}  // namespace kit
