// What weapons do to units, and units leave behind.
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>

#include "game/battle/GameUnits.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr double LEAST_TO_HIT = 0.65;  // however well somebody evades
constexpr int HEAL_FRAMES = 25, HEALING_ITEMS = 5;
constexpr double TURN = 0.1745;  // of a missile, at most and at least

}  // namespace

// Removal is decided before the hits are checked, so a weapon that ends in checkweapon stays in
// the list until a later pass.
void GameUnits::updateWeapon() {
    for (EntityWeapon& weapon : weapons) {
        weapon.update(field);
        if (weapon.steers()) steer(weapon);
        if (!weapon.exist)
            weapons.remove(weapon);
        else if (weapon.valid())
            checkweapon(weapon);
    }
}

// It keeps to whom it has found, until he falls.
void GameUnits::steer(EntityWeapon& missile) {
    // The target is kept as a handle and looked up again in each frame, because he may be gone by
    // now. Without a valid one Lanes::findEnemy picks the next in turn; if it finds nobody, the
    // missile keeps its direction.
    const EntitySoldier* enemy = missile.target.empty() ? nullptr : fighters.find(missile.target.front());
    if (!enemy || !enemy->valid()) enemy = lanes.findEnemy(missile.side);
    if (!enemy) return;
    missile.target = {enemy->handle};
    const double way = std::atan2(enemy->posY - missile.posY, enemy->posX - missile.posX);
    // remainder folds the difference into -pi to pi, so the missile turns the shorter way round:
    // from direction 3.0 to a way of -3.0, the raw -6.0 becomes about 0.28.
    const double turn = std::remainder(way - missile.direction, 2 * std::numbers::pi);
    // A smaller deviation is left alone, since a full step would overshoot: 0.1 off would become
    // 0.0745 off on the other side.
    if (std::abs(turn) >= TURN) missile.turnTo(missile.direction + std::copysign(TURN, turn));
}

void GameUnits::checkweapon(EntityWeapon& weapon) {
    if (weapon.isAimed) return strikeTargets(weapon);
    if (weapon.hasLanded()) {
        if (!weapon.isSkill) field.sound("miss");
        screenShake(weapon);
        weapon.dead();
        weapon._vx = weapon._vy = 0;
        return;
    }
    // Bullets of one mode share a count. Once hited has reached canHit, the remaining ones pass
    // through everybody.
    if (weapon.isWanBullet && wanBulletDic[weapon.mode].hited >= wanBulletDic[weapon.mode].canHit) return;
    if (!weapon.isCanhit) return;

    const Lanes::List& all = lanes.all();
    // The walk relies on Lanes keeping this list in order of posX. Places can be null, because
    // Lanes::remove empties them without closing the gap. After a hit the weapon goes on to the
    // next unit unless hitDead ends it.
    for (std::size_t i = 0; i < all.size() && !field.isKuangZhaning; ++i) {
        EntitySoldier* unit = all[weapon.direction == 0 ? i : all.size() - 1 - i];  // the nearest first
        if (unit && checkCollision(*unit, weapon) && weapon.hitDead()) return;
    }
    if (weapon.kind == EntityWeapon::SWORD) weapon.dead();  // it has had its chance
}

// The blows of a chain can't be evaded.
void GameUnits::strikeTargets(EntityWeapon& weapon) {
    if (field.isKuangZhaning) return;
    for (const Handle target : weapon.target) {
        EntitySoldier* unit = fighters.find(target);
        if (!unit || !unit->valid() || !weapon.collision2(*unit)) continue;
        const int damage = unit->countHit(weapon.att, weapon.direction);
        // A blow without damage shows no number and leaves bLastHit as it is; checkCollision, by
        // contrast, shows the 0.
        if (damage == 0) continue;
        unit->hitMe(damage, weapon);
        spark(*unit, BattleGlobal::EFFECT);
        screenShake(weapon);
        // bLastHit marks a single blow: of three targets the first one damaged is shown as
        // CRITICAL, the others as PLAIN.
        createBlood(*unit, damage, bLastHit ? BattleEvent::CRITICAL : BattleEvent::PLAIN);
        bLastHit = false;
    }
    weapon.dead();
}

