#pragma once

#include <array>
#include <map>
#include <vector>

#include "game/battle/EntityBossNew.h"
#include "game/replay/TurnField.h"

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

// Another way to show a battle that the server has fought: everybody stands on a place with a number, and each action
// is played by who stands there. No screen uses it yet.
class SlotUnits : public TurnField {
public:
    using TurnField::TurnField;

    void createTurnEnemy(const EntityTurnSoldier::Model& model);
    void removeTurnDieSoldier(int side);  // at once; 2: both

    bool turnMoveCheck();  // a frame of marching in; whether somebody still moves
    bool turnUpdate();     // a frame of the battle; whether an action waits for its time

    // For the figures.
    EntityTurnSoldier* turnGetSoldierByPos(int side, int place);  // null: nobody
    bool turnCheckGapInFront(const EntityTurnSoldier& unit) const;
    void turnReleaseAtt(int type, EntityTurnSoldier& unit, const std::vector<int>& places,
                        const std::vector<int>& damage);

private:
    struct Busy {
        int busy = 0;      // frames
        bool def = false;  // he was struck, which keeps nobody from acting
        bool isActing() const { return busy > 0 && !def; }
    };
    struct Share {
        Handle unit;
        int damage;
    };
    using Shares = std::vector<Share>;

    void turnAttackByCacheData();
    void turnSetBusy(int type, const TurnAction& action);
    void createTurnBomb(EntityTurnSoldier& unit, const Share& share, double up = 0);
    void createTurnSword(const EntityTurnSoldier& unit, int type, const Shares& shares);
    void turnAddBlood(const Shares& shares);
    void hit(const EntityWeapon& weapon, const Share& share);
    void arrive(const EntityWeapon& shot, EntitySoldier& aim) override;
    void leave(EntitySoldier& unit);

    std::array<std::map<int, Busy>, 2> turnBusyDict_;
    int turnLastUpdateTime_ = 0;  // frames until the next action may begin; they pass only while one waits
};

}  // namespace game
