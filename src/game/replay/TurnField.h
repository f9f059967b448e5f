#pragma once

#include <string_view>

#include "game/battle/GameUnits.h"
#include "game/replay/TurnReport.h"

namespace game {

// What all battles that the server has fought are shown on: a view that stands still in the middle of the map, and
// shots that fly to those for whom they are meant.
class TurnField {
public:
    explicit TurnField(ZovadIzizData setup);
    virtual ~TurnField() = default;
    TurnField(const TurnField&) = delete;
    TurnField& operator=(const TurnField&) = delete;

    BattleField field;  // its view, its draws, and how long figures need for their blows
    GameUnits units;
    int& count(int side) { return side == 0 ? units.armys : units.enemys; }
    void turnAttack(TurnAction action) { turnCacheData_ = std::move(action); }

protected:
    void updateWeapon();
    virtual void arrive(const EntityWeapon& shot, EntitySoldier& aim) = 0;

    std::optional<TurnAction> turnCacheData_;  // that waits for its time
};

// How a skill hurts in a battle that the server has fought.
struct TurnSkill {
    int type = 0;
    int delay = 300;              // ms, after it went off
    int effect = 0;               // seen on whom it hits; 0: none of its own
    std::string_view sound = {};  // … and heard
};
TurnSkill turnSkill(int type);

}  // namespace game
