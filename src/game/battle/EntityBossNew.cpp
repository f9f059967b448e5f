/*
 * Runs the generals of both sides on top of the soldier's frame logic, adding skills, a chain of
 * blows and a double volley. For the enemy's general a clock leads to an announced skill, which
 * stepAnnounced later hands to createFirstEffect; skillFire then puts a general into the SKILL
 * status, and stepSkill lets the effect out at the right frame. Chain and volley are flags that
 * actsAlone checks before any ordinary decision, while strike chooses what a blow creates. Both
 * end in endSpecial, which frees the shared isSendSkill. The player's generals replace update and
 * choose between marching, fighting and changing rows.
 */
#include "game/battle/EntityBossNew.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "game/battle/EntityTank.h"
#include "game/battle/GameUnits.h"
#include "game/battle/Halvex.h"

namespace game {

EntityBossNew::EntityBossNew(GameUnits& units, const PlayMainGenVo& model, int comboLevel)
    : EntitySoldier(units, model), skBigLv_(comboLevel) {
    name = model.Name;
    for (const BattleSkill& skill : model.skillArr) dicSkill[skill.type] = skill.hurt;
    const int pace = isDirect() ? 40 : 30;
    // The random part keeps generals from striking in step: 40 to 79 frames for direct fighters,
    // 30 to 59 for shooters.
    _devision = pace + units.field.random(pace);
    ATT_DIST = 275;
}

bool EntityBossNew::isDecided() const {
    return units_.field.status >= BattleGlobal::STATUS_OVER;
}

// ---- the enemy's general

void EntityBossNew::update() {
    if (!begin || listens()) return;
    if (!isMet_ && units_.field.inScreenHorizontal(*this, 100)) {
        isMet_ = true;
        const char* music = units_.field.chance() > 0.5 ? "bossBegin1" : "bossBegin2";
        units_.field.tell({.kind = BattleEvent::MUSIC, .text = music});
        units_.field.log("BOSS出场，当前位置：（{0}，{1}）", posX, posY);
    }
    // Comes before stepStatus so that the skill clock also runs while he strikes or reels.
    stepSkillTime();
    const bool isFree = stepStatus();
    // A light blow that doesn't throw him back leaves him free to act, although stepStatus still
    // reports him busy.
    const bool isOnlyHurt = status == BattleGlobal::HURT && backStep_ == 0 && !units_.field.isKuangZhaning;
    if ((!isFree && !isOnlyHurt) || isDecided()) return;
    if (bComboShoot) return updateShoot();
    ++_lasttime;
    if (actsAlone()) return;
    if (isDirect() ? units_.lanes.checkFight(*this, true) : units_.lanes.checkFightInLine(*this))
        attack();
    else
        approach();
}

// His own skills and his pet's take turns.
void EntityBossNew::stepSkillTime() {
    constexpr int CD_TIME = 450;  // frames
    // The increment stands last, so the clock pauses, without being reset, whenever an earlier
    // condition holds. It doesn't start until attack() has set isCanAtt_ for the first time.
    if (!isCanAtt_ || HP <= 0 || units_.field.isKuangZhaning || ++_bossStep_ < CD_TIME) return;
    _bossStep_ = 0;
    isShowSkill_ = units_.field.random(100) <= (isPetTurn_ ? pet_rate : skill_rate);
    if (isShowSkill_) announce(isPetTurn_);
    // The turn passes even if the roll failed, so a missed skill isn't tried again until the other
    // kind has had its 450 frames.
    isPetTurn_ = !isPetTurn_;
}

// Without a skill of this kind he comes back to the last one.
void EntityBossNew::announce(bool ofPet) {
    BattleField& field = units_.field;
    next.CD_time = field.random(100) < 50 ? 75 : 150;
    std::vector<int> skills;
    for (const BattleSkill& skill : field.setup.sideBGen.skillArr)
        if (skill.type != 0 && (skill.type >= BattleGlobal::SKILL_ATTACK_51) == ofPet) skills.push_back(skill.type);
    if (!skills.empty()) next.type = skills[field.random(static_cast<int>(skills.size()))];
    // Zero means that no skill has been chosen so far, so there is nothing to fall back on.
    if (next.type == 0) return;
    next.isShown = true;
    next.step = 0;
}

void EntityBossNew::stepAnnounced() {
    if (HP <= 0) next.isShown = false;
    // With CD_time 75 the calls that find step 0 to 74 wait and the next one casts. Until then his
    // death, or hitMe, can withdraw the skill.
    if (!next.isShown || next.step++ < next.CD_time) return;
    next.isShown = false;
    units_.createFirstEffect(next.type, *this);
}

void EntityBossNew::attack() {
    isCanAtt_ = true;
    // A failed checkAtt shows the normal view, which would cut the hurt animation short, so the
    // view is kept to be put back. Only the long kind of pain, with STIFF_HURT equal to
    // hurtFrames, is restored.
    const std::pair seen(viewStatus, viewStep);
    if (!checkAtt() && status == BattleGlobal::HURT && STIFF_HURT == acts_->hurtFrames)
        std::tie(viewStatus, viewStep) = seen;  // pain is seen to its end
}

void EntityBossNew::approach() {
    attCancel();
    const EntitySoldier* enemy = units_.lanes.getEnemy(*this);
    // Off the screen he neither hesitates nor follows a lane: with the count at zero and no lane
    // to change, waits() lets him walk on at once.
    if (!units_.field.inScreenHorizontal(*this, 0)) {
        nCheckTime_ = 0;
        bCheckWalk_ = true;
        bChangeLine_ = false;
    }
    if (!bCheckWalk_) plan(enemy);
    direction = 1;
    if (bCheckWalk_ && waits()) return;
    if (!inMap() || isDirect() || (enemy && posX - enemy->posX > fightDist())) status = BattleGlobal::WALK;
    if (status != BattleGlobal::WALK) return;
    walk();
    // He may come here with a light hurt still running; without this, stepStatus would go on
    // counting it while he walks.
    stiff_step = 0;
    posX += _vx;
}

// He follows his enemy into the lane, or hesitates.
void EntityBossNew::plan(const EntitySoldier* enemy) {
    if (nCheckTime_ > 0) {
        --nCheckTime_;
        return;
    }
    bCheckWalk_ = true;
    // The count serves two phases in turn: 30 frames of walking before plan() decides, then 30 in
    // which waits() holds him or lets him go on.
    nCheckTime_ = CHECKTIMES;
    bChangeLine_ = enemy && enemy->currentLine != currentLine;
    // An enemy in another lane makes him pause before he changes; otherwise he pauses in half of
    // the cases, for rolls of 5 to 9.
    bWait_ = bChangeLine_ || units_.field.random(10) > 4;
    if (bChangeLine_) changeLane(enemy->currentLine, BattleGlobal::LINE_ROW_GAP - 5);
}

bool EntityBossNew::waits() {
    if (nCheckTime_ > 0) {
        --nCheckTime_;
        if (bWait_ && status != BattleGlobal::HURT) {
            stand();
            stiff_step = 0;
        }
        return bWait_;
    }
    const bool isOnHisWay = bChangeLine_;
    if (isOnHisWay) {
        stiff_step = 0;
        if (!stepLane()) return true;
        stand();
    }
    nCheckTime_ = CHECKTIMES;
    bWait_ = bChangeLine_ = bCheckWalk_ = false;
    // True in the frame of arrival, so that he doesn't also step forward in it.
    return isOnHisWay;
}

// ---- blows

bool EntityBossNew::checkAtt() {
    if (!beginsBlow()) return false;
    // The number follows the view of the blow: a direct fighter's first gives "sword1", a
    // shooter's third "bomb3".
    if (units_.isHeard(*this))
        units_.clash((isDirect() ? "sword" : "bomb") + std::to_string(viewStatus - BattleGlobal::VIEW_STATUS_ATT1 + 1));
    return true;
}

bool EntityBossNew::beginsBlow() {
    const bool isFirst = _nowAttId == 0;
    // These prepaid blows skip both the pace and the dice of the base class. They are spent only
    // on the first blow of a row, as the others follow by themselves.
    if (isFirst && nIndirAttNum_ > 0) {
        --nIndirAttNum_;
        return startBlow(BattleGlobal::VIEW_STATUS_ATT1, true);
    }
    if (!EntitySoldier::checkAtt()) return false;
    // Prepaid shots return above and never reach this line, so they can't refill their own count.
    if (isFirst && isGen == BattleGlobal::BOSS && !isDirect()) nIndirAttNum_ = 2;  // he shoots three times in a row
    return true;
}

void EntityBossNew::strike() {
    if (bComboAttack) return createComboSkill(units_, *this);
    if (!bComboShoot) return units_.createWeapon(*this, isLastBlow());
    createComShoot(units_, *this);
    // Counted when the shot leaves, not when it begins, so a volley interrupted before its effect
    // is started again by updateShoot.
    --shootNum;
}

int EntityBossNew::STIFF_ATT() const {
    constexpr int LAST_BLOW_PAUSE = 15;
    if (!bComboAttack || !isDirect()) return blow().frames;
    // comboLogic lowers iClickNum as soon as a blow has begun, so 1 means the blow before the
    // last: the pause comes just ahead of the final one.
    return (*blows_)[std::min<std::size_t>(1, blows_->size() - 1)].frames + (iClickNum == 1 ? LAST_BLOW_PAUSE : 0);
}

// The enemy's can't be beaten while whom the player steers lies dead.
int EntityBossNew::countHit(int at, double dir) const {
    // With no damage the base hitMe doesn't make him reel either.
    const bool isSafe = isGen == BattleGlobal::BOSS && units_.tank && !units_.tank->valid();
    return invincible || isSafe ? 0 : EntitySoldier::countHit(at, dir);
}

void EntityBossNew::hitMe(int at, const EntityWeapon& weapon) {
    EntitySoldier::hitMe(at, weapon);
    // A skill that hits him after a successful roll, or any hit during a chain, costs him the
    // announced skill and all the progress of his clock.
    if (isGen != BattleGlobal::BOSS || !((isShowSkill_ && weapon.isSkill) || units_.isOneCombo)) return;
    _bossStep_ = 0;
    next.isShown = false;
}

// ---- skills

void EntityBossNew::skillFire(int value) {
    skillType = value;
    // A skill missing from the map is entered with damage 0.
    skillHurt = dicSkill[value];
    _lasttime = 0;
    stiff_step = 1;
    status = BattleGlobal::SKILL;
    restart(isDirect() ? BattleGlobal::VIEW_STATUS_ATT3 : BattleGlobal::VIEW_STATUS_ATT1);
}

void EntityBossNew::stepSkill() {
    constexpr int ASSAULT_FRAMES = 30;
    if (status == BattleGlobal::ASSAULT) {
        if (stiff_step != ASSAULT_FRAMES) return;
        stiff_step = 0;
        status = BattleGlobal::NORMAL;
        invincible = false;
        return;
    }
    // SKILL_ATTACK_5 goes to creatHalvex on every frame and doesn't reach the ending below; other
    // skills go there once, at takeEffect.
    if (skillType == BattleGlobal::SKILL_ATTACK_5 || stiff_step == blow().takeEffect) return creatHalvex(units_, *this);
    if (stiff_step < blow().frames) return;
    stiff_step = 0;
    status = BattleGlobal::NORMAL;
    attCancel();
}

bool EntityBossNew::actsAlone() {
    // His own chain must be checked first: it sets isOneCombo too, and the next check would leave
    // him standing because of his own flag.
    if (bComboAttack) {
        comboLogic();
        return true;
    }
    if (units_.isOneCombo || units_.field.isKuangZhaning) {
        if (viewStatus != BattleGlobal::VIEW_STATUS_HURT) show(BattleGlobal::VIEW_STATUS_NORMAL);
        return true;
    }
    if (bComboShoot) {
        updateShoot();
        return true;
    }
    return false;
}

void EntityBossNew::comboAttackBegin() {
    invincible = bComboAttack = units_.isOneCombo = true;
    attCancel();
    _devision = stiff_step = 0;
    units_.setComboTargets(*this);
    iClickNum = units_.nLen_arrTarget > 0 ? 5 + skBigLv_ : 3;
    // A direct fighter needs one prepaid blow for each row of three, a shooter one for each shot.
    // A chain of 5 gives round(1.67) = 2: blows 1 and 4 begin rows, and the fifth is started by
    // comboLogic itself.
    nIndirAttNum_ = isDirect() ? static_cast<int>(std::lround(iClickNum / 3.0)) : iClickNum;
}

void EntityBossNew::comboLogic() {
    if (iClickNum == 0) return comboAttackEnd();
    // Set again with each blow because the end of another general's chain clears this shared flag.
    units_.isOneCombo = true;
    if (iClickNum == 1) {
        startBlow(BattleGlobal::VIEW_STATUS_ATT3, true);
        units_.bLastHit = true;
    } else {
        checkAtt();
    }
    --iClickNum;
}

void EntityBossNew::comboAttackEnd() {
    units_.isOneCombo = bComboAttack = invincible = false;
    // Prepaid blows that are left over must not leak into the ordinary fight.
    iClickNum = nIndirAttNum_ = 0;
    endSpecial();
}

void EntityBossNew::comShootBegin() {
    attCancel();
    _devision = stiff_step = 0;
    bComboShoot = true;
    shootNum = 2;
}

void EntityBossNew::updateShoot() {
    if (shootNum > 0) {
        startBlow(BattleGlobal::VIEW_STATUS_ATT1, true);
        return;
    }
    bComboShoot = false;
    endSpecial();
}

// From now on he is quicker.
void EntityBossNew::endSpecial() {
    attCancel();
    // Replaces the pace from the constructor for good; the next try comes once more than 10 frames
    // have been counted.
    _devision = 10;
    _lasttime = stiff_step = 0;
    status = BattleGlobal::NORMAL;
    units_.field.isSendSkill = false;
}

// ---- the player's generals

EntityTankTwo::EntityTankTwo(GameUnits& units, const AssistVo& model) : EntityBossNew(units, model, model.SkBigLv()) {
    gId = model.gId;
    _devision = isDirect() ? 40 : 20 + units.field.random(10);
    archerDist = 800;
    begin = true;
    invincible = false;
}

void EntityTankTwo::update() {
    // stepStatus comes first, so a blow already begun is finished even while somebody speaks.
    if (!stepStatus() || listens() || isDecided()) return;
    ++_lasttime;
    if (actsAlone() || (!isChangingLine() && !marches())) return;
    attCancel();
    if (isChangingLine()) {
        stepLane();
        return;
    }
    // Doubled when he is more than 100 pixels off the screen, so that he catches up.
    posX += units_.field.inScreenHorizontal(*this, 100) ? _vx : 2 * _vx;
    if (posX <= BattleGlobal::X_MAX_TANK) return;
    posX = BattleGlobal::X_MAX_TANK;
    stand();
}

bool EntityTankTwo::marches() {
    Lanes& lanes = units_.lanes;
    if (isDirect() ? lanes.checkDirTwoWalkFront(*this) : lanes.checkInDirectTwoWalkFront(*this)) {
        walk();
        return true;
    }
    // Direct fighters always end in this branch; only a shooter with no enemy in his lane goes on
    // to look for another row.
    if (isDirect() || lanes.checkEnemysInLine(*this)) {
        if (isDirect() ? lanes.checkFight(*this) : lanes.checkFightInLine(*this))
            checkAtt();
        else
            stand();
        return false;
    }
    const int line = lanes.getTwoDestLine(*this);
    if (line == Lanes::NO_LINE) {
        stand();
        return false;
    }
    // The flag is lent to changeLane; endLane gives it back on arrival or death.
    changeLane(line, BattleGlobal::LINE_ROW_GAP, &lanes.isTwoChangingLine);
    return true;
}

// Shooters reach as far as the player sees.
double EntityTankTwo::fightDist() const {
    const BattleField& field = units_.field;
    if (isDirect() || !field.inScreenHorizontal(*this, 0)) return EntitySoldier::fightDist();
    // The distance from him to the right edge of the screen, plus 50. At 300 on a scene 960 wide
    // that is 710.
    return field.setup.SCENE_WIDTH - (posX - field.MAPX) + 50;
}

void EntityTankTwo::wake(double x) {
    posX = x;
    HP = HpMax;
    exist = true;
    alpha = 1;
    stiff_step = 0;
    attCancel();
    stand();
}

}  // namespace game
