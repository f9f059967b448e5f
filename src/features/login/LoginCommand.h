#pragma once

#include "game/core/AppFacade.h"

namespace game {

// Logs in over HTTP, then opens the game's connection, or asks for a role where there is none yet.
class LoginCommand : public Command {
public:
    static constexpr std::string_view LOGIN_COMMAND = "LOGIN_COMMAND", LOGIN = "LOGIN", ENTER_GAME = "ENTER_GAME";

    LoginCommand();
};

}  // namespace game
