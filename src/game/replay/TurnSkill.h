#pragma once

#include <string_view>

namespace game {

// How a skill hurts in a battle that the server has fought.
struct TurnSkill {
    int type = 0;
    int delay = 300;              // ms, after it went off
    int effect = 0;               // seen on whom it hits; 0: none of its own
    std::string_view sound = {};  // … and heard
};
TurnSkill turnSkill(int type);

}  // namespace game
