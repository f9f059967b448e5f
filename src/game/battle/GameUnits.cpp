/*
 * Runs the battle's frame and brings fighters and weapons into it. Fighters enter through
 * createEnemy, which puts them both into the list that keeps them and into the lanes through which
 * they are moved and found. Each frame lets the weapons act first, then moves the view, then the
 * fighters, whose new weapons so wait for the next frame. When the steered general falls, release
 * hands his place to the new leader. A chain of blows shares arrTarget and its count between the
 * caster's blows and the frame loop, which ends the chain when the count reaches 0.
 */
#include "game/battle/GameUnits.h"

#include <algorithm>
#include <cmath>

#include "game/battle/EntityTank.h"
#include "game/battle/Halvex.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr double FRONT_AT = 400, TANK_AT = 350;  // where the foremost general walks in the view, and who is steered
constexpr int ALL_ON_SCREEN = 99;

}  // namespace

// ---- who comes

void GameUnits::place(EntitySoldier& unit) {
    lanes.add(unit);
    ++(unit.side == 1 ? enemys : armys);
}

void GameUnits::createEnemy(const NpcArmVo& model, bool isFormation) {
    place(fighters.add(particles->make<EntitySoldier>(BattleGlobal::SOLDIER, *this, model, isFormation)));
}

void GameUnits::createEnemy(const NpcGenVo& model) {
    // The list keeps him and enemyGen only points at him. That holds because release takes none
    // but soldiers out of fighters. update uses enemyGen without asking, so he must be created
    // before the first frame.
    enemyGen = &fighters.add(std::make_shared<EntityBossNew>(*this, model));
    enemyGen->skill_rate = model.skillRate;
    enemyGen->pet_rate = model.petRate;
    place(*enemyGen);
}

void GameUnits::createEnemy(const AssistVo& model) {
    const bool isSteered = model.gen == BattleGlobal::TANK;
    if (isSteered) {
        field.isSendSkill = false;
        tank = &fighters.add(std::make_shared<EntityTank>(*this, model));
    }
    EntityTankTwo& general = isSteered ? *tank : fighters.add(std::make_shared<EntityTankTwo>(*this, model));
    place(general);
    lanes.addGeneral(general);
    // The order of creation counts here: lead() is the first in this list.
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
    // He leaves the lanes before wake moves him, and place then enters him again and adds him to
    // armys.
    lanes.remove(fallen);
    fallen.wake(field.MAPX - BEHIND);
    place(fallen);
    lanes.addGeneral(fallen);
}

// He steps out of his row, and the kills of the fallen count on for him.
void GameUnits::nextTank() {
    // playGenArr must already have the new leader at its front when this is called, and
    // sideAAssist must hold a record with his gId, for the result of the search is used unchecked.
    EntityTankTwo& next = lead();
    AssistVo record = *std::ranges::find(field.setup.sideAAssist, next.gId, &AssistVo::gId);
    record.gen = BattleGlobal::TANK;
    record.x = next.posX;
    record.y = next.posY;
    // Has to come before createEnemy, which points tank at the new one. If the fallen had 3 of a
    // type and the next has 2, he goes on with 5.
    for (const auto& [type, count] : tank->killDic) next.killDic[type] += count;
    lanes.removeGeneral(next);
    lanes.remove(next);
    // The old figure stays in fighters but counts as gone; a steered one made from the record
    // takes over his place, HP and kills.
    next.exist = false;
    createEnemy(record);
    // createEnemy has counted him as one more, yet he is the same man.
    --armys;
    tank->HP = next.HP;
    tank->killDic = next.killDic;
    // createEnemy has put him at the end of the list. He belongs at the front, in place of his old
    // figure, and the second entry goes.
    playGenArr.front() = tank;
    playGenArr.pop_back();
}

