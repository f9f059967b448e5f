#pragma once

#include <string>
#include <string_view>

namespace game {

// Who receives the player in a building, and what he says. The buildings are named by their dialogs.
struct Greeting {
    int npc = 6;
    std::string html;
};

Greeting greetingOf(std::string_view dialog);
Greeting noMoneyTalkOf(std::string_view dialog);  // to a player who lacks ingots and the item that would do instead

}  // namespace game
