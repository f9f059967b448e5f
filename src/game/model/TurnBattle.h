#pragma once

#include <string_view>

#include "game/model/BattleGains.h"

namespace game {

// The battle that the server fights and the client replays: what the commands of several features tell the replay of
// it, and what they ask of it. The server's own messages begin it and lead to its scene; when its end is known, the
// panel of its kind is opened by name: "TurnZovadIzizResult" of a team (TeamSession::teamFinalResult),
// "AthleticsResultPanel" of the arena (`arena`). When the player has closed it, it sends LEAVE.
struct TurnBattle {
    enum Kind { NONE = 0, TEAM = 1, TOURNAMENT = 3, ARENA = 4, CITY = 5 };

    static constexpr std::string_view LEAVE = "TURN_BATTLE_LEAVE";  // back to where the battle began
    // The player has left another battle, and may hear who attacked him meanwhile.
    static constexpr std::string_view CHECKREPORT = "TURNBASEDSCREEN_CHECKREPORT";
    // The server has told how the live one of a `kind` ended, so its replay may end, too. `result`: 1 the attacker has
    // won, 2 he has lost.
    static constexpr std::string_view ENDED = "TURN_BATTLE_ENDED";

    static inline int turnBasedType = NONE;
    static inline bool getTurnBeginMessage = false;  // a live one has begun
    static inline bool isOffLineReport = false;      // one that was fought earlier is shown
    static inline bool warOrWarED = false;           // the player attacks, and stands left
    static inline int itemType = 0;                  // the picture of what the beaten leave
    static inline bool competeStart = false;         // the player's next round of the tournament has begun
    static inline int isgen = 0;                     // not 0: the beaten general of a team's battle can be caught

    struct Goods {
        int ptype = 0, pnum = 0;  // 0: silver
    };
    // What a fight in the arena brought the player; `gold` is the score that he won, or the silver that he lost.
    struct Arena {
        BattleGains gains;
        std::vector<Goods> itemArr;
    };
    static inline Arena arena;
};

}  // namespace game
