#pragma once

#include <memory>
#include <string>

namespace kit {

// The desktop's protected store for passwords and tokens. Without one they live as long as the program and are never
// written anywhere.
class Secrets {
public:
    virtual ~Secrets() = default;
    virtual std::string find(const std::string& name) = 0;  // empty when there is none
    virtual void keep(const std::string& name, const std::string& secret) = 0;
    virtual void forget(const std::string& name) = 0;

    static std::unique_ptr<Secrets> ofDesktop(const std::string& application);  // in memory when there is no service
    static std::unique_ptr<Secrets> inMemory();
};

}  // namespace kit
