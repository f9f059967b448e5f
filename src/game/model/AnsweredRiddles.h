#pragma once

#include <vector>

namespace game {

// The shrines' riddles that the player had answered when he logged in, on whichever computer.
struct AnsweredRiddles {
    static inline std::vector<int> right, wrong;
};

}  // namespace game
