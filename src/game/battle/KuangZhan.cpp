/*
 * Runs the leader's great skill as a chain of phases: the field zooms in on him, pans to the
 * enemies on the screen, lets the player strike for a limited time and moves back. update drives
 * the phases by the clock, except WINDOW, which updateWindow counts in frames of the fight.
 * Strokes merely add to a unit's sweepNum; the damage is dealt in one go once the field is back.
 * From the end of ZOOM until then isKuangZhaning is set, which keeps GameUnits from letting
 * weapons hit.
 */
#include "game/battle/KuangZhan.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/battle/GameUnits.h"
#include "game/core/Global.h"

namespace game {
namespace {

constexpr double ZOOMED = 1.2, MARGIN = 20, NUDGE = 5;
constexpr double SHARE = 0.65;  // of the leader's attack, for each stroke
constexpr int MOVES = 6;        // frames in which the field gets to its place
// … of the phases; the window has its own
constexpr int LENGTHS[] = {0, KuangZhan::ZOOM_FRAMES, KuangZhan::SPLASH_FRAMES, MOVES, 30, 0, MOVES};

}  // namespace

// ---- one phase after the other

void KuangZhan::start(int level) {
    // At level 10 the player has 4.5 seconds' worth of frames.
    sweepStep = static_cast<int>(Global::FPS * (3 + 0.15 * level));
    const EntitySoldier& lead = units_.lead();
    move(calculatePos({lead.posX - units_.field.MAPX, lead.posY - std::floor(lead.standHeight / 2)}), ZOOMED);
    enter(ZOOM);
}

void KuangZhan::enter(Phase next) {
    phase = next;
    step = 0;
}

void KuangZhan::move(ScenePoint to, double size) {
    // The movement starts from wherever the field is now, nudges by strokes included, so it
    // doesn't jump.
    from_ = world;
    fromScale_ = scale;
    to_ = to;
    toScale_ = size;
}

void KuangZhan::update() {
    if (phase == NONE || phase == WINDOW) return;
    ++step;
    if (phase != SPLASH && phase != WAIT) {
        const double way = std::min(static_cast<double>(step) / MOVES, 1.0);
        world = {from_.x + (to_.x - from_.x) * way, from_.y + (to_.y - from_.y) * way};
        scale = fromScale_ + (toScale_ - fromScale_) * way;
    }
    // LENGTHS is indexed by Phase, so the order of both must agree. ZOOM lasts longer than MOVES;
    // the field stands still for the rest of it.
    if (step < LENGTHS[phase]) return;

    if (phase == ZOOM) {
        units_.field.isKuangZhaning = true;
        sweepToLeft_ = sweepHit_ = false;
        enter(SPLASH);
    } else if (phase == SPLASH) {
        const int middle = units_.lanes.findScreenEnemy();
        // With no enemy on the screen there is no window: WAIT passes and the field goes back.
        if (middle <= 0) return enter(WAIT);
        const EntitySoldier& lead = units_.lead();
        move({calculatePos({middle - units_.field.MAPX, lead.posY - std::floor(lead.standHeight / 2)}).x, world.y},
             ZOOMED);
        enter(PAN);
    } else if (phase == PAN) {
        origin_ = world;
        enter(WINDOW);
    } else if (phase == WAIT) {
        move({}, 1);
        enter(BACK);
    } else {
        units_.field.isKuangZhaning = false;
        enter(NONE);
        showHit();
    }
}

void KuangZhan::updateWindow() {
    if (phase != WINDOW || ++step < sweepStep) return;
    move({}, 1);
    enter(BACK);
}

double KuangZhan::grip(double frames) const {
    if (phase == NONE) return 0;
    // The grip begins once the field has arrived: frame 12 of ZOOM gives (12 - 6) / (18 - 6) =
    // 0.5.
    if (phase == ZOOM) return std::clamp((frames - MOVES) / (ZOOM_FRAMES - MOVES), 0.0, 1.0);
    return phase == BACK ? 1 - std::min(frames / MOVES, 1.0) : 1;
}

// Where the zoomed field must stand to show this point in the middle, without showing its edges.
ScenePoint KuangZhan::calculatePos(ScenePoint middle) const {
    // With a view of 1000 the zoomed size is 1200. A point at 500 lies at 600 and gives 100; one
    // at 100 would give a negative place and gets MARGIN, 20; one at 900 gets 180 plus extra.
    const auto along = [](double at, double view, double extra) {
        const double size = view * ZOOMED, point = at * ZOOMED, half = std::floor(view / 2);
        if (point + half > size - MARGIN) return std::trunc(size - view - MARGIN + extra);
        return point - half < MARGIN ? MARGIN : std::trunc(point - half);
    };
    return {-along(middle.x, units_.field.setup.SCENE_WIDTH, 200), -along(middle.y, Global::SCENE_HEIGHT, 0)};
}

// ---- strokes

void KuangZhan::stroke(ScenePoint from, ScenePoint to) {
    // The nudge is shared out between both axes: dx 30 and dy 10 move the field by 3.75 and 1.25.
    // A length of 0 must be turned away before the division.
    const double dx = to.x - from.x, dy = to.y - from.y, length = std::abs(dx) + std::abs(dy);
    if (phase != WINDOW || length == 0) return;
    offset_.x = std::clamp(offset_.x + NUDGE * dx / length, -MARGIN, MARGIN);
    offset_.y = std::clamp(offset_.y + NUDGE * dy / length, -MARGIN, MARGIN);
    world = {origin_.x + offset_.x, origin_.y + offset_.y};
    if (sweepToLeft_ != (dx > 0)) sweepHit_ = false;
    sweepToLeft_ = dx > 0;
    // checkLineCollision has to come first, because it counts the stroke on the units. sweepHit_
    // just limits the message and the sound to one until the finger turns round.
    if (!checkLineCollision(from, to) || sweepHit_) return;
    sweepHit_ = true;
    units_.field.tell({.kind = BattleEvent::SWEEP_HIT});
    units_.field.sound("sword2");
}

bool KuangZhan::checkLineCollision(ScenePoint from, ScenePoint to) {
    if (from.x > to.x) std::swap(from, to);
    for (ScenePoint* point : {&from, &to}) {
        // Undoes the drawing, from screen to field: with world.x -100, scale 1.2 and MAPX 300, a
        // finger at 500 is at 800.
        point->x = (point->x - world.x) / scale + units_.field.MAPX;
        point->y = (point->y - world.y) / scale;
    }
    bool isHit = false;
    for (EntitySoldier* unit : units_.lanes.all()) {
        if (!unit || !unit->valid() || unit->side == 0) continue;
        if (!units_.field.inScreenHorizontal(*unit, 200)) break;
        // The left end is excluded, so a vertical piece meets nobody and the division below can't
        // be by zero.
        if (unit->posX <= from.x || unit->posX > to.x) continue;
        const double y = std::trunc(from.y - std::trunc((unit->posX - from.x) * (from.y - to.y) / (to.x - from.x)));
        if (y < unit->posY - unit->standHeight || y > unit->posY) continue;
        isHit = true;
        ++unit->sweepNum;
        unit->hitSweep();
        // The stroke has been counted already; hitStep only holds back further sparks.
        if (unit->hitStep > 0) continue;
        unit->hitStep = BattleGlobal::FLEN_SWORDEFFECT;
        units_.spark(*unit, BattleGlobal::EFFECT);
    }
    return isHit;
}

void KuangZhan::showHit() {
    const double each = units_.lead().attHurt * SHARE;
    for (std::size_t i = 0; i < units_.lanes.all().size(); ++i) {
        EntitySoldier* unit = units_.lanes.all()[i];
        if (!unit || unit->HP <= 0 || unit->sweepNum == 0) continue;
        const int damage = unit->countHit(static_cast<int>(unit->sweepNum * each), 0);
        unit->sweepNum = 0;
        // The spark is chosen before cutHitBlood, while HP still tells whether this blow is enough
        // to kill.
        units_.spark(*unit, damage >= unit->HP ? BattleGlobal::BOSS_EFFECT : BattleGlobal::EFFECT);
        unit->cutHitBlood(damage);
        units_.createBlood(*unit, damage, damage > 0 ? BattleEvent::CRITICAL : BattleEvent::PLAIN);
    }
}

}  // namespace game
