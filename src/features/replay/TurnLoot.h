#pragma once

#include <vector>

#include "game/battle_scene/Battleground.h"

namespace game {

// What lies round the middle of the view when a team has won: it springs up, beats like a heart, and is only looked at.
class TurnLoot {
public:
    TurnLoot(int level, double chance);  // that decides what may lie there; from 0 to below 1

    void show(Battleground& ground, double frames, bool hasNames);  // since the last call

    const std::vector<int>& types() const { return types_; }  // as items are dropped; 0: none of a kind

private:
    std::vector<int> types_;
    double age_ = 0;
};

}  // namespace game
