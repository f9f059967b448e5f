#pragma once

#include <string_view>

namespace game {

// The battle that the server fights and the client replays: what other features tell the replay of it, and what they
// ask. The server's own messages begin it and lead to its scene, its result, and back to where it began.
struct TurnBattle {
    // The player has left another battle, and may hear who attacked him meanwhile.
    static constexpr std::string_view CHECKREPORT = "TURNBASEDSCREEN_CHECKREPORT";
    // The server has told how the live one of a `kind` ended, so its replay may end, too. `result`: 1 the attacker has
    // won, 2 he has lost.
    static constexpr std::string_view ENDED = "TURN_BATTLE_ENDED";
    // The next round of the tournament has begun, and the player is in it: his last fight there is over at once.
    static constexpr std::string_view COMPETE_START = "TURN_BATTLE_COMPETE_START";
};

}  // namespace game
