/*
 * Plays a battle fought by the server with figures on numbered places. An action waits in
 * turnCacheData_ until the pause since the last one has run out and neither attacker nor targets
 * are still acting; then turnAttackByCacheData gives it to whoever stands on the attacking place.
 * An ordinary attacker goes to his target's row, deals out his damage list blow by blow and walks
 * back, while a skill goes off where he stands. His blows come back through turnReleaseAtt, which
 * turns places into handles and makes shots, strokes or healing of them. turnUpdate drives all
 * this once a frame.
 */
#include "game/replay/SlotUnits.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/battle/Halvex.h"
#include "game/core/Global.h"

namespace game {
namespace {

using Ids = BattleGlobal;

constexpr int BLOW_TAKES = 60, OTHERS_TAKE = 75, STRUCK_FOR = 70;  // frames
constexpr double ROOM = 150, BOMB_SPEED = 1.7 * Ids::SPD_BOMB;

// The cast is unchecked: a fighter of another class put into units.fighters would make it
// undefined behaviour.
EntityTurnSoldier& placed(EntitySoldier& unit) {
    return static_cast<EntityTurnSoldier&>(unit);  // nobody else fights here
}

}  // namespace

// ---- a figure

EntityTurnSoldier::EntityTurnSoldier(SlotUnits& world, const Model& model)
    : EntityBossNew(world.units, model), standPos(model.pos), standY(model.y), world_(world) {
    direction = side;
    invincible = false;
    ATT_DIST = archerDist = isGen == BattleGlobal::BOSS ? 370 : isGen == BattleGlobal::TANK ? 350 : 250;
}

bool EntityTurnSoldier::turnMoveCheck() {
    if (units_.lanes.checkFight(*this) || !world_.turnCheckGapInFront(*this)) {
        stand();
        return false;
    }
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

// With a skill he strikes as soon as it goes off.
void EntityTurnSoldier::turnAttack(int type, std::vector<int> targets, std::vector<int> damage) {
    turnAttType_ = type;
    targets_ = std::move(targets);
    damage_ = std::move(damage);
    // A skill skips the walk. turnState_ stays as it is until skillFire sets it to
    // TURNSTATE_ATTACK.
    if (type >= BattleGlobal::SKILL_ATTACK_5) return units_.createFirstEffect(type, *this);
    const EntityTurnSoldier* target = world_.turnGetSoldierByPos(1 - side, targets_.front());
    // A direct fighter, or one whose target is gone, is sent to the row where he already is, so
    // goTo arrives at once and he strikes from there.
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
    // Whole steps of roughly RUNSPEED_FORWARD that end on the row: 95 away gives 9 steps of about
    // 10.6, and 4 away gives one step of 4. No distance means no steps, and the return below keeps
    // the division from meeting zero.
    steps_ = way == 0 ? 0 : std::max(static_cast<int>(std::abs(way) / RUNSPEED_FORWARD), 1);
    if (steps_ == 0) return arrive();
    _vy = way / steps_;
}

void EntityTurnSoldier::step() {
    walk();
    posY += _vy;
    if (--steps_ > 0) return;
    // He changes lanes after the last step, so while he walks the lanes still list him in the row
    // he left.
    units_.lanes.remove(*this);  // … and into the one where he is now
    units_.lanes.add(*this);
    arrive();
}

void EntityTurnSoldier::arrive() {
    turnState_ = turnState_ == TURNSTATE_FORWARD ? TURNSTATE_ATTACK : TURNSTATE_NONE;
}

void EntityTurnSoldier::swing() {
    attCancel();
    // damage_ is the list of what is still to be dealt. Once strike has emptied it, this sends him
    // home, and if he never left his row he is idle at once.
    if (damage_.empty()) return goTo(standY, TURNSTATE_BACKWARD);
    startBlow(BattleGlobal::VIEW_STATUS_ATT1, true);
}

// Blow by blow; a skill strikes all at once.
void EntityTurnSoldier::strike() {
    // A volley shot leaves damage_ alone. Types above SKILL_ATTACK_5 hand over the whole list in
    // one go. The rest, SKILL_ATTACK_5 included, spend one entry a blow on the first target:
    // damage 30, 20 means two blows on the same place.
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
    // Life stops at zero: 40 left and a blow of 55 gives 0. The side's count drops here for the
    // fallen, which is why removeTurnDieSoldier counts down just for those still valid.
    HP = std::max(HP - at, 0);
    if (HP > 0) return hurt(weapon.isSkill || weapon.backward);
    dead();
    --world_.count(side);
}

// ---- who comes and goes

void SlotUnits::createTurnEnemy(const EntityTurnSoldier::Model& model) {
    units.lanes.add(units.fighters.add(units.particles->make<EntityTurnSoldier>(Ids::TURNSOLDIER, *this, model)));
    ++count(model.side);
    // A fresh entry, so that the newcomer doesn't inherit the busy frames of whoever held the
    // place before.
    turnBusyDict_[model.side][model.pos] = {};
}

void SlotUnits::removeTurnDieSoldier(int side) {
    for (EntitySoldier& unit : units.fighters) {
        if (!unit.exist || (side != 2 && unit.side != side)) continue;
        if (unit.valid()) --count(unit.side);
        unit.HP = 0;
        unit.dead();
        leave(unit);
    }
}

// What a general has let fly may still ask for him.
void SlotUnits::leave(EntitySoldier& unit) {
    // Figures other than plain soldiers stay in units.fighters with exist off, so loops over the
    // fighters have to test exist or valid().
    unit.exist = false;
    units.lanes.remove(unit);
    if (unit.isGen == Ids::SOLDIER) units.fighters.remove(unit);
}

EntityTurnSoldier* SlotUnits::turnGetSoldierByPos(int side, int place) {
    for (EntitySoldier& unit : units.fighters)
        if (unit.side == side && unit.valid() && placed(unit).standPos == place) return &placed(unit);
    return nullptr;
}

bool SlotUnits::turnCheckGapInFront(const EntityTurnSoldier& unit) const {
    const double way = unit.side == 0 ? 1 : -1;
    return std::ranges::none_of(units.lanes.line(unit.currentLine), [&](const EntitySoldier* one) {
        // Distance in the direction of march, so positive means in front for both sides. For side
        // 1 at x 600, somebody at 500 is 100 ahead and blocks the way; at 440 he is 160 ahead,
        // beyond ROOM. Friend and foe count alike.
        const double ahead = one ? (one->posX - unit.posX) * way : 0;
        return one && one != &unit && one->valid() && ahead >= 0 && ahead <= ROOM;
    });
}

// ---- the frame

bool SlotUnits::turnMoveCheck() {
    units.lanes.sort();
    bool isMoving = false;
    for (EntitySoldier& unit : units.fighters) {
        // The |= doesn't short-circuit, so the others still take their step after one has moved.
        isMoving |= placed(unit).turnMoveCheck();
        unit.updateView();
    }
    return isMoving;
}

bool SlotUnits::turnUpdate() {
    field.passTime();
    units.lanes.sort();
    updateWeapon();
    units.updateBanners();
    // Counters run on below zero, which does no harm because isActing asks for more than zero.
    // They drop before the next action is considered, so a fresh entry keeps its full length this
    // frame.
    for (auto& side : turnBusyDict_)
        for (auto& [place, entry] : side) --entry.busy;
    turnAttackByCacheData();
    for (EntitySoldier& unit : units.fighters) {
        if (!unit.exist) continue;
        placed(unit).turnUpdate();
        // A volleying figure lives three frames in one, in its updates as in its views.
        if (unit.isVolleying()) placed(unit).turnUpdate(), placed(unit).turnUpdate();
        for (int views = unit.isVolleying() ? 3 : 1; views > 0; --views) unit.updateView();
        if (!unit.exist) leave(unit);
    }
    units.endFrame();
    return turnCacheData_.has_value();
}

void SlotUnits::turnAttackByCacheData() {
    // The counter is read before it drops: a value of 2 holds the action back for two frames and
    // lets it go on in the third.
    if (!turnCacheData_ || turnLastUpdateTime_-- > 0) return;
    const int side = turnCacheData_->attSide;
    const auto isTargetActing = [&](int place) { return turnBusyDict_[1 - side][place].isActing(); };
    if (turnBusyDict_[side][turnCacheData_->attPos].isActing()) return;
    if (std::ranges::any_of(turnCacheData_->defPos, isTargetActing)) return;
    // Taken out before the attacker is looked up: if he has fallen, the action is dropped and the
    // pause still applies, so the replay can't get stuck on it.
    const TurnAction action = *std::exchange(turnCacheData_, {});
    turnLastUpdateTime_ = Global::FPS;
    EntityTurnSoldier* unit = turnGetSoldierByPos(side, action.attPos);
    if (!unit) return;
    const int type = action.attType ? action.attType : unit->attType;
    unit->turnAttack(type, action.defPos, action.damage);
    turnSetBusy(type, action);
}

void SlotUnits::turnSetBusy(int type, const TurnAction& action) {
    const bool isClose = type == Ids::ATTACK1 || type == Ids::ATTACK3;
    turnBusyDict_[action.attSide][action.attPos] = {isClose ? BLOW_TAKES : OTHERS_TAKE, false};
    // Marked as struck, these places may still act themselves; the mark replaces whatever entry
    // they had.
    for (const int place : action.defPos) turnBusyDict_[1 - action.attSide][place] = {STRUCK_FOR, true};
}

// ---- blows

void SlotUnits::turnReleaseAtt(int type, EntityTurnSoldier& unit, const std::vector<int>& places,
                               const std::vector<int>& damage) {
    const bool heals = isRecoverSkill(type);
    Shares shares;
    // Places where nobody lives are left out, but damage keeps its index: places 1, 4, 6 with
    // damage 30, 0, 12 and nobody on 1 give 0 to place 4 and 12 to place 6. A place without a
    // value gets 0.
    for (std::size_t i = 0; i < places.size(); ++i)
        if (const EntityTurnSoldier* target = turnGetSoldierByPos(heals ? unit.side : 1 - unit.side, places[i]))
            shares.push_back({target->handle, i < damage.size() ? damage[i] : 0});
    if (heals) return turnAddBlood(shares);
    const bool isShot = type == Ids::ATTACK0 || (!unit.isDirect() && type <= Ids::SKILL_ATTACK_5);
    if (isShot) {
        // With no target left the shot still flies, carrying no damage and no aim.
        const Share share = shares.empty() ? Share() : shares.front();
        const bool isDouble = type == Ids::ATTACK0 && !unit.isDirect();
        createTurnBomb(unit, share, isDouble ? 25 : 0);
        if (isDouble) createTurnBomb(unit, share, -25);
        return;
    }
    if (type > Ids::SKILL_ATTACK_5 && !petSkill(type)) creatHalvex(units, unit);
    if (type <= Ids::SKILL_ATTACK_5) return createTurnSword(unit, type, shares);
    // The targets are copied as handles and looked up again when the stroke falls, so one who dies
    // meanwhile is passed over. unit is held by reference and has to outlast the delay.
    field.later(turnSkill(type).delay, [this, &unit, type, shares] { createTurnSword(unit, type, shares); });
}

void SlotUnits::createTurnBomb(EntityTurnSoldier& unit, const Share& share, double up) {
    EntityWeapon& bomb = units.createBomb(unit, unit.attType, share.damage, BOMB_SPEED);
    bomb.posY -= up;
    if (share.unit) bomb.target = {share.unit};
}

// It reaches everybody before him in the same frame.
void SlotUnits::createTurnSword(const EntityTurnSoldier& unit, int type, const Shares& shares) {
    EntityWeapon sword;
    sword.side = unit.side;
    sword.direction = unit.direction;
    // Types from SKILL_ATTACK_51 on start at their side's edge of the view: MAPX for side 0, MAPX
    // plus the scene width for side 1.
    sword.posX = type < Ids::SKILL_ATTACK_51 ? unit.posX : field.MAPX + unit.side * field.setup.SCENE_WIDTH;
    sword.collisionWidth = field.setup.SCENE_WIDTH;
    sword.isSkill = type >= Ids::SKILL_ATTACK_5;
    if (type > Ids::SKILL_ATTACK_5) {
        const TurnSkill skill = turnSkill(type);
        sword.effectType = skill.effect;
        if (!skill.sound.empty()) field.sound(skill.sound);
    } else if (unit.isGen == Ids::BOSS) {
        field.sound("sword");
    }
    for (const Share& share : shares) hit(sword, share);
}

void SlotUnits::hit(const EntityWeapon& weapon, const Share& share) {
    EntitySoldier* unit = units.fighters.find(share.unit);
    if (!unit || !unit->valid() || !weapon.collision2(*unit)) return;
    // Zero damage is how a miss is told: it is shown and reported, and hitMe isn't called.
    if (share.damage == 0) {
        field.tell({.kind = BattleEvent::EVADED, .unit = unit->handle});
        return units.createBlood(*unit, 0, BattleEvent::MISS);
    }
    units.spark(*unit, Ids::EFFECT);
    units.shake.isShakeing = true;
    units.createBlood(*unit, share.damage, weapon.isSkill ? BattleEvent::CRITICAL : BattleEvent::PLAIN);
    unit->hitMe(share.damage, weapon);
}

// Nobody is too healthy for it.
void SlotUnits::turnAddBlood(const Shares& shares) {
    constexpr int SEEN = 25;
    field.sound("addHp");
    for (const auto& [handle, amount] : shares) {
        // No null check is needed, since turnReleaseAtt has found these figures in the same call.
        EntitySoldier& unit = *units.fighters.find(handle);
        unit.HP += amount;
        units.createBlood(unit, amount, BattleEvent::HEAL);
        units.effect(Ids::ADD_BLOOD, unit, SEEN);
    }
}

void SlotUnits::arrive(const EntityWeapon& shot, EntitySoldier& aim) {
    hit(shot, {aim.handle, shot.att});
}

}  // namespace game
