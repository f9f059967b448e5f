/*
 * Moves weapons and ends them, by kind. update wears a sword out where it stands, moves a missile,
 * and lets the others fly until they leave the map or, once updateView has noted them as seen, the
 * view. A missile's turns and the end of its life come from steers.
 */
#include "game/battle/EntityWeapon.h"

#include <algorithm>
#include <cmath>

#include "game/battle/BattleField.h"

namespace game {

void EntityWeapon::update(const BattleField& field) {
    if (kind == SWORD) {
        if (stepStatus() && --life == 0) dead();
        return;
    }
    if (kind == MISSILE) {
        if (stepStatus()) posX += _vx, posY += _vy;
        return;
    }
    const bool isOnMap = posX >= -collisionWidth && posX <= BattleGlobal::MAP_W + collisionWidth &&
                         posY >= -collisionHeight && posY < BattleGlobal::MAP_H + collisionHeight;
    exist = isOnMap && (!wasInScreen_ || field.inScreen2(*this));
    if (exist && stepStatus()) {
        posX += _vx;
        posY += _vy;
    }
    if (status != BattleGlobal::NORMAL) return;
    posX += driftX;
    posY += driftY;
    // From alpha 0 and scale 6, both reach 1 in about ten frames.
    alpha = std::min(alpha + 0.1, 1.0);
    scale = std::max(scale - 0.55, 1.0);
}

// Whether it flies. One that hovers sets out when its time is over, in the lane that it has come to.
bool EntityWeapon::stepStatus() {
    if (stiff_step == 0) return true;
    // Counted from 1, a STIFF_DEAD of 20 ends the wait on the twentieth call; a hovering one flies
    // from the next call on.
    if (stiff_step++ < STIFF_DEAD) return false;
    if (status == BattleGlobal::NORMAL) {
        status = BattleGlobal::WALK;
        stiff_step = 0;
        currentLine = posY < 240 ? 0 : posY < 280 ? 1 : 2;
        isCanhit = true;
    } else {
        exist = false;
    }
    return false;
}

void EntityWeapon::turnTo(double way) {
    direction = way;
    _vx = steering.speed * std::cos(way);
    _vy = steering.speed * std::sin(way);
}

bool EntityWeapon::steers() {
    if (kind != MISSILE || !valid()) return false;
    if (steering.hold > 0) {
        --steering.hold;
        return false;
    }
    // life runs only once hold is used up.
    if (--life < 0) return exist = false;
    // A turn is spent only when the interval is over. 80 turns give at most 79 looks, then it
    // flies straight on.
    if (++steering.waited < steering.interval || --steering.turns <= 0) return false;
    steering.waited = 0;
    return true;
}

void EntityWeapon::updateView(const BattleField& field) {
    ++viewStep;
    if (field.inScreen2(*this)) wasInScreen_ = true;
}

bool EntityWeapon::hitDead() {
    if (--HP > 0) return false;
    dead();
    return true;
}

}  // namespace game
