#pragma once

#include "game/battle/GameUnits.h"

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

protected:
    void updateWeapon();
    virtual void arrive(const EntityWeapon& shot, EntitySoldier& aim) = 0;
};

}  // namespace game
