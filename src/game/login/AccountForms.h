#pragma once

#include "game/login/LoginLayer.h"

namespace kit {
class Button;
class Check;
class Label;
class TextInput;
}  // namespace kit

namespace game {

// A name, a password and a server to fill in.
class AccountForm : public LoginScreen {
public:
    std::shared_ptr<kit::TextInput> usernameInput, passwordInput;
    std::shared_ptr<kit::Label> serverInput;

protected:
    AccountForm();

    struct Parts {
        std::string_view title;
        int serverListOpener;  // as the server list knows this form
        bool hidesPassword;
        float passwordWidth;
        std::function<void()> begin;
    };
    std::shared_ptr<kit::Sprite> build(const Parts& parts);
    std::shared_ptr<kit::Button> sideButton(kit::Sprite& box, int row, std::string_view text, const char* skin,
                                            std::function<void()> tapped);
};

// Log in with an account. It comes up when a login has failed.
class LoginDialog : public AccountForm {
protected:
    void construct() override;

private:
    void begin();
    std::shared_ptr<kit::Check> checkBtn_;
};

// An account of one's own, with a name and a password proposed.
class Register : public AccountForm {
public:
    void shown(const Value& data) override;
    void setServer(const Value& server);

protected:
    void construct() override;

private:
    void propose();
    void begin();

    std::string ip_, serverId_;
    std::shared_ptr<kit::Button> resetName_, resetPassword_;
};

class RegisterCommand : public Command {
public:
    static constexpr std::string_view REGISTER_COMMAND = "REGISTER_COMMAND", REGISTER = "register";
    RegisterCommand();
};

}  // namespace game
