#pragma once

#include <array>
#include <vector>

namespace game {

// What the screens about generals know together while the player prepares something.
struct CommandRoom {
    // Generals who are picked to be given up for another one's soaring, in the order of picking, and by place (0:
    // free).
    static inline std::vector<int> flyArr;
    static inline std::array<int, 6> flyItemArr{};

    static inline bool isFromGeneral = false;  // the next level battle began with the room's training button

    static void forgetPicks() { flyArr.clear(), flyItemArr = {}; }
};

}  // namespace game
