#pragma once

#include <vector>

#include "game/model/GeneralArrModel.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// What a battle has brought the player. It is his by now: panels only show it.
struct BattleGains {
    int result = 0;                      // 1 won, 2 lost
    int gold = 0;                        // silver
    int exp = 0;                         // of all his generals together
    std::vector<GeneralPtr> levelUpVec;  // who can rise a level by it
};

// Gives the player the silver and the experience that the server's reply names (`result`, `gold`, `genArr`).
BattleGains takeBattleGains(const Value& reply);

// The beaten general whom the reply names (`gtype`, `gid`, `glevel`, `pos`) joins, with his skills. He has no place in
// the formation when none is free: -1.
void joinCaptive(Value reply, const Value& skills);  // a list of `skillid` and `skill_type`

}  // namespace game
