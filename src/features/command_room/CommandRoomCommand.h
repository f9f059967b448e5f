#pragma once

#include "game/session/Replies.h"

namespace game {

// The server's answers about generals, the formation, and what generals wear, ride, lead and know. The models follow
// whether a screen is open or not.
class CommandRoomCommand : public ReplyCommand {
public:
    static constexpr std::string_view COMMANDROOM_COMMAND = "COMMANDROOM_COMMAND";

    CommandRoomCommand();
    void execute(const Notification& notification) override;
};

const std::vector<ReplyRow>& generalReplies();
const std::vector<ReplyRow>& belongingsReplies();

}  // namespace game
