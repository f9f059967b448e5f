#pragma once

namespace game {

// The battle that the server fights and the client replays: what the commands of several features tell the replay of
// it, and what they ask of it.
struct TurnBattle {
    enum Kind { NONE = 0, TEAM = 1, TOURNAMENT = 3, ARENA = 4, CITY = 5 };

    static inline int turnBasedType = NONE;
    static inline bool getTurnBeginMessage = false;  // a live one has begun
    static inline bool getEndMessage = false;        // how it ended is known, so its replay may end, too
    static inline bool isOffLineReport = false;      // one that was fought earlier is shown
    static inline int isgen = 0;                     // not 0: the beaten general of a team's battle can be caught
};

}  // namespace game
