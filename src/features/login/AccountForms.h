#pragma once

#include "features/login/LoginLayer.h"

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
        int serverListOpener;  // one of ServerList's
        bool hidesPassword;
        float passwordWidth;
        std::function<void()> begin;
    };
    std::shared_ptr<kit::Sprite> build(const Parts& parts);
    std::shared_ptr<kit::Button> sideButton(kit::Sprite& box, int row, std::string_view text, const char* skin,
                                            std::function<void()> tapped);

private:
    void addInputs(kit::Sprite& box, const Parts& parts);
    void addServerField(kit::Sprite& box, int opener);
};

// Log in with an account. It comes up when a login has failed.
class LoginDialog : public AccountForm {
public:
    static constexpr std::string_view LOGIN_UPDATE = "LOGIN_UPDATE";      // body: userName, password
    static constexpr std::string_view SERVER_UPDATE = "SERVER_UPDATE";    // body: the chosen server's name
    static constexpr std::string_view ACCOUNT_UPDATE = "ACCOUNT_UPDATE";  // body: a SavedAccount

protected:
    void construct() override;

private:
    void fill(const std::string& user, const std::string& password);
    void hearOthers();
    void begin();
    std::shared_ptr<kit::Check> checkBtn_;
};

// An account of one's own, with a name and a password proposed.
class Register : public AccountForm {
public:
    static constexpr std::string_view REGISTSERVER_UPDATE = "REGISTSERVER_UPDATE";  // body: server, ip, serverid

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
