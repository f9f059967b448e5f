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

// A beaten general joins, with his skills. Nothing happens when there is no such general.
struct Captive {
    int gtype = 0, gid = 0, level = 1;
    int pos = -1;  // his place in the formation; -1: none is free
};
void joinCaptive(const Captive& captive, const Value& skills);  // a list of `skillid` and `skill_type`

}  // namespace game
