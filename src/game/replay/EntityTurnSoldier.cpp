#include "game/replay/EntityTurnSoldier.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/battle/Halvex.h"
#include "game/replay/SlotUnits.h"

namespace game {

EntityTurnSoldier::EntityTurnSoldier(SlotUnits& world, const Model& model)
    : EntityBossNew(world.units, model), standPos(model.pos), standY(model.y), world_(world) {
    direction = side;
    invincible = false;
    ATT_DIST = archerDist = isGen == BattleGlobal::BOSS ? 370 : 250;
}

bool EntityTurnSoldier::turnMoveCheck() {
    if (units_.lanes.checkFight(*this) || !world_.turnCheckGapInFront(*this)) return stand(), false;
    walk();
    posX += _vx;
    return true;
}

void EntityTurnSoldier::turnUpdate() {
    if (!stepStatus()) return;
    if (bComboShoot) return updateShoot();
    switch (turnState_) {
        case TURNSTATE_NONE:
            return stand();
        case TURNSTATE_ATTACK:
            return swing();
        default:
            return step();
    }
}

// ---- a command

// With a skill he strikes as soon as it goes off.
void EntityTurnSoldier::turnAttack(int type, std::vector<int> targets, std::vector<int> damage) {
    turnAttType_ = type;
    targets_ = std::move(targets);
    damage_ = std::move(damage);
    if (type >= BattleGlobal::SKILL_ATTACK_5) return units_.createFirstEffect(type, *this);
    const EntityTurnSoldier* target = world_.turnGetSoldierByPos(1 - side, targets_.front());
    goTo(isDirect() || !target ? posY : target->posY, TURNSTATE_FORWARD);
}

void EntityTurnSoldier::skillFire(int skill) {
    skillType = skill;
    turnState_ = TURNSTATE_ATTACK;
}

void EntityTurnSoldier::goTo(double y, TurnState state) {
    constexpr double RUNSPEED_FORWARD = 10;
    const double way = y - posY;
    turnState_ = state;
    steps_ = way == 0 ? 0 : std::max(static_cast<int>(std::abs(way) / RUNSPEED_FORWARD), 1);
    if (steps_ == 0) return arrive();
    _vy = way / steps_;
}

void EntityTurnSoldier::step() {
    walk();
    posY += _vy;
    if (--steps_ > 0) return;
    units_.lanes.remove(*this);  // … and into the one where he is now
    units_.lanes.add(*this);
    arrive();
}

void EntityTurnSoldier::arrive() {
    turnState_ = turnState_ == TURNSTATE_FORWARD ? TURNSTATE_ATTACK : TURNSTATE_NONE;
}

void EntityTurnSoldier::swing() {
    attCancel();
    if (damage_.empty()) return goTo(standY, TURNSTATE_BACKWARD);
    startBlow(BattleGlobal::VIEW_STATUS_ATT1, true);
}

// Blow by blow; a skill strikes all at once.
void EntityTurnSoldier::strike() {
    if (bComboShoot) {
        createComShoot(units_, *this);
        --shootNum;
    } else if (turnAttType_ > BattleGlobal::SKILL_ATTACK_5) {
        world_.turnReleaseAtt(turnAttType_, *this, targets_, std::exchange(damage_, {}));
    } else if (!damage_.empty()) {
        world_.turnReleaseAtt(turnAttType_, *this, {targets_.front()}, {damage_.front()});
        damage_.erase(damage_.begin());
    }
}

void EntityTurnSoldier::hitMe(int at, const EntityWeapon& weapon) {
    showHit(weapon);
    HP = std::max(HP - at, 0);
    if (HP > 0) return hurt(weapon.isSkill || weapon.backward);
    dead();
    --world_.count(side);
}

}  // namespace game
