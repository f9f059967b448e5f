#pragma once

#include "game/core/AppFacade.h"

namespace game {

// Hears what other screens do with a general's things, whether the command room is open or not.
class CommandRoomMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "COMMANDROOM_MEDIATOR";
    // A worn piece is taken off for another one. Body: gid, and equipid of the new one.
    static constexpr std::string_view CHANGEEQUIPTAKEOFF = "CHANGEEQUIPTAKEOFF";

    CommandRoomMediator();
};

}  // namespace game
