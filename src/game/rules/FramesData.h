#pragma once

#include <array>
#include <vector>

namespace game {

struct AttackEntry {
    int frames = 0;      // game frames that it lasts
    int takeEffect = 0;  // the game frame, from 1, on which it lands
    int gunX = 0, gunY = 0;
};

// What battles count by of a figure.
struct FramesData {
    std::array<std::vector<AttackEntry>, 2> attData;  // hand to hand, in the order of a combo; at range
    int hurtFrames = 0;                               // how long a full hit stuns
};

}  // namespace game
