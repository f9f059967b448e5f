#include "game/battle/GameUnits.h"

#include <algorithm>
#include <cmath>

#include "game/battle/Halvex.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr double FRONT_AT = 400;  // where the foremost general walks in the view
constexpr int ALL_ON_SCREEN = 99;

// How what flies ends, in frames, and whether it rains down.
struct Flight {
    int type, end;
    bool isRain = false;
};
constexpr Flight FLIGHTS[] = {{806, 1},        {807, 1},        {808, 1},        {811, 1},  {812, 30, true},
                              {813, 20},       {814, 15, true}, {815, 15, true}, {816, 20}, {817, 15, true},
                              {818, 15, true}, {819, 15, true}, {820, 15, true}, {821, 1},  {822, 1}};

}  // namespace

// ---- who comes

void GameUnits::place(EntitySoldier& unit) {
    lanes.add(unit);
    ++(unit.side == 1 ? enemys : armys);
}

void GameUnits::createEnemy(const NpcArmVo& model, bool isFormation) {
    place(fighters.add(std::make_unique<EntitySoldier>(*this, model, isFormation)));
}

void GameUnits::createEnemy(const NpcGenVo& model) {
    enemyGen = &fighters.add(std::make_unique<EntityBossNew>(*this, model));
    enemyGen->skill_rate = model.skillRate;
    enemyGen->pet_rate = model.petRate;
    place(*enemyGen);
}

void GameUnits::createEnemy(const AssistVo& model) {
    EntityTankTwo& general = fighters.add(std::make_unique<EntityTankTwo>(*this, model));
    place(general);
    lanes.addGeneral(general);
    playGenArr.push_back(&general);
}

void GameUnits::bossBegin() {
    enemyGen->posX = BattleGlobal::MAP_W + 200;
    enemyGen->begin = true;
    enemyGen->invincible = false;
}

void GameUnits::wakeTank() {
    constexpr double BEHIND = 100;
    EntityTankTwo& fallen = lead();
    lanes.remove(fallen);
    fallen.wake(field.MAPX - BEHIND);
    place(fallen);
    lanes.addGeneral(fallen);
}

// ---- the frame

void GameUnits::update() {
    lanes.sort();
    updateWeapon();
    updateBanners();
    updateProps();
    lanes.findLeaders();
    moveCamera();
    updateEnemy();
    if (frameCount % 6 == 0) talk.update();
    bossSkill.update();
    updateView();
    ++frameCount;
}

void GameUnits::updateBanners() {
    for (std::size_t i = banners_.size(); i-- > 0;)
        if (!banners_[i].update(*this)) banners_.erase(banners_.begin() + static_cast<std::ptrdiff_t>(i));
}

void GameUnits::enemyWalk() {
    for (EntitySoldier* unit : lanes.all())
        if (unit->side == 1) unit->justWalk();
}

// The view follows the foremost general, and never goes back.
void GameUnits::moveCamera() {
    const EntitySoldier* front = lanes.objFrontSide0;
    if (!front || front->posX <= oldFrontTankPos_) return;
    const double gained = front->posX - oldFrontTankPos_;
    oldFrontTankPos_ = front->posX;
    if (oldFrontTankPos_ < FRONT_AT) return;
    const double end = BattleGlobal::MAP_W - field.setup.SCENE_WIDTH;
    const double to = field.MAPX + gained + std::max(front->posX - field.MAPX - FRONT_AT, 0.0);
    field.MAPX = std::min(to, end);
    if (to <= end) field.sceneX = to;
}

void GameUnits::updateEnemy() {
    const Lanes::List& all = lanes.all();
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (!all[i]) continue;
        EntitySoldier& unit = *all[i];
        if (!unit.exist) {
            release(unit);
            continue;
        }
        unit.update();
        if (unit.isVolleying()) unit.update(), unit.update();
        if (field.isKuangZhaning && unit.hitStep > 0) --unit.hitStep;
        if (isOneCombo && !stepCombo(unit)) return;
    }
}

// Who strikes a chain is three times as quick. When all whom it was meant for have fallen, it ends, and with it the
// frame.
bool GameUnits::stepCombo(EntitySoldier& unit) {
    if (unit.isChaining()) {
        if (nLen_arrTarget == 0) return static_cast<EntityBossNew&>(unit).comboAttackEnd(), false;
        unit.update();
        unit.update();
    } else if (unit.HP <= 0 && std::erase(arrTarget, unit.handle) > 0) {
        --nLen_arrTarget;
    }
    return true;
}

void GameUnits::release(EntitySoldier& unit) {
    lanes.remove(unit);
    if (unit.isGen == BattleGlobal::SOLDIER) fighters.remove(unit);
}

void GameUnits::updateView() {
    for (EntitySoldier& unit : fighters)
        for (int i = unit.isVolleying() || (isOneCombo && unit.isChaining()) ? 3 : 1; i > 0; --i) unit.updateView();
    for (EntityWeapon& weapon : weapons) weapon.updateView(field);
}

void GameUnits::gameOver(int result) {
    status = result;
    for (EntitySoldier* unit : lanes.all()) {
        if (!unit || !unit->valid()) continue;
        if (unit->isGen != BattleGlobal::BOSS)
            unit->show(BattleGlobal::VIEW_STATUS_NORMAL);
        else if (unit->viewStatus <= BattleGlobal::VIEW_STATUS_WALK)
            unit->show(BattleGlobal::VIEW_STATUS_ATT1);
    }
}

// ---- weapons

void GameUnits::createWeapon(const EntitySoldier& from, bool backward) {
    EntityWeapon& weapon = from.isDirect() ? createSword(from, from.attType, from.attHurt, from.ATT_DIST)
                                           : createBomb(from, from.attType, from.attHurt, BattleGlobal::SPD_BOMB);
    weapon.backward = backward;
}

