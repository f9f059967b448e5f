#pragma once

#include <functional>

#include "game/core/AppFacade.h"

namespace game {

// Into the game after a login, back into it after a lost connection, and out of it to the login.
class GameCommand : public Command {
public:
    // Lent by the start-up: runs a call when the files that the game still lacks are there.
    static inline std::function<void(std::function<void()> whenLoaded)> awaitAssets;

    GameCommand();
};

// Out of a battle that is no more, to the map.
void leaveBattle();

// Answers the server's clock.
class GenerallyCommand : public Command {
public:
    static constexpr std::string_view GENERALLY_COMMAND = "GENERALLY_COMMAND";

    GenerallyCommand();
};

}  // namespace game
