/*
 * Carries out what the player orders for the steered general. steer only stores a way and a lane;
 * update acts on them frame by frame. A lane change comes before a step, a step before a blow, and
 * the search for enemies after that.
 */
#include "game/battle/EntityTank.h"

#include <algorithm>
#include <cmath>

#include "game/battle/GameUnits.h"

namespace game {
namespace {

constexpr double TANK_ROWS[] = {435, 485, 545}, COMES_TO = 300;

}  // namespace

EntityTank::EntityTank(GameUnits& units, const AssistVo& model)
    : EntityTankTwo(units, model), speed_(model.speed), line_(model.row) {}

void EntityTank::steer(int way, int line) {
    way_ = way;
    line_ = std::clamp(line, 0, 2);
}

// Who is told to go strikes no more.
void EntityTank::update() {
    // An order to move breaks off a blow already begun, before stepStatus is asked.
    if (way_ != 0 && status == BattleGlobal::ATT1) {
        stiff_step = 0;
        attCancel();
    }
    if (!stepStatus() || listens() || isDecided()) return;
    ++_lasttime;
    if (actsAlone()) return;
    if (isChangingLine()) {
        stepLane();
        return;
    }
    if (line_ != currentLine) return changeRow(line_);
    hasCome_ |= posX >= units_.field.MAPX + COMES_TO;
    if (way_ != 0 || !hasCome_) return go(hasCome_ ? way_ : 1);
    if (isDirect() ? units_.lanes.checkFight(*this) : units_.lanes.checkFightInLine(*this))
        checkAtt();
    else if (bAutofight)
        seek();
    else
        stand();
}

void EntityTank::changeRow(int line) {
    // One lane at a time: from 0 to 2 he goes by way of 1.
    const int next = currentLine + (line > currentLine ? 1 : -1);
    changeLane(next, std::abs(TANK_ROWS[next] - posY));
}

// In his lane, or in the nearest where somebody is.
void EntityTank::seek() {
    // 3 is more than any distance between lanes; of two equally near, the lower number wins.
    int line = currentLine, nearest = 3;
    for (int i = 0; i < 3; ++i) {
        const int away = std::abs(i - currentLine);
        if (!units_.lanes.leader(1, i) || away >= nearest) continue;
        line = i;
        nearest = away;
    }
    line_ = line;
    if (line == currentLine) go(1);
}

void EntityTank::go(int way) {
    attCancel();
    direction = way > 0 ? 0 : 1;
    walk();
    // Until he has come in, his own posX is the lower bound, or one who starts short of X_MIN_TANK
    // would jump there.
    posX =
        std::clamp<double>(posX + way * speed_, hasCome_ ? BattleGlobal::X_MIN_TANK : posX, BattleGlobal::X_MAX_TANK);
}

}  // namespace game
