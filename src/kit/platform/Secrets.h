#pragma once

#include <functional>
#include <memory>
#include <string>

#include "kit/base/Scope.h"

namespace kit {

// The desktop's protected store for passwords and tokens. It may ask the player to open his keyring, so it is spoken to
// beside the game's thread. Without one they live as long as the program and are never written anywhere.
class Secrets {
public:
    enum class Store {
        Lasting,
        Locked,     // the player did not open it: what it holds is neither known nor replaced
        Forgetful,  // there is none, or it refused to keep something
    };

    virtual ~Secrets() = default;

    // Tells what the store is like, once all that was asked of it so far is done.
    virtual void settle(Life owner, std::function<void(Store)> done) = 0;
    virtual void open() = 0;  // asks the player again when it is locked

    virtual std::string find(const std::string& name) = 0;  // empty when there is none, or before the store is open
    virtual void keep(const std::string& name, const std::string& secret) = 0;
    virtual void forget(const std::string& name) = 0;

    static std::unique_ptr<Secrets> ofDesktop(const std::string& application);
    static std::unique_ptr<Secrets> inMemory();
};

}  // namespace kit
