/*
 * Draws a battle's fighters and weapons on the ground, blending between two game steps, and turns
 * battle events into sounds, log lines, numbers and effects. After each step follow() notes where
 * the fighters are and where they were before; showAll() then places them for a part of that step.
 * Both work on seen_, indexed by the slot of a unit's handle, and the handle stored there tells
 * whether the slot still belongs to the same unit. A figure is made when its fighter first comes
 * near the view, so an event may find none.
 */
#include "game/battle_scene/UnitsView.h"

#include <algorithm>
#include <cmath>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr double BEYOND = 160;                       // the view's edge, where somebody is still drawn
// Measured in the view, after the lens; GLIDES is the part of a throw that is left after each
// further step.
constexpr double FARTHEST_STEP = 20, GLIDES = 0.6;   // a longer one is a throw, which is seen as a flight
constexpr double CHEST = 0.5, SPARKS_SPREAD = 0.35;  // of the height; of what the rules spread them by

}  // namespace

UnitsView::UnitsView(Battleground& ground, const GameUnits& units, FigureOf figureOf, Lens lens)
    : ground_(ground), units_(units), figureOf_(std::move(figureOf)), lens_(lens) {}

// The picture goes on a little where the map ends; who comes from there makes haste, so that he is not seen to appear.
ScenePoint UnitsView::seen(double x, double y) const {
    // Before the lens is applied, somebody 10 past MAP_W is placed 26 past it.
    constexpr double HASTE = 1.6;
    x += std::max(x - BattleGlobal::MAP_W, 0.0) * HASTE;
    return {lens_.x + (x - lens_.x) * lens_.zoom, lens_.y + (y - lens_.y) * lens_.zoom};
}

// The whole handle must match, not just the slot, or an old handle would get the figure of whoever
// took the slot after him.
std::shared_ptr<ViewManagerRole> UnitsView::viewOf(Handle unit) const {
    const auto slot = static_cast<std::size_t>(unit.slot);
    return unit && slot < seen_.size() && seen_[slot].handle == unit ? seen_[slot].view : nullptr;
}

// Must run once for each step, before showAll(). A second call for the same step would make the
// last place equal to the present one, and the movement would be lost.
void UnitsView::follow() {
    for (Seen& one : seen_)
        if (one.handle && !units_.fighters.find(one.handle)) one = {};
    for (const EntitySoldier& unit : units_.fighters) {
        const auto slot = static_cast<std::size_t>(unit.handle.slot);
        if (slot >= seen_.size()) seen_.resize(slot + 1);
        Seen& one = seen_[slot];
        const ScenePoint at = seen(unit.posX, unit.posY);
        // A newcomer gets the same last and present place, so he doesn't slide in from where the
        // slot's former owner stood.
        if (one.handle != unit.handle) one = {.handle = unit.handle, .x = at.x, .y = at.y};
        one.lastX = std::exchange(one.x, at.x);
        one.lastY = std::exchange(one.y, at.y);
        one.thrown *= GLIDES;
        const double way = one.x - one.lastX;
        // A jump of 100 puts 100 into thrown, so he is still seen at his old place; the next steps
        // leave 60, then 36, and he glides over. A jump as wide as the scene or wider is blended
        // within one step, like a walk.
        if (std::abs(way) > FARTHEST_STEP && std::abs(way) < Global::SCENE_WIDTH) {
            one.thrown += way;
            one.lastX = one.x;
        }
    }
}

// ---- how they stand

void UnitsView::showAll(double part) {
    for (const EntitySoldier& unit : units_.fighters) {
        const auto slot = static_cast<std::size_t>(unit.handle.slot);
        // Somebody follow() hasn't met yet has no two places to blend.
        if (slot >= seen_.size() || seen_[slot].handle != unit.handle) continue;
        Seen& one = seen_[slot];
        // On his way from 100 to 110 he stands at 104 when part is 0.4.
        const double x = one.lastX + (one.x - one.lastX) * part - one.thrown;
        if (!unit.exist || x < ground_.left() - BEYOND || x > ground_.left() + Global::SCENE_WIDTH + BEYOND) {
            // Out of range he keeps his figure, which is shown again when he comes back.
            if (one.view) one.view->hide();
            continue;
        }
        if (!one.view) one.view = ground_.enter(figureOf_(unit));
        one.view->show({.x = x,
                        .y = one.lastY + (one.y - one.lastY) * part,
                        .facesRight = unit.direction == 0,
                        .action = unit.viewStatus,
                        .step = std::max(unit.viewStep, 0),
                        .opacity = unit.alpha,
                        .life = unit.isCreatBloodTrough ? double(unit.HP) / unit.HpMax : -1});
    }
    showWeapons(part);
}