EntityWeapon& GameUnits::createSword(const EntitySoldier& from, int type, int hurt, double reach) {
    const bool isPet = type >= BattleGlobal::SKILL_ATTACK_51;
    const Rule_skill_text* rule = Ini_Rules::ruleSkillDict().find(type);
    if (from.isGen == BattleGlobal::BOSS) field.sound("sword");
    EntityWeapon& sword = weapons.add();
    sword.mode = type;
    sword.att = hurt;
    sword.side = from.side;
    sword.direction = from.direction;
    sword.posX = !isPet ? from.posX : from.direction == 0 ? field.MAPX : field.MAPX + field.setup.SCENE_WIDTH;
    sword.posY = from.posY;
    sword.HP = isPet ? ALL_ON_SCREEN : rule ? rule->nAttackNum : 1;
    sword.collisionWidth = reach;
    sword.owner = from.gId;
    sword.nHitRate = from.nHitRate;
    sword.STIFF_DEAD = 1;
    sword.status = BattleGlobal::WALK;
    return sword;
}

EntityWeapon& GameUnits::createBomb(const EntitySoldier& from, int type, int hurt, double speed) {
    EntityWeapon& bomb = weapons.add();
    bomb.kind = EntityWeapon::BOMB;
    bomb.mode = type;
    bomb.att = hurt;
    bomb.side = from.side;
    bomb.direction = from.direction;
    bomb.posX = from.posX;
    bomb.posY = from.posY - from.gunY();
    bomb._vx = from.direction == 0 ? speed : -speed;
    bomb.HP = 1;
    bomb.collisionWidth = 20;
    bomb.collisionHeight = 18;
    bomb.currentLine = from.currentLine;
    bomb.owner = from.gId;
    bomb.nHitRate = from.nHitRate;
    bomb.STIFF_DEAD = BattleGlobal::FLEN_BOMB;
    bomb.status = BattleGlobal::WALK;
    return bomb;
}

void GameUnits::createBullet(const EntitySoldier& from, const Shot& shot) {
    const Flight* flight = std::ranges::find(FLIGHTS, shot.type, &Flight::type);
    const bool hovers = shot.type == BattleGlobal::SKILL_ATTACK_13 || shot.type == BattleGlobal::SKILL_ATTACK_16;
    EntityWeapon& bullet = weapons.add();
    bullet.kind = EntityWeapon::BULLET;
    bullet.mode = shot.type;
    bullet.att = shot.hurt;
    bullet.side = from.side;
    bullet.direction = shot.direction;
    bullet.posX = shot.x;
    bullet.posY = shot.y;
    bullet._vx = shot.speed * (flight->isRain && from.side == 1 ? -0.62 : std::cos(shot.direction));
    bullet._vy = shot.speed * (flight->isRain && from.side == 1 ? 0.79 : std::sin(shot.direction));
    bullet.HP = 1;
    bullet.collisionWidth = bullet.collisionHeight = 14;
    bullet.owner = from.gId;
    bullet.nHitRate = from.nHitRate;
    bullet.isSkill = shot.type != BattleGlobal::SKILL_ATTACK_21 && shot.type != BattleGlobal::SKILL_ATTACK_22;
    bullet.isWanBullet = shot.isWanBullet;
    bullet.shakeStatus = shot.shake;
    bullet.effectType = shot.effect;
    bullet.currentLine = shot.line;
    bullet.STIFF_DEAD = flight->end;
    bullet.status = BattleGlobal::WALK;
    bullet.isCheck = !hovers && shot.type != BattleGlobal::SKILL_ATTACK_6;
    bullet.ground = shot.shake == BattleGlobal::RIGHT_AND_LEFT ? BattleGlobal::MAP_H : 400 + 100 * field.chance();
    bullet.isCheckLine = hovers || shot.type == BattleGlobal::SKILL_ATTACK_11;
    if (!hovers) return;
    bullet.status = BattleGlobal::NORMAL;
    bullet.stiff_step = 1;
    bullet.isCanhit = false;
    bullet.driftX = static_cast<int>(3 - 6 * field.chance());
    bullet.driftY = static_cast<int>(3 - 6 * field.chance());
    bullet.alpha = 0;
    bullet.scale = 6;
}

void GameUnits::createFirstEffect(int skill, EntityBossNew& caster) {
    if (skill == 0) return;
    field.tell({.kind = BattleEvent::BANNER, .unit = caster.handle, .id = skill});
    banners_.push_back({skill, &caster});
}

// ---- a chain of blows

void GameUnits::setComboTargets(const EntityBossNew& caster) {
    double reach = caster.fightMaxDist();
    if (!caster.isDirect() && field.inScreenHorizontal(caster, 0)) {
        const double inView = caster.posX - field.MAPX;
        reach = (caster.direction == 0 ? field.setup.SCENE_WIDTH - inView : inView) + 100;
    }
    const Lanes::List& among = caster.isDirect() ? lanes.all() : lanes.line(caster.currentLine);
    arrTarget.clear();
    for (const EntitySoldier* unit : Lanes::enemiesAhead(caster, among, reach)) arrTarget.push_back(unit->handle);
    nLen_arrTarget = arrTarget.empty() ? -1 : static_cast<int>(arrTarget.size());
}

std::vector<Handle> GameUnits::getComboTarget(int num) {
    if (num <= 0 || nLen_arrTarget <= 0) return {};
    if (nLen_arrTarget <= num) return arrTarget;
    std::vector<Handle> picked(num);
    for (Handle& one : picked) one = arrTarget[field.random(nLen_arrTarget)];
    return picked;
}

}  // namespace game
