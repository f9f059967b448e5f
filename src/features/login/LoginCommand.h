#pragma once

#include "game/core/AppFacade.h"

namespace game {

// Logs in over HTTP, then opens the game's connection, or asks for a role where there is none yet.
class LoginCommand : public Command {
public:
    static constexpr std::string_view LOGIN_COMMAND = "LOGIN_COMMAND", LOGIN = "LOGIN", ENTER_GAME = "ENTER_GAME";
    LoginCommand();
};

// Asks the server for the role.
class CreateRoleCommand : public Command {
public:
    static constexpr std::string_view CREATEROLE_COMMAND = "CREATEROLE_COMMAND", CREATE = "CREATE";
    CreateRoleCommand();
};

// Asks for an account, and logs in with it.
class RegisterCommand : public Command {
public:
    static constexpr std::string_view REGISTER_COMMAND = "REGISTER_COMMAND", REGISTER = "register";
    RegisterCommand();
};

void logIn(const std::string& username, const std::string& password, bool remember);

}  // namespace game