bool GameUnits::isTimeFor(std::string_view sound) {
    constexpr int PAUSE = 40;
    // The first sound of its kind is let through and noted. One heard in frame 100 is refused
    // until 139 and heard again in 140; a refusal does not lengthen the pause.
    const auto [last, isFirst] = heardAt_.try_emplace(std::string(sound), frameCount);
    if (!isFirst && frameCount < last->second + PAUSE) return false;
    last->second = frameCount;
    return true;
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
    enemyGen->stepAnnounced();
    updateView();
    endFrame();
}

void GameUnits::endFrame() {
    if (++frameCount % 100 == 0) fighters.ArrayPack(), weapons.ArrayPack(), drops.ArrayPack();
}

void GameUnits::updateBanners() {
    // From the back, so that erasing one does not shift those still to be visited.
    for (std::size_t i = banners_.size(); i-- > 0;)
        if (!banners_[i].update(*this)) banners_.erase(banners_.begin() + static_cast<std::ptrdiff_t>(i));
}

void GameUnits::enemyWalk() {
    for (EntitySoldier* unit : lanes.all())
        if (unit->side == 1) unit->justWalk();
}

// The view follows the foremost general, and never goes back; whom the player steers it follows everywhere.
void GameUnits::moveCamera() {
    const double end = BattleGlobal::MAP_W - field.setup.SCENE_WIDTH;
    if (tank && tank->valid()) {
        constexpr double QUICKEST = 2 * BattleGlobal::MANUALSPEED;
        // The inner clamp finds where the view should be: for posX 900 that is 550, if the map is
        // long enough. The outer one lets it go there no faster than QUICKEST a frame, so a change
        // of the steered general does not make it jump.
        field.MAPX += std::clamp(std::clamp(tank->posX - TANK_AT, 0.0, end) - field.MAPX, -QUICKEST, QUICKEST);
        // Kept up here too, so that the view has no old way to make up for once nobody is steered.
        oldFrontTankPos_ = std::max(oldFrontTankPos_, tank->posX);
        return;
    }
    const EntitySoldier* front = lanes.objFrontSide0;
    if (!front || front->posX <= oldFrontTankPos_) return;
    const double gained = front->posX - oldFrontTankPos_;
    oldFrontTankPos_ = front->posX;
    if (oldFrontTankPos_ < FRONT_AT) return;
    // What he gained, and what he is beyond FRONT_AT in the view. From 500 to 510 with MAPX at
    // 100, that is 10 + 10, and the view goes to 120.
    const double to = field.MAPX + gained + std::max(front->posX - field.MAPX - FRONT_AT, 0.0);
    field.MAPX = std::min(to, end);
}

void GameUnits::updateEnemy() {
    const Lanes::List& all = lanes.all();
    // By index and with the size asked anew, since release can bring a new steered general into
    // the lanes during the loop. Empty places are passed over.
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (!all[i]) continue;
        EntitySoldier& unit = *all[i];
        if (!unit.exist) {
            release(unit);
            continue;
        }
        unit.update();
        // Three steps in one frame while he shoots a volley; updateView gives his picture the same
        // three.
        if (unit.isVolleying()) unit.update(), unit.update();
        if (field.isKuangZhaning && unit.hitStep > 0) --unit.hitStep;
        if (isOneCombo && !stepCombo(unit)) return;
    }
}

// Who strikes a chain is three times as quick. When all whom it was meant for have fallen, it ends, and with it the
// frame.
bool GameUnits::stepCombo(EntitySoldier& unit) {
    if (unit.isChaining()) {
        // Only 0 ends the chain. With −1 it began without a target and runs on. A caster who
        // chains must be an EntityBossNew, as the cast below relies on it.
        if (nLen_arrTarget == 0) {
            static_cast<EntityBossNew&>(unit).comboAttackEnd();
            return false;
        }
        unit.update();
        unit.update();
    } else if (unit.HP <= 0 && std::erase(arrTarget, unit.handle) > 0) {
        // erase finds a handle once only, so a fallen one is not counted down again in later
        // frames.
        --nLen_arrTarget;
    }
    return true;
}

