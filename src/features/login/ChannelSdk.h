#pragma once

#include <functional>
#include <string>

#include "kit/base/Scope.h"

namespace game {

// The account service of the channel through which the game was installed. It says who plays.
class ChannelSdk {
public:
    struct Identity {
        std::string mid, username, nickname, token;
        void members(auto& visit) {
            visit("mid", mid), visit("username", username), visit("nickname", nickname), visit("token", token);
        }
    };
    using Answer = std::function<void(const std::string& code, const std::string& level)>;
    static constexpr const char* LOGGED_IN = "QuorinLogin";  // the code; the level is the identity as JSON

    virtual ~ChannelSdk() = default;
    virtual void initialise() = 0;
    virtual void login() = 0;  // answers later
    virtual void pauseFloatingIcon(bool paused) = 0;
    virtual bool isGuest() const { return false; }  // has no name and password that he could type

    Answer onStatus;

    static ChannelSdk& instance();
};

// Without a channel everybody is a guest, the same one at every start. The desktop's keyring knows him.
class GuestChannel : public ChannelSdk {
public:
    void initialise() override {}
    void login() override;
    void pauseFloatingIcon(bool) override {}
    bool isGuest() const override { return true; }

private:
    void invite();
    void answer();

    bool wasLocked_ = false;
    kit::Scope scope_;
};

}  // namespace game
