#pragma once

#include "game/session/Replies.h"

namespace game {

// The server's answers to what is done with things of the bag, and its word of things that came or went. The models
// follow whether the bag is open or not.
class PropCommand : public ReplyCommand {
public:
    static constexpr std::string_view PROP_COMMAND = "PROP_COMMAND";

    PropCommand();
};

}  // namespace game