void UnitsView::showWeapons(double part) {
    for (const EntityWeapon& weapon : units_.weapons) {
        if (weapon.kind == EntityWeapon::SWORD) continue;
        const bool flies = weapon.valid() && weapon.status == BattleGlobal::WALK;
        // Weapons keep no last place as fighters do, so a flying one is put back along its speed:
        // at 200 with a speed of 10 and a part of 0.4 it is seen at 194, lens aside.
        const double back = flies ? 1 - part : 0;
        const ScenePoint at = seen(weapon.posX - weapon._vx * back, weapon.posY - weapon._vy * back);
        // Without speed there is no angle to work out, so the weapon's own direction serves. Once
        // it is no longer valid, landed rises with stiff_step and stops at 1.
        ground_.shot({.id = weapon.mode,
                      .x = at.x,
                      .y = at.y,
                      .angle = weapon._vx || weapon._vy ? std::atan2(weapon._vy, weapon._vx) : weapon.direction,
                      .ground = weapon.depth > 0 ? seen(weapon.posX, weapon.depth).y : 0,
                      .scale = weapon.scale,
                      .opacity = weapon.alpha,
                      .landed = weapon.valid() ? 0 : std::min(double(weapon.stiff_step) / weapon.STIFF_DEAD, 1.0)});
    }
}

// ---- what happened

void UnitsView::show(const BattleEvent& event) {
    const auto view = viewOf(event.unit);
    // These kinds can do without a figure and return here; the second switch needs one.
    switch (event.kind) {
        case BattleEvent::EFFECT:
            return showEffect(event);
        case BattleEvent::SOUND:
            return MusicPlayer::playEffect(event.text);
        case BattleEvent::FALLEN:
            // The cry depends on who he was, so he must still be among the fighters; otherwise
            // none is heard.
            if (const EntitySoldier* fallen = units_.fighters.find(event.unit))
                MusicPlayer::playEffect(SoundBank::death(*fallen));
            return;
        case BattleEvent::LOG:
            return CClog(LogTag::SERVER, "GameWorld", event.text);
        case BattleEvent::WAVES:
            return CClog("generate", "TimeLine", event.text);
        default:
            break;
    }
    // This comes before the check for a figure, so a general who has none is heard all the same.
    if (event.kind == BattleEvent::BANNER)
        call(event.unit, event.id == BattleGlobal::ATTACK0 ? SoundBank::VOWS : SoundBank::STRIKES);
    if (!view) return;
    switch (event.kind) {
        case BattleEvent::NUMBER:
            if (event.id < BattleEvent::HEAL && event.amount > 0) view->flash();
            return ground_.number(static_cast<BattleEvent::Look>(event.id), event.amount, view->pose().x,
                                  view->pose().y - view->height(), !view->pose().facesRight);
        case BattleEvent::BANNER:
            view->castSkill();
            return ground_.callOut(view, skillName(event.id));
        case BattleEvent::FLASH:
            return view->flash();
        case BattleEvent::SHAKEN:
            return view->toShake();
        case BattleEvent::EVADED:
            return view->toEvade();
        default:
            break;
    }
}

void UnitsView::call(Handle general, SoundBank::Call call) const {
    const EntitySoldier* caller = units_.fighters.find(general);
    const std::string sound = caller ? SoundBank::call(*caller, call) : "";
    if (!sound.empty()) MusicPlayer::playEffect(sound);
}

void UnitsView::showEffect(const BattleEvent& event) {
    const auto view = viewOf(event.unit);
    const bool isSpark = event.id == BattleGlobal::EFFECT || event.id == BattleGlobal::BOSS_EFFECT;
    const bool isLight = event.id == BattleGlobal::SKILL_EFFECT || event.id == BattleGlobal::ADD_BLOOD;
    ScenePoint at = seen(event.x, event.y);
    // Sparks are drawn together towards his feet and then raised to half his height: with feet at
    // 300, a height of 100 and a spark at 320, it lands at 300 + 7 - 50 = 257.
    if (isSpark && view) at.y = view->pose().y + (at.y - view->pose().y) * SPARKS_SPREAD - view->height() * CHEST;
    ground_.effect({.id = event.id,
                    .x = at.x,
                    .y = at.y,
                    .frames = event.amount,
                    .isMirrored = event.direction != 0 && !isLight,
                    .picture = event.picture,
                    .follows = isSpark ? nullptr : view});
}

}  // namespace game
