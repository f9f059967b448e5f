#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

// Battles that the server has fought, in one form, whether it tells of them while they are shown or afterwards. Side 0
// is the attacker, who stands left, side 1 the defender.

// A general and his soldiers.
struct TurnUnit {
    int pos = 0;  // in the formation
    std::string name;
    int type = 0;
    int armtype = 0, armnum = 0;  // soldiers, and their number; the general counts as thirteen of them
    int life = 0;                 // of all together
    int horsetype = 0;
    bool isarm = false;  // no general: `type` is a soldier's
};

struct TurnSide {
    std::string name;
    int pic = 0, level = 0;
    std::vector<TurnUnit> units;  // in the order of their positions
};

// What one position does to others. The server goes on from the lives that it names; damage that was not shown comes
// with the next blow.
struct TurnAction {
    int attType = 0;  // a skill, or a pet's; 0: each strikes in his own way
    int attSide = 0, attPos = 0;
    int attHp = 0, defHp = 0;         // of the acting and of the first struck position, before it
    std::vector<int> defPos, damage;  // one for each hit; at least one
};

struct TurnFight {
    std::array<TurnSide, 2> sides;
    std::vector<TurnAction> actions;
};

struct TurnGoods {
    int ptype = 0, pnum = 0;  // 0: silver
};

struct TurnReport {
    enum Kind { NONE, TEAM = 1, TOURNAMENT = 3, ARENA = 4, GOVERNOR = 5 };
    enum Result { UNKNOWN, ATTACKER_WON, ATTACKER_LOST };

    int kind = NONE;
    int stage = 0;          // of a team's battle
    bool isOnLine = false;  // it is being fought: more fights, their actions and the result are still to come
    int result = UNKNOWN;
    std::vector<TurnFight> fights;  // at least one; the next one brings whoever takes the place of the beaten
    std::vector<TurnGoods> lost;    // by the defender
    std::vector<int> gained;        // silver of the defender

    const TurnSide& attacker() const { return fights.front().sides[0]; }
    const TurnSide& defender() const { return fights.front().sides[1]; }
};

// What the server tells of a battle that begins, and of one of its rounds. No fight when a side has nobody.
std::optional<TurnReport> turnBegin(const kit::Value& begin);
std::vector<TurnAction> turnRound(const kit::Value& round);

// A battle that is over. None when nobody fought in it.
std::optional<TurnReport> turnReport(const kit::Value& report);

}  // namespace game