void GameUnits::release(EntitySoldier& unit) {
    lanes.remove(unit);
    // Generals stay in the list, because playGenArr, enemyGen, tank and delayed skills still point
    // at them.
    if (unit.isGen == BattleGlobal::SOLDIER) fighters.remove(unit);
    if (&unit == tank && lead().valid()) nextTank();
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
        // Who commands strikes his pose only from a picture up to VIEW_STATUS_WALK; one already in
        // a later picture keeps it. This rests on the order of those values.
        if (!unit->commands())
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

EntityWeapon& GameUnits::startWeapon(EntityWeapon::Kind kind, const EntitySoldier& from, int type, int hurt) {
    // In the order of EntityWeapon::Kind, which is the index; a new kind needs its name at the
    // same place.
    static constexpr std::string_view NAMES[] = {BattleGlobal::ENTITYNAME_SWORD, BattleGlobal::ENTITYNAME_BOMB,
                                                 BattleGlobal::ENTITYNAME_BULLET, BattleGlobal::ENTITYNAME_MISSILE};
    EntityWeapon& weapon = weapons.add(particles->make<EntityWeapon>(NAMES[kind]));
    weapon.kind = kind;
    weapon.mode = type;
    weapon.att = hurt;
    weapon.side = from.side;
    weapon.direction = from.direction;
    weapon.posX = from.posX;
    weapon.posY = from.posY;
    weapon.HP = 1;
    weapon.owner = from.gId;
    weapon.isHeard = isHeard(from);
    weapon.nHitRate = from.nHitRate;
    weapon.status = BattleGlobal::WALK;
    return weapon;
}

EntityWeapon& GameUnits::createSword(const EntitySoldier& from, int type, int hurt, double reach) {
    const bool isPet = type >= BattleGlobal::SKILL_ATTACK_51;
    const Rule_skill_text* rule = Ini_Rules::ruleSkillDict().find(type);
    if (isHeard(from)) clash("sword");
    EntityWeapon& sword = startWeapon(EntityWeapon::SWORD, from, type, hurt);
    // A pet's blow starts at the edge of the view behind the caster's direction, not at the
    // caster, and so sweeps the screen with a reach of its width.
    if (isPet) sword.posX = from.direction == 0 ? field.MAPX : field.MAPX + field.setup.SCENE_WIDTH;
    // HP is the number of hits that it has left: the rule's number, or one if the type has no
    // rule.
    sword.HP = isPet ? ALL_ON_SCREEN : rule ? rule->nAttackNum : 1;
    sword.collisionWidth = reach;
    sword.STIFF_DEAD = 1;
    return sword;
}

EntityWeapon& GameUnits::createBomb(const EntitySoldier& from, int type, int hurt, double speed) {
    EntityWeapon& bomb = startWeapon(EntityWeapon::BOMB, from, type, hurt);
    bomb.posY -= from.gunY();
    // It flies at the height of the gun, but is drawn by where the shooter's feet are.
    bomb.depth = from.posY;
    bomb._vx = from.direction == 0 ? speed : -speed;
    bomb.collisionWidth = 20;
    bomb.collisionHeight = 18;
    bomb.currentLine = from.currentLine;
    bomb.STIFF_DEAD = BattleGlobal::FLEN_BOMB;
    return bomb;
}

void GameUnits::createBullet(const EntitySoldier& from, const Shot& shot) {
    const bool isHovering = hovers(shot.type), isRain = rainsDown(shot.type), fallsLeft = isRain && from.side == 1;
    EntityWeapon& bullet = startWeapon(EntityWeapon::BULLET, from, shot.type, shot.hurt);
    bullet.direction = shot.direction;
    bullet.posX = shot.x;
    bullet.posY = shot.y;
    // Rain from side 1 comes with a direction of −0.91, which suits its picture; its cosine and
    // sine would send it right and up. These numbers are about those of 0.91 with the first turned
    // round, so it goes left and down.
    bullet._vx = shot.speed * (fallsLeft ? -0.62 : std::cos(shot.direction));
    bullet._vy = shot.speed * (fallsLeft ? 0.79 : std::sin(shot.direction));
    bullet.collisionWidth = bullet.collisionHeight = 14;
    bullet.isSkill = shot.type != BattleGlobal::SKILL_ATTACK_21 && shot.type != BattleGlobal::SKILL_ATTACK_22;
    bullet.isWanBullet = shot.isWanBullet;
    bullet.shakeStatus = shot.shake;
    bullet.effectType = shot.effect;
    bullet.currentLine = shot.line;
    bullet.STIFF_DEAD = shot.type == BattleGlobal::SKILL_ATTACK_12 ? 30 : isRain ? 15 : isHovering ? 20 : 1;
    bullet.isCheck = !isHovering && shot.type != BattleGlobal::SKILL_ATTACK_6;
    // Rain brings another shake than the default and so lands at a height drawn around 400 to 500;
    // the rest may fall to the end of the map.
    bullet.ground = shot.shake == BattleGlobal::RIGHT_AND_LEFT ? BattleGlobal::MAP_H : 400 + 100 * field.chance();
    bullet.isCheckLine = isHovering || shot.type == BattleGlobal::SKILL_ATTACK_11;
    if (shot.type == BattleGlobal::SKILL_ATTACK_11) bullet.scale = 1.5;
    if (!isHovering) return;
    // NORMAL with a running stiff_step is what makes EntityWeapon let it drift. It can hit nobody
    // until stepStatus there gives it a lane and sets isCanhit.
    bullet.status = BattleGlobal::NORMAL;
    bullet.stiff_step = 1;
    bullet.isCanhit = false;
    // The cast cuts towards zero: a chance of 0.25 gives 1.5 and so a drift of 1.
    bullet.driftX = static_cast<int>(3 - 6 * field.chance());
    bullet.driftY = static_cast<int>(3 - 6 * field.chance());
    bullet.alpha = 0;
    bullet.scale = 6;
}

void GameUnits::createMissile(const EntitySoldier& from, const Shot& shot) {
    constexpr double UP = 260, TURNS_QUICKLY = 12;
    EntityWeapon& missile = startWeapon(EntityWeapon::MISSILE, from, shot.type, shot.hurt);
    missile.posX = shot.x;
    missile.posY = shot.y - UP;
    missile.steering.speed = shot.speed;
    // A slow one looks for its way less often: at speed 5 each second frame, from 12 on every
    // frame. The speed must be above 0.
    missile.steering.interval = shot.speed >= TURNS_QUICKLY ? 0 : static_cast<int>(TURNS_QUICKLY / shot.speed);
    // After steering.speed is set, since turnTo works out _vx and _vy from it.
    missile.turnTo(shot.direction);
    missile.life = EntityWeapon::MISSILE_LIFE;
    missile.isSkill = true;
    missile.nHitRate = EntityWeapon::NEVER_EVADED;
    missile.collisionWidth = missile.collisionHeight = 30;
    missile.STIFF_DEAD = BattleGlobal::FLEN_SKILL10;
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
        // A shooter in view reaches to the edge he faces and 100 beyond. In a view 800 wide and
        // standing at 300, that is 600 to the right or 400 to the left.
        reach = (caster.direction == 0 ? field.setup.SCENE_WIDTH - inView : inView) + 100;
    }
    const Lanes::List& among = caster.isDirect() ? lanes.all() : lanes.line(caster.currentLine);
    arrTarget.clear();
    for (const EntitySoldier* unit : Lanes::enemiesAhead(caster, among, reach)) arrTarget.push_back(unit->handle);
    // −1 and not 0, or stepCombo would end the chain before its first blow.
    nLen_arrTarget = arrTarget.empty() ? -1 : static_cast<int>(arrTarget.size());
}

std::vector<Handle> GameUnits::getComboTarget(int num) {
    if (num <= 0 || nLen_arrTarget <= 0) return {};
    if (nLen_arrTarget <= num) return arrTarget;
    std::vector<Handle> picked(num);
    // Drawn anew each time, so one enemy can be picked twice. With no more targets than blows, the
    // whole list was returned above.
    for (Handle& one : picked) one = arrTarget[field.random(nLen_arrTarget)];
    return picked;
}

}  // namespace game
