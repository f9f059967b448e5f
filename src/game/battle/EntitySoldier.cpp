/*
 * Moves one fighter through his frame: what can't be interrupted comes first, then the decision to
 * walk, strike or change the lane, then the movement. The counter stiff_step ties it together:
 * above zero a blow, pain, death or skill is running and stepStatus owns the frame; at zero he is
 * free. Blows received come in through hitMe or cutHitBlood, which take life and may start such a
 * state anew. What is seen runs on its own counter in updateView, apart from the state that
 * decides.
 */
#include "game/battle/EntitySoldier.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/battle/GameUnits.h"

namespace game {
namespace {

constexpr double SOLDIER_HEIGHT = 115, GENERAL_HEIGHT = 175;
constexpr int FIRESPEED_NPC_DIRECT = 24, FIRESPEED_NPC_INDIRECT = 36;
constexpr int FADES_FROM = 45;  // frames after his death
// Pixels for each BackType, which counts from 1; stepBack applies them twice.
constexpr double DEST[] = {15, 20, 60, 100};

const FramesData USUAL{.attData = {{{{14, 6}, {13, 5}, {15, 6}}, {{16, 13, 0, 110}}}}, .hurtFrames = 16};

const FramesData& actsOf(const ZovadIzizData& setup, const HalvexRoleBaseVo& model) {
    const bool isSoldier = model.gen == BattleGlobal::SOLDIER;
    const auto found = setup.acts.find((isSoldier ? "sol_" : "gen_") + std::to_string(model.Type));
    // Falling back also for an empty list guarantees at least one blow, without which blow() and
    // the modulo in attCombo would fail.
    return found == setup.acts.end() || found->second.attData[model.soldierType()].empty() ? USUAL : found->second;
}

}  // namespace

EntitySoldier::EntitySoldier(GameUnits& units, const HalvexRoleBaseVo& model, bool formation)
    : isGen(model.gen),
      HpMax(model.Hp),
      defend(model.Defend),
      level(model.level),
      attType(model.AttType),
      attHurt(model.Att),
      attackRate(model.AttackRate),
      soldierType(model.soldierType()),
      nHitRate(model.level + model.nEvade),
      standHeight(isGen == BattleGlobal::SOLDIER ? SOLDIER_HEIGHT : GENERAL_HEIGHT),
      isFormation(formation),
      units_(units),
      acts_(&actsOf(units.field.setup, model)),
      _speed(model.speed) {
    // Needs acts_, and sets blows_, on which every later call of blow() depends.
    changeAttType(soldierType);
    mode = model.Type;
    side = model.side;
    posX = model.x;
    posY = model.y;
    HP = HpMax;
    direction = side == 0 ? 0 : std::numbers::pi;
    _vx = side == 0 ? _speed : -_speed;
    STIFF_DEAD = isGen == BattleGlobal::SOLDIER ? 60 : 120;
    const bool isMounted = model.HorseType >= 0;
    collisionWidth = isMounted ? 60 : 40;
    collisionHeight = isMounted ? 80 : 250;
    const int pace = isDirect() ? FIRESPEED_NPC_DIRECT : FIRESPEED_NPC_INDIRECT;
    // 24 to 47 frames for direct fighters, 36 to 71 for shooters, so that a crowd doesn't strike
    // in unison.
    _devision = _devisionOrigin = pace + units.field.random(pace);
}

// ---- his frame

void EntitySoldier::update() {
    if (!stepStatus() || listens()) return;
    if (units_.status == BattleGlobal::GAMEUNITS_WIN) return flee();
    if (units_.isOneCombo || units_.field.isKuangZhaning) return show(BattleGlobal::VIEW_STATUS_NORMAL);
    ++_lasttime;
    if (!isChangingLine() && !decide()) return;
    direction = side;
    if (isChangingLine())
        stepLane();
    else if (status == BattleGlobal::WALK)
        posX += _vx;
}

// Whether he moves.
bool EntitySoldier::decide() {
    // Walking comes before fighting, and a change of lane is considered only when there is neither
    // a gap ahead nor somebody to fight.
    Lanes& lanes = units_.lanes;
    if (side == 0 ? lanes.checkGapInFrontRight(*this) : lanes.checkGapInFrontLeft(*this)) {
        constexpr double FIRST = BattleGlobal::X_MIN_SOLIDER, LAST = BattleGlobal::X_MAX_SOLIDER;
        const bool hasArrived = direction == 0 ? posX >= LAST : direction == 1 && posX <= FIRST;
        if (!hasArrived) {
            walk();
            return true;
        }
        posX = direction == 0 ? LAST : FIRST;
        stand();
        return false;
    }
    if (isDirect() ? lanes.checkFight(*this, true) : lanes.checkFightInLine(*this)) {
        // A direct fighter who doesn't lead his line tries three times as seldom: 90 frames
        // instead of 30.
        _devision = !isDirect() || lanes.isLineLeader(*this) ? _devisionOrigin : 3 * _devisionOrigin;
        checkAtt();
        return false;
    }
    // About one frame in a hundred gets as far as asking for another lane.
    const int line = units_.field.chance() * 100 > 1 ? Lanes::NO_LINE : lanes.getSoliderChangeLine(*this);
    if (line == Lanes::NO_LINE) {
        stand();
        return false;
    }
    changeLane(line, BattleGlobal::LINE_ROW_GAP,
               side == 0 ? &lanes.hasSoldier0ChangeLine : &lanes.hasSoldier1ChangeLine);
    return true;
}

void EntitySoldier::flee() {
    if (side == 0 || !units_.field.inScreenHorizontal(*this, 100)) return show(BattleGlobal::VIEW_STATUS_NORMAL);
    direction = 0;
    walk();
    // The beaten side runs to the right, against its usual _vx, at four times its speed.
    posX += 4 * _speed;
}

void EntitySoldier::justWalk() {
    if (isFormation) return;
    walk();
    posX += _vx;
}

// ---- changing the lane

void EntitySoldier::changeLane(int line, double pixelsALane, bool* turn) {
    nDestLine_ = line;
    // The way is counted in pixels: from lane 0 to lane 2 at 45 pixels a lane makes 90, and
    // stepLane takes the size of _vy off it each frame.
    laneLeft_ = std::abs(line - currentLine) * pixelsALane;
    _vy = line > currentLine ? BattleGlobal::VERTICALSPEED : -BattleGlobal::VERTICALSPEED;
    laneTurn_ = turn;
    if (turn) *turn = true;
}

bool EntitySoldier::stepLane() {
    walk();
    posY += _vy;
    laneLeft_ -= std::abs(_vy);
    if (laneLeft_ > 0) return false;
    units_.lanes.changeLine(*this, nDestLine_);
    endLane();
    return true;
}

void EntitySoldier::endLane() {
    laneLeft_ = _vy = 0;
    // Also reached from survives(), so that one who dies on the way doesn't keep the turn from the
    // others.
    if (laneTurn_) *laneTurn_ = false;
    laneTurn_ = nullptr;
}

bool EntitySoldier::listens() {
    if (units_.field.status != BattleGlobal::STATUS_SPEECH) return false;
    show(BattleGlobal::VIEW_STATUS_NORMAL);
    return true;
}

// ---- what can't be interrupted

bool EntitySoldier::stepStatus() {
    // Zero is the only free state. The frame in which a state ends still returns false, so he acts
    // from the next one on.
    if (stiff_step == 0) return true;
    if (status == BattleGlobal::ATT1 && stiff_step == blow().takeEffect) {
        strike();
    } else if (status == BattleGlobal::ATT1 && stiff_step >= STIFF_ATT()) {
        stiff_step = 0;
        // Moves on to the next blow of the row, and after the last back to 0, where checkAtt asks
        // for time and luck again.
        attCombo();
    } else if (status == BattleGlobal::HURT && stiff_step >= STIFF_HURT) {
        stiff_step = 0;
    } else if (status == BattleGlobal::DEAD && stiff_step == STIFF_DEAD) {
        stiff_step = 0;
        exist = false;
    } else if (status == BattleGlobal::SKILL || status == BattleGlobal::ASSAULT) {
        // The override may set stiff_step to 0 to end the skill, which is why the counter is
        // tested again below.
        stepSkill();
    }
    if (stiff_step > 0) {
        stepBack();
        ++stiff_step;
    } else {
        backStep_ = 0;
    }
    return false;
}

void EntitySoldier::strike() {
    units_.createWeapon(*this, false);
}

// The first blow of a row waits for its time and for luck; the others follow at once.
bool EntitySoldier::checkAtt() {
    // There are three views of blows; a longer row repeats the third.
    if (_nowAttId > 0) return startBlow(BattleGlobal::VIEW_STATUS_ATT1 + std::min(_nowAttId, 2));
    if (_lasttime > _devision) {
        // Reset before the dice, so a failed roll costs a whole further wait.
        _lasttime = 0;
        if (units_.field.random(100) < attackRate) return startBlow(BattleGlobal::VIEW_STATUS_ATT1);
    }
    show(BattleGlobal::VIEW_STATUS_NORMAL);
    return false;
}

bool EntitySoldier::startBlow(int view, bool anew) {
    stiff_step = 1;
    status = BattleGlobal::ATT1;
    anew ? restart(view) : show(view);
    return true;
}

void EntitySoldier::changeAttType(int type, int specifyNum) {
    blows_ = &acts_->attData[type];
    // The default of 99 takes the whole list; a smaller number keeps only the first blows.
    _attNum = std::min(static_cast<int>(blows_->size()), specifyNum);
    attCancel();
}

// ---- being struck

int EntitySoldier::countHit(int at, double dir) const {
    // The defence is taken off after the increase: a blow of 100 against 30 leaves 70 from the
    // front and 120 from behind. It never falls below zero, so no blow can heal.
    const int felt = direction == dir ? static_cast<int>(at * 1.5) : at;  // from behind
    return std::max(felt - defend, 0);
}

void EntitySoldier::hitMe(int at, const EntityWeapon& weapon) {
    showHit(weapon);
    if (weapon.kind != EntityWeapon::BULLET && (weapon.isHeard || units_.isHeard(*this)))
        units_.clash(weapon.kind == EntityWeapon::SWORD ? "sword" : "bomb");
    // The damage is done in any case; the enemy's general in the middle of a blow merely doesn't
    // reel unless a skill hits him.
    if (!survives(at, weapon.owner) || (isSteady() && !weapon.isSkill)) return;
    if (status == BattleGlobal::SKILL || at == 0) return;

    // Must precede throwBack: it starts the stiff frames during which stepBack moves him.
    hurt(weapon.backward || weapon.isSkill);
    if (weapon.isSkill)
        throwBack(BackType3, weapon.side == 0);
    else if (weapon.backward && !commands())
        throwBack(BackType2, weapon.side == 0);
}

void EntitySoldier::showHit(const EntityWeapon& weapon) {
    const int frames = weapon.effectType == BattleGlobal::SKILL_EFFECT_8 ? 25 : 28;
    if (weapon.effectType) units_.effect(weapon.effectType, *this, frames, weapon.direction);
}

void EntitySoldier::cutHitBlood(int at) {
    if (units_.isHeard(*this)) units_.clash("sword");
    // The strokes have no weapon, so the kill is credited to the lead general.
    if (!survives(at, units_.lead().gId) || isSteady() || status == BattleGlobal::SKILL || at == 0) return;
    hurt(true);
    throwBack(BackType3, true);
}

void EntitySoldier::hitSweep() {
    // Takes no life; that is done together in cutHitBlood. Somebody already shown as hurt isn't
    // started over by each stroke.
    if (viewStatus != BattleGlobal::VIEW_STATUS_HURT) hurt(true);
}

bool EntitySoldier::survives(int at, int owner) {
    HP -= at;
    if (HP > 0) {
        // With 200 points of life the bar appears at 130 or less.
        if (!commands() && HP <= 0.65 * HpMax) isCreatBloodTrough = true;
        return true;
    }
    HP = 0;
    // The lane is given up before fall() reports the death, so the turn is already free by then.
    endLane();
    dead();
    units_.fall(*this, owner);
    return false;
}

void EntitySoldier::hurt(bool isThrown) {
    stiff_step = 1;
    status = BattleGlobal::HURT;
    // With 16 hurt frames a thrown fighter is stiff for 16, one merely shaken for 8.
    STIFF_HURT = isThrown ? acts_->hurtFrames : acts_->hurtFrames / 2;
    if (isThrown)
        restart(BattleGlobal::VIEW_STATUS_HURT);
    else
        units_.field.tell({.kind = BattleEvent::SHAKEN, .unit = handle});
    // Pain breaks the row, so his next blow is the first again and has to wait for its time.
    attCancel();
}

void EntitySoldier::throwBack(BackType type, bool toTheRight) {
    back_ = toTheRight ? DEST[type - 1] : -DEST[type - 1];
    backStep_ = 1;
}

void EntitySoldier::stepBack() {
    if (backStep_ == 0) return;
    // The whole throw happens in two frames: type 3 moves him 2 × 60 = 120 pixels. If the
    // stiffness ends earlier, stepStatus drops the rest.
    if (backStep_ == 4 || backStep_ == 5) posX += back_;
    posX = std::clamp<double>(posX, BattleGlobal::X_MIN_TANK, BattleGlobal::MAP_W);
    ++backStep_;
}

// ---- what is seen

void EntitySoldier::updateView() {
    ++viewStep;
    if (viewStatus == BattleGlobal::VIEW_STATUS_DEAD) {
        // At 0.07 a frame he is gone after 15 frames, so a soldier who begins at 45 has vanished
        // by the 60 of his STIFF_DEAD.
        if (stiff_step >= FADES_FROM) alpha = std::max(alpha - 0.07, 0.0);
        return;
    }
    int length = acts_->hurtFrames - 1;
    if (viewStatus < BattleGlobal::VIEW_STATUS_HURT) return;  // these go on and on
    // The view may stand for a third blow that the list doesn't have; then the last one gives the
    // length.
    if (viewStatus >= BattleGlobal::VIEW_STATUS_ATT1)
        length =
            (*blows_)[std::min<std::size_t>(viewStatus - BattleGlobal::VIEW_STATUS_ATT1, blows_->size() - 1)].frames;
    if (viewStep >= length) {
        restart(BattleGlobal::VIEW_STATUS_NORMAL);
        viewStep = 0;
    }
}

}  // namespace game
