#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the player owns, as the server tells it at the start of the game, and again later.
class InitialCommand : public Command {
public:
    static constexpr std::string_view INTIAL_COMM = "INTIAL_COMM";

    InitialCommand();
};

// Asks for all of it, and begins the game when it is there.
void loadPlayer();
// After a lost connection: what was bought in an answer that never came is his, what was sold is not.
void renewPlayer();
void renewGenerals();  // once the battle is over in which they could not be

// All that stands on the screen, as the models have it now.
void redrawScreens();

}  // namespace game
