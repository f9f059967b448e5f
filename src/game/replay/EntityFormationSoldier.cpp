#include "game/replay/EntityFormationSoldier.h"

#include <algorithm>

#include "game/battle/Halvex.h"
#include "game/replay/FormationUnits.h"

namespace game {

EntityFormationSoldier::EntityFormationSoldier(FormationUnits& world, const Model& model)
    : EntityBossNew(world.units, model),
      formationId(model.pos),
      row(model.row),
      HorseType(model.HorseType),
      world_(world) {
    direction = side;
    invincible = false;
}

void EntityFormationSoldier::turnUpdate() {
    if (!stepTurn() && status != BattleGlobal::HURT) return;
    if (bComboShoot) return updateShoot();
    if (stiff_step == 0 && !turnMoveCheck()) stand();
}

bool EntityFormationSoldier::turnMoveCheck() {
    if (!world_.turnCheckMoveFront(*this)) return false;
    walk();
    posX += _vx;
    return true;
}

// Shooters are twice as quick.
bool EntityFormationSoldier::stepTurn() {
    if (stepStatus()) return true;
    if (status != BattleGlobal::ATT1) return false;
    if (stiff_step == 0)
        endSwing();
    else if (!isDirect() && stiff_step % 2 == 1)
        stepTurn();
    return false;
}

// The great blow has a second swing.
void EntityFormationSoldier::endSwing() {
    attCancel();
    if (!bComboAttack) return;
    turnAttack(turnAttType);
    bComboAttack = false;
    ++stiff_step;
}

void EntityFormationSoldier::turnAttack(int type, Handle target) {
    const bool isPlain = type < BattleGlobal::SKILL_ATTACK_5;
    if (!valid() || (isPlain && isGeneral() && isDirect() && !world_.leadsFront(*this))) return;
    turnAttType = type;
    turnAttTarget = target;
    attCancel();
    startBlow(BattleGlobal::VIEW_STATUS_ATT1, true);
    bComboAttack = type == BattleGlobal::SKILL_ATTACK_5;
    if (bComboAttack) world_.field.sound("skill805_1");
}

void EntityFormationSoldier::strike() {
    if (!bComboShoot) return world_.formationReleaseAtt(*this);
    createComShoot(units_, *this);
    --shootNum;
}

void EntityFormationSoldier::hitMe(int at, const EntityWeapon& weapon) {
    showHit(weapon);
    world_.sum[side] = std::max(world_.sum[side] - std::min(at, HP), 1);
    HP = std::max(HP - at, 0);
    if (HP > 0) {
        isCreatBloodTrough = isGeneral();
        return hurt(false);
    }
    bComboShoot = bComboAttack = false;
    dead();
    world_.fall(*this);
}

void EntityFormationSoldier::viewUpdate() {
    if (viewStatus == BattleGlobal::VIEW_STATUS_DEAD) {
        ++viewStep;
        alpha = std::max(alpha - (isGeneral() ? 0.009 : 0.02), 0.0);
        return;
    }
    updateView();
    if (!isDirect() && viewStatus == BattleGlobal::VIEW_STATUS_ATT1) updateView();
}

}  // namespace game
