#pragma once

#include <vector>

#include "game/battle/EntityBossNew.h"

namespace game {

class SlotUnits;

// A figure with a place of its own. It strikes whom it is told to: a shooter goes to his row first, and back
// afterwards.
class EntityTurnSoldier : public EntityBossNew {
public:
    struct Model : PlayMainGenVo {
        int pos = 0;
    };
    EntityTurnSoldier(SlotUnits& world, const Model& model);

    const int standPos;
    const double standY;

    bool turnMoveCheck();  // a frame of marching in; whether he moves
    void turnUpdate();
    void turnAttack(int type, std::vector<int> targets, std::vector<int> damage);
    void hitMe(int at, const EntityWeapon& weapon) override;
    void skillFire(int skill) override;

protected:
    void strike() override;

private:
    enum TurnState { TURNSTATE_NONE, TURNSTATE_FORWARD, TURNSTATE_ATTACK, TURNSTATE_BACKWARD };
    void goTo(double y, TurnState state);
    void step();
    void arrive();
    void swing();

    SlotUnits& world_;
    TurnState turnState_ = TURNSTATE_NONE;
    int turnAttType_ = 0;
    std::vector<int> targets_, damage_;  // places; what he has not dealt out yet
    int steps_ = 0;                      // to the row that he goes to
};

}  // namespace game