// A sword strikes across lanes, a bomb just within its own. Bullets and missiles also need
// isCanhit, and isCheckLine decides whether the lane matters to them.
bool GameUnits::touches(const EntitySoldier& unit, const EntityWeapon& weapon) const {
    if (!unit.exist || !unit.valid() || unit.side == weapon.side) return false;
    const bool isInLane = unit.currentLine == weapon.currentLine;
    switch (weapon.kind) {
        case EntityWeapon::SWORD:
            return weapon.collision2(unit);
        case EntityWeapon::BOMB:
            return isInLane && weapon.collision2(unit);
        case EntityWeapon::BULLET:
        case EntityWeapon::MISSILE:
            break;
    }
    return weapon.isCanhit && (isInLane || !weapon.isCheckLine) && weapon.collision(unit);
}

bool GameUnits::evades(const EntitySoldier& unit, const EntityWeapon& weapon) {
    if (weapon.isWanBullet || weapon.nHitRate >= unit.nHitRate) return false;
    // Reached just when the unit's rate is the greater. A weapon's 80 against 100 gives a limit of
    // 80; 50 against 100 is raised to 65, and a draw above the limit evades.
    const double hits = std::max(static_cast<double>(weapon.nHitRate) / unit.nHitRate, LEAST_TO_HIT);
    return field.random(100) > hits * 100;
}

// Whether it cost the weapon a hit.
bool GameUnits::checkCollision(EntitySoldier& unit, EntityWeapon& weapon) {
    if (!touches(unit, weapon)) return false;
    // Counted on contact, before the damage is known, so a blow that does no harm uses up the
    // shared count too. Clearing isCanhit stops checkweapon from trying this bullet again.
    if (weapon.isWanBullet) {
        ++wanBulletDic[weapon.mode].hited;
        weapon.isCanhit = false;
    }
    if (evades(unit, weapon)) {
        field.tell({.kind = BattleEvent::EVADED, .unit = unit.handle});
        createBlood(unit, 0, BattleEvent::MISS);
        if (weapon.isHeard || isHeard(unit)) clash("miss");
        return !weapon.isWanBullet;
    }
    // The bonus comes before the unit's own reckoning and is cut to a whole number: 25 becomes 37.
    const int att = weapon.backward ? static_cast<int>(weapon.att * 1.5) : weapon.att;
    const int damage = unit.countHit(att, weapon.direction);
    if (damage > 0) {
        unit.hitMe(damage, weapon);
        spark(unit, weapon.isSkill ? BattleGlobal::BOSS_EFFECT : BattleGlobal::EFFECT);
        if (weapon.isSkill) screenShake(weapon);
        if (weapon.mode == BattleGlobal::SKILL_ATTACK_21 || weapon.mode == BattleGlobal::SKILL_ATTACK_22) {
            field.tell({.kind = BattleEvent::ARROW_HIT, .unit = unit.handle});
            field.sound("bomb");
        }
    }
    const bool isCritical = damage > 0 && (weapon.backward || weapon.isSkill);
    createBlood(unit, damage, isCritical ? BattleEvent::CRITICAL : BattleEvent::PLAIN);
    // A wan bullet answers false, so hitDead isn't called for it; wanBulletDic keeps its count
    // instead.
    return !weapon.isWanBullet;
}

void GameUnits::screenShake(const EntityWeapon& weapon) {
    if (shake.isShakeing || (weapon.side == 1 && !weapon.isSkill)) return;
    if (weapon.isSkill) shake.type = BattleGlobal::SCREEN_MAX_HINT;
    shake.status = weapon.shakeStatus;
    shake.isShakeing = true;
}

