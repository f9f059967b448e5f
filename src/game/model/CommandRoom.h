#pragma once

#include <array>

namespace game {

// What the screens about generals know together while the player prepares something.
struct CommandRoom {
    static inline std::array<int, 6> flyItemArr{};  // who is given up for another one's soaring, by place; 0: free
    static inline int oldflyLv = 0;                 // the soaring level of who soars, before he does

    static inline bool isFromGeneral = false;  // the next level battle began with the room's training button

    static void forgetPicks() { flyItemArr = {}; }
};

}  // namespace game
