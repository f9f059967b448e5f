#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the server tells of turn battles: how they begin, go on and end, and reports of those that are over. The player
// has won and lost it all by then, whatever is on the screen.
class TurnBasedScreenCommand : public Command {
public:
    static constexpr std::string_view TURNBASEDSCREEN_COMMAND = "TURNBASEDSCREEN_COMMAND";

    TurnBasedScreenCommand();
};

}  // namespace game
