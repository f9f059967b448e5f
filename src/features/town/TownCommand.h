#pragma once

#include "game/session/Replies.h"

namespace game {

// What the server says about the town and its two markets. Goods and money change whatever is open.
class TownCommand : public ReplyCommand {
public:
    static constexpr std::string_view TOWN_COMMAND = "TOWN_COMMAND";
    static constexpr std::string_view TOWN_ADD_OTHERPLAYERS = "TOWN_ADD_OTHERPLAYERS";  // who else is there

    TownCommand();
};

}  // namespace game
