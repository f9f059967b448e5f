/*
 * Starts a thing's death and tests whether two things touch or one is within reach ahead.
 */
#include "game/battle/ViewEntity.h"

#include <cmath>

namespace game {

void ViewEntity::dead() {
    // Counting starts at 1 because 0 means free.
    stiff_step = 1;
    status = BattleGlobal::DEAD;
    show(BattleGlobal::VIEW_STATUS_DEAD);
}

bool ViewEntity::collision(const ViewEntity& other) const {
    return std::abs(posX - other.posX) <= collisionWidth + other.collisionWidth &&
           std::abs(posY - other.posY) <= collisionHeight + other.collisionHeight;
}

bool ViewEntity::collision2(const ViewEntity& other) const {
    // Negative when the other stands behind: facing right at 100, one at 80 gives −20.
    const double ahead = direction == 0 ? other.posX - posX : posX - other.posX;
    return ahead >= 0 && ahead <= collisionWidth + other.collisionWidth;
}

}  // namespace game
