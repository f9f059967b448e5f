#pragma once

#include "game/session/Replies.h"

namespace game {

extern const std::vector<ReplyRow> GENERAL_REPLIES, BELONGINGS_REPLIES;

// The server's answers about generals, the formation, and what generals wear, ride, lead and know. The models follow
// whether a screen is open or not.
class CommandRoomCommand : public ReplyCommand {
public:
    static constexpr std::string_view COMMANDROOM_COMMAND = "COMMANDROOM_COMMAND";

    CommandRoomCommand() {
        for (const auto* replies : {&GENERAL_REPLIES, &BELONGINGS_REPLIES}) hear(*replies, "CommandRoomCommand");
    }
};

}  // namespace game
