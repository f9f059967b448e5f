#pragma once

#include <functional>

#include "game/core/AppFacade.h"

namespace game {

// Into the game after a login, back into it after a lost connection, and out of it to the login.
class GameCommand : public Command {
public:
    static constexpr std::string_view GAME_COMMAND = "GAME_COMMAND", GAME_START = "GAME_START",
                                      GAME_RCONNECT = "GAME_RCONNECT", RESET_GAME = "RESET_GAME";
    // The login layer is to come back, and to say so when it stands; and everybody is to forget the player.
    static constexpr std::string_view SHOW_LOGIN_LAYER = "SHOW_LOGIN_LAYER", FORGET_PLAYER = "FORGET_PLAYER";

    // Lent by the start-up: runs a call when the files that the game still lacks are there.
    static inline std::function<void(std::function<void()> whenLoaded)> awaitAssets;

    GameCommand();
};

// Answers the server's clock.
class GenerallyCommand : public Command {
public:
    static constexpr std::string_view GENERALLY_COMMAND = "GENERALLY_COMMAND";

    GenerallyCommand();
};

}  // namespace game
