#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the boxes after a battle held, and whether a beaten general has joined. It is the player's at once, whatever
// stands on the screen by then.
class ZovadizizResultCommand : public Command {
public:
    static constexpr std::string_view ZOVADIZIZRESULT_COMMAND = "ZOVADIZIZRESULT_COMMAND";

    ZovadizizResultCommand();
};

}  // namespace game