// ---- what is seen of it

void GameUnits::effect(int id, double x, double y, int frames, double direction) {
    field.tell({.kind = BattleEvent::EFFECT, .id = id, .amount = frames, .x = x, .y = y, .direction = direction});
}

void GameUnits::effect(int id, const EntitySoldier& at, int frames, double direction) {
    field.tell({.kind = BattleEvent::EFFECT,
                .unit = at.handle,
                .id = id,
                .amount = frames,
                .x = at.posX,
                .y = at.posY,
                .direction = direction});
}

void GameUnits::spark(const EntitySoldier& at, int id) {
    // Plain sparks are scattered up and down as well as sideways. Their picture is at least 1, as
    // a drawn 0 is raised.
    const bool isPlain = id == BattleGlobal::EFFECT;
    const double x = at.posX + field.within(-20, 20);
    const double y = at.posY + (isPlain ? field.within(-40, 40) : 0);
    field.tell({.kind = BattleEvent::EFFECT,
                .unit = at.handle,
                .id = id,
                .amount = BattleGlobal::FLEN_SWORDEFFECT,
                .x = x,
                .y = y,
                .direction = at.direction,
                .picture = isPlain ? std::max(field.random(4), 1) : 0});
}

void GameUnits::createBlood(const EntitySoldier& over, int amount, BattleEvent::Look look) {
    field.tell({.kind = BattleEvent::NUMBER,
                .unit = over.handle,
                .id = look,
                .amount = amount,
                .x = over.posX,
                .y = over.posY});
}

// ---- healing and dying

int GameUnits::BloodArray(int item) {
    // Items outside 1 to HEALING_ITEMS aren't looked up; they give 0, as does an item without a
    // rule.
    const Rule_prop* rule = item >= 1 && item <= HEALING_ITEMS ? Ini_Rules::rulePropDict().find(item) : nullptr;
    return rule ? std::atoi(rule->strOutput.c_str()) : 0;
}

bool GameUnits::isBloodAmount(int life) {
    for (int item = 1; item <= HEALING_ITEMS; ++item)
        if (life == BloodArray(item)) return true;
    return false;
}

void GameUnits::heal(EntitySoldier& unit, int amount) {
    // Healing stops at HpMax, and the number shown is what was really gained: 30 for a unit at 90
    // of 100 shows 10.
    const int healed = std::min(amount, unit.HpMax - unit.HP);
    createBlood(unit, healed, BattleEvent::HEAL);
    unit.HP += healed;
    effect(BattleGlobal::ADD_BLOOD, unit, HEAL_FRAMES);
}

void GameUnits::fall(EntitySoldier& unit, int owner) {
    // isTimeFor is asked just for common soldiers; the fall of anybody else is told regardless.
    if (unit.isGen != BattleGlobal::SOLDIER || isTimeFor("a fall"))
        field.tell({.kind = BattleEvent::FALLEN, .unit = unit.handle});
    if (unit.side == 0) {
        --armys;
        if (unit.isGen == BattleGlobal::SOLDIER) return;
        // The cast is unchecked: whoever is on side 0 and no SOLDIER must be an EntityTankTwo.
        auto& general = static_cast<EntityTankTwo&>(unit);
        lanes.removeGeneral(general);
        return ENEMY_KILL_PLAY(general);
    }
    --enemys;
    if (unit.isGen == BattleGlobal::BOSS) {
        createGold(unit, 5, EntityProps::SILVER, 100);
        createGold(unit, 1, EntityProps::CHEST, 100);
        spark(unit, BattleGlobal::BOSS_EFFECT);
    } else {
        createGold(unit, field.within(1, 3), EntityProps::SILVER, 30);
        createGold(unit, 1, EntityProps::FOOD, 5);
    }
    // Without a positive owner the kill is credited to the leader.
    PLAY_KILL_ENEMY(unit, owner > 0 ? owner : lead().gId);
}

}  // namespace game
