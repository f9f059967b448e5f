/*
 * Runs one battle, a step per frame, and takes the player's actions between steps. The status
 * leads through it: BEGIN lets the enemy march in, GAME fights until one side has lost its
 * general, OVER plays on at half speed, and FINAL reports the result once while the units keep
 * moving. Setup, status, events and money lie in field_, which the units, the buttons and the
 * swipe work on together. Actions check the status themselves and return whether they took effect,
 * so callers may simply try them. At the end halvexOver gathers the result, and digest sums up the
 * state for comparing runs.
 */
#include "game/battle/BattleContext.h"

#include <algorithm>
#include <cmath>

#include "game/battle/EntityTank.h"
#include "game/battle/Halvex.h"

namespace game {
namespace {

constexpr int SLOW_AFTER_WIN = 90, SLOW_AFTER_LOSS = 20;  // updates, every second frame one
// Distances to either side: a drop is hit within a square 136 wide, an enemy within a box of 160
// by 300.
constexpr double DROP_TAP = 68, ENEMY_TAP_WIDTH = 80, ENEMY_TAP_HEIGHT = 150;
constexpr double ARROW_ANGLE = 1.05, ARROW_LEAD = 49;

// The ways a screen shakes, as directions.
constexpr ScenePoint SHAKES[] = {
    {1, 0}, {0, 1}, {0.999833, 0.018276}, {0.999906, 0.013707}, {0.999833, -0.018276}, {0.999906, -0.013707}};

}  // namespace

BattleContext::BattleContext(ZovadIzizData setup)
    : field_(std::move(setup)), units_(field_), demiurge_(units_), bar_(field_), swipe_(units_) {
    // The callbacks hold `this`, so the battle must stay at its address. They are set before
    // anything is generated.
    units_.PLAY_KILL_ENEMY = [this](const EntitySoldier& fallen, int gId) { killed(fallen, gId); };
    units_.ENEMY_KILL_PLAY = [this](EntityTankTwo& fallen) { lost(fallen); };
    demiurge_.setData();
    demiurge_.generate();
    for (const AssistVo& general : field_.setup.sideAAssist) bar_.addGeneral(general);
    field_.tell({.kind = BattleEvent::MUSIC, .text = "fight" + std::to_string(field_.random(4))});
}

// ---- the frame

void BattleContext::step() {
    field_.passTime();
    swipe_.update();
    switch (field_.status) {
        case BattleGlobal::STATUS_BEGIN:
            begin();
            break;
        case BattleGlobal::STATUS_GAME:
            fight();
            break;
        case BattleGlobal::STATUS_OVER:
            slowDown();
            break;
        default:
            updataUnits();
    }
    // events_ now holds what this step told, and also what the player's actions told since the
    // last one. It lasts until the next step; field_ gets the old list back to be emptied.
    std::swap(events_, field_.events);  // with their room for the next ones
    field_.events.clear();
}

// The enemy has marched for a while when the curtain rises.
void BattleContext::begin() {
    // As many updates as the army needs to walk the part of the map outside the screen, all within
    // a single frame. If that part were 1200 and the speed 2, it would be 600. Only the enemy's
    // side moves.
    const int steps = static_cast<int>((BattleGlobal::MAP_W - field_.setup.SCENE_WIDTH) / BattleGlobal::ARMYSPEED);
    for (int i = 0; i < steps; ++i) {
        demiurge_.update();
        units_.enemyWalk();
    }
    field_.status = BattleGlobal::STATUS_GAME;
}

// Who has no general left has lost, also when the enemy's general fell in the same moment.
void BattleContext::fight() {
    if (!units_.lead().valid())
        decide(BattleGlobal::GAMEUNITS_LOSE);
    else if (!units_.enemyGen->valid())
        decide(BattleGlobal::GAMEUNITS_WIN);
    else
        updataUnits();
}

// The one way into OVER, for a fallen general as well as for giving up. Result, status and
// countdown are set before the units hear of it.
void BattleContext::decide(int result) {
    field_.halvexResult = result;
    field_.status = BattleGlobal::STATUS_OVER;
    overCount_ = result == BattleGlobal::GAMEUNITS_WIN ? SLOW_AFTER_WIN : SLOW_AFTER_LOSS;
    units_.gameOver(result);
}

void BattleContext::slowDown() {
    // Odd frames are left out, so the 90 updates after a win take 180 frames and the 20 after a
    // loss take 40. FINAL is set after the last update, which leaves the report to the next step.
    if (++frameCount_ % 2 == 1) return;
    updataUnits();
    if (--overCount_ == 0) field_.status = BattleGlobal::STATUS_FINAL;
}

void BattleContext::updataUnits() {
    // Reached in FINAL through the default case of step; isSend_ keeps the report and its sound
    // from being repeated each frame.
    if (field_.status == BattleGlobal::STATUS_FINAL && !isSend_) {
        isSend_ = true;
        const bool isWon = field_.halvexResult == BattleGlobal::GAMEUNITS_WIN;
        field_.log(isWon ? "战斗结束：战斗胜利" : "战斗结束：战斗失败");
        field_.tell({.kind = BattleEvent::REPORT});
        field_.sound(isWon ? "win" : "lose");
    }
    swipe_.updateWindow();
    // Stands still once the leader has no life left.
    if (units_.lead().HP > 0) demiurge_.update();
    units_.update();
    // Arrow and skill buttons wait while the swipe is on.
    if (!field_.isKuangZhaning) {
        arrow_.update();
        bar_.update();
    }
    if (units_.shake.isShakeing) updataShakeEffect();
    // Comes last, so that it sees where the units stand after this update.
    lookBeyond();
}

// A strong army stands at the end of the map; the picture follows it there, so that its enemies are seen. The swipe is
// aimed without that.
void BattleContext::lookBeyond() {
    constexpr double MIDDLE = 400, FARTHEST = 200, EACH = 12;
    const EntitySoldier* front = units_.lanes.objFrontSide0;
    // Without a swipe the shift stays as it is, and the clamp below uses it as lower bound, so it
    // only grows. During a swipe it goes back to 0. It never passes FARTHEST, which keeps the
    // clamp's bounds in order.
    double wanted = swipe_.phase == KuangZhan::NONE ? beyond_ : 0;
    if (front && swipe_.phase == KuangZhan::NONE && field_.MAPX == BattleGlobal::MAP_W - field_.setup.SCENE_WIDTH)
        wanted = std::clamp(front->posX - field_.MAPX - MIDDLE, wanted, FARTHEST);
    // Glides by at most 12 per update. With the front soldier 520 from the map's left edge on
    // screen, 120 is wanted and reached from 0 in ten updates.
    beyond_ += std::clamp(wanted - beyond_, -EACH, EACH);
    field_.sceneX = field_.MAPX + beyond_;
}

void BattleContext::updataShakeEffect() {
    const std::vector<int>& pattern = BattleGlobal::SHAPE_ARRAY[units_.shake.type];
    // One entry per update; the update after the last entry only rewinds and ends the shake.
    // shake.status has to be an index into SHAKES.
    if (screenStep_ == static_cast<int>(pattern.size())) {
        screenStep_ = 0;
        units_.shake.isShakeing = false;
        return;
    }
    const ScenePoint way = SHAKES[units_.shake.status];
    const int far = pattern[screenStep_++];
    shake_ = {way.x * far, way.y * far};
}

// ---- who fell

void BattleContext::killed(const EntitySoldier& fallen, int gId) {
    ++killNum_;
    // The enemy's general counts in killNum_ but not among the kills by type. Only his first
    // killer is kept, with 0 meaning nobody yet.
    if (fallen.isGen == BattleGlobal::BOSS) {
        if (npcGenKillerGid_ == 0) npcGenKillerGid_ = gId;
        return field_.tell({.kind = BattleEvent::TRIUMPH});
    }
    // Only kills by the leader shorten the wait for the buttons.
    if (gId == units_.lead().gId) bar_.cutTime();
    for (EntityTankTwo* general : units_.playGenArr)
        if (general->gId == gId) ++general->killDic[fallen.mode];
}

// The last one stays the leader.
void BattleContext::lost(EntityTankTwo& fallen) {
    bar_.remove(fallen.gId);
    // Keeps the list from becoming empty, as lead() needs someone; fight() notices the loss by his
    // not being valid. For the others only the pointer is removed.
    if (units_.playGenArr.size() == 1) return;
    std::erase(units_.playGenArr, &fallen);
}

// ---- what the player does

bool BattleContext::tap(ScenePoint at) {
    // Drops can still be picked up in the slow end after the decision, whereas shoot refuses then.
    const bool isFought = field_.status == BattleGlobal::STATUS_GAME || field_.status == BattleGlobal::STATUS_OVER;
    if (!isFought || field_.isKuangZhaning) return false;
    // From the screen to the map, with the shift of lookBeyond included.
    const double x = at.x + field_.sceneX;
    for (EntityProps& drop : units_.drops) {
        if (drop.mode == EntityProps::CHEST || drop.state != EntityProps::LYING) continue;
        if (std::abs(x - drop.posX) > DROP_TAP || std::abs(at.y - drop.posY) > DROP_TAP) continue;
        // Such a drop only gives a notice. The search goes on, so the same tap may still take
        // another drop or shoot.
        if (drop.mode > EntityProps::CHEST) {
            field_.tell({.kind = BattleEvent::TOAST, .text = "请到结算界面元宝抽取装备！"});
            continue;
        }
        units_.take(drop);
        return true;
    }
    return shoot({x, at.y});
}

bool BattleContext::shoot(ScenePoint at) {
    const EntityTankTwo& lead = units_.lead();
    if (field_.status != BattleGlobal::STATUS_GAME || lead.HP <= 0 || !arrow_.isOk) return false;
    // While teaching, the arrow has to wait for three kills.
    if (field_.setup.inTeach && killNum_ < 3) return false;
    // Lanes may hold empty places, hence the test for null. The box is centred half a body above
    // posY, which is where the unit stands.
    const auto isHit = [&](const EntitySoldier* unit) {
        return unit && unit->side == 1 && unit->HP > 0 && field_.inScreen2(*unit) &&
               std::abs(at.x - unit->posX) <= ENEMY_TAP_WIDTH &&
               std::abs(at.y - (unit->posY - unit->standHeight / 2)) <= ENEMY_TAP_HEIGHT;
    };
    // Takes the first match in the order of the lanes, not the nearest to the finger.
    const auto found = std::ranges::find_if(units_.lanes.all(), isHit);
    if (found == units_.lanes.all().end()) return false;

    const bool burns = field_.setup.isFireRocker;
    const double factor = burns ? BattleGlobal::SKILL_ATTACK_22_INDEX : BattleGlobal::SKILL_ATTACK_21_INDEX;
    const int hurt = static_cast<int>(lead.attHurt * factor);
    // How far left of the target an arrow must start to come down on its feet at this angle. For a
    // unit at 900, 350 that is 350 / tan(1.05), about 201, so x is about 699 and the arrow starts
    // at 748 with the lead.
    const double x = (*found)->posX - (*found)->posY / std::tan(ARROW_ANGLE);
    units_.createBullet(lead, {.type = burns ? BattleGlobal::SKILL_ATTACK_22 : BattleGlobal::SKILL_ATTACK_21,
                               .hurt = hurt,
                               .direction = ARROW_ANGLE,
                               .speed = BattleGlobal::SPD_BOMB,
                               .x = x + ARROW_LEAD,
                               .shake = BattleGlobal::LEFT_AND_DOWN_45});
    arrow_.shoot();
    field_.sound("bomb1");
    field_.log("点击射箭系统，箭的类型：{0}，伤害：{1}，X轴向位置：{2}", burns ? "烈焰火箭" : "普通弓箭", hurt,
               static_cast<int>(x));
    return true;
}

bool BattleContext::canCast(const SkillButton& button) const {
    // isSendSkill is shared by all buttons, so one cast blocks the others until it is cleared. The
    // comparison relies on the order of the status constants.
    return button.isOk && !field_.isSendSkill && !field_.isKuangZhaning && field_.status <= BattleGlobal::STATUS_GAME;
}

bool BattleContext::skilling() {
    SkillButton& button = bar_.skill800;
    if (!canCast(button) || !units_.lead().valid()) return false;
    cast(button, units_.lead());
    return true;
}

EntityTankTwo* BattleContext::casterOf(int gId) const {
    const auto caster = std::ranges::find(units_.playGenArr, gId, &EntityTankTwo::gId);
    // Null both for an unknown id and for a general who is no longer valid.
    return caster != units_.playGenArr.end() && (*caster)->valid() ? *caster : nullptr;
}

bool BattleContext::petSkilling(int gId, int pet) {
    EntityTankTwo* caster = casterOf(gId);
    // Does not ask canCast, as no button is involved: a pet may come while another skill is under
    // way, and it starts no waiting time.
    if (!caster || field_.status > BattleGlobal::STATUS_GAME) return false;
    units_.createFirstEffect(pet, *caster);
    return true;
}

bool BattleContext::assistSkill(std::size_t at) {
    if (at >= bar_.vecAssBtn.size()) return false;
    SkillButton& button = bar_.vecAssBtn[at];
    EntityTankTwo* caster = casterOf(button.gId);
    // A button whose general has fallen is refused here, even if it is ready.
    if (!canCast(button) || !caster) return false;
    cast(button, *caster);
    field_.tell({.kind = BattleEvent::FLASH, .unit = caster->handle});
    bar_.findNextSkill(at);
    return true;
}

void BattleContext::cast(SkillButton& button, EntityTankTwo& caster) {
    // Callers must have asked canCast before. The flag is set first and locks out further casts.
    field_.isSendSkill = true;
    button.maskBegin();
    field_.sound("skillBefore");
    units_.createFirstEffect(button.type, caster);
    // This type alone also opens the swipe, whose strength goes by the button's level.
    if (button.type == BattleGlobal::ATTACK0) swipe_.start(button.level);
}

void BattleContext::steer(int way, int line) {
    // There is no tank unless one of the generals is steered by the player.
    if (units_.tank) units_.tank->steer(way, line);
}

void BattleContext::concede() {
    if (field_.status == BattleGlobal::STATUS_GAME) decide(BattleGlobal::GAMEUNITS_LOSE);
}

void BattleContext::wakeTank(int price) {
    field_.setup.playMoney -= price;
    // Shared with the money spent on healing; halvexOver reports both as one sum.
    hpMoney_ += price;
    if (!units_.lead().valid()) units_.wakeTank();
}

void BattleContext::leadBy(int gId, int price) {
    std::vector<EntityTankTwo*>& generals = units_.playGenArr;
    const auto next = std::ranges::find(generals, gId, &EntityTankTwo::gId);
    if (next == generals.end()) return;
    bombTotalMoney_ += price;
    // Moves the chosen one to the front and keeps the order of the rest: with A, B, C, D, choosing
    // C gives C, A, B, D. An unknown id has returned above and costs nothing.
    std::rotate(generals.begin(), next, next + 1);
}

EntityTankTwo* BattleContext::weakest() const {
    EntityTankTwo* found = nullptr;
    for (EntityTankTwo* general : units_.playGenArr)
        if (general->HP > 0 && general->HP < general->HpMax && (!found || general->HP < found->HP)) found = general;
    return found;
}

int BattleContext::hpPrice() const {
    const ZovadIzizData& setup = field_.setup;
    // Owned items are used before money, so having any makes the next healing free. The price is
    // also 0 when nobody needs it.
    const bool isFree = setup.isDirect || setup.inTeach || !setup.hpItemArr.empty();
    return isFree || !weakest() ? 0 : setup.boughtHp.num;
}

// Heals who has the least life of those who lack some. Nothing is spent for nothing.
bool BattleContext::hpItemUse() {
    if (field_.status != BattleGlobal::STATUS_GAME || !units_.lead().valid()) return false;
    // In these battles the leader is simply filled up, with no item or money used.
    if (field_.setup.isDirect || field_.setup.inTeach) {
        units_.lead().HP = units_.lead().HpMax;
        return true;
    }
    EntityTankTwo* general = weakest();
    // Pays only when somebody lacks life, so `missing` is above 0.
    const int amount = general ? payHpItem(general->HpMax - general->HP) : 0;
    if (amount == 0) return false;
    units_.heal(*general, amount);
    return true;
}

// What it heals; 0 when there is nothing to pay with.
int BattleContext::payHpItem(int missing) {
    std::vector<HpItemVo>& owned = field_.setup.hpItemArr;
    // A copy, because the owned item may be erased below while its values are still needed.
    const HpItemVo item = owned.empty() ? field_.setup.boughtHp : owned.front();
    // Checked before anything is paid, so an amount the units can't use costs nothing.
    if (!GameUnits::isBloodAmount(item.hp)) return 0;
    // Only for the log. With an item of 500 and 120 missing, 120 is logged and 500 returned.
    const int healed = std::min(item.hp, missing);
    if (!owned.empty()) {
        ++foodDic_[item.type];
        // Used up items leave the list, so that empty() means there is nothing left to use.
        if (--owned.front().num == 0) owned.erase(owned.begin());
        field_.log("玩家使用补血道具补血，补血道具类型：{0}，补血道具最多能补血量：{1}，该次玩家补血血量：{2}",
                   item.type, item.hp, healed);
        return item.hp;
    }
    const int price = item.num;
    if (price > field_.setup.playMoney) {
        field_.tell({.kind = BattleEvent::TOAST, .text = "元宝不够！不能补血~"});
        return 0;
    }
    field_.setup.playMoney -= price;
    hpMoney_ += price;
    field_.log("玩家使用元宝补血，花费元宝数{0}，补血类型：{1}，补血最多能补血量：{2}，该次玩家补血血量：{3}", price,
               item.type, item.hp, healed);
    return item.hp;
}

// ---- the end

// The kills of those who still fight; the enemy's general counts apart.
kit::Value::List BattleContext::halvexOver() const {
    using kit::Value;
    const auto pairs = [](const std::map<int, int>& counts, const char* type, const char* number) {
        Value list = Value::list();
        for (const auto& [kind, count] : counts) list.add({{type, kind}, {number, count}});
        return list;
    };
    Value killed = Value::list();
    for (const EntityTankTwo* general : units_.playGenArr) {
        const bool beatHim = general->gId == npcGenKillerGid_;
        // A general without kills is left out, unless he was the one who beat the enemy's general.
        if (beatHim || !general->killDic.empty())
            killed.add({{"gid", general->gId},
                        {"dead", beatHim ? 1 : 0},
                        {"arr", pairs(general->killDic, "armtype", "armnum")}});
    }
    // The values have no names, so whoever reads them goes by this order.
    return {field_.halvexResult, killed, pairs(foodDic_, "ptype", "pnum"), bombTotalMoney_, hpMoney_};
}

std::uint64_t BattleContext::digest() const {
    std::uint64_t sum = 14695981039346656037u;
    // Each value is mixed into the sum so far, so the order counts as well as the values. The
    // product wraps around, which is well defined for unsigned numbers.
    const auto add = [&sum](std::int64_t value) { sum = (sum ^ static_cast<std::uint64_t>(value)) * 1099511628211u; };
    for (const EntitySoldier& unit : units_.fighters) add(unit.mode), add(unit.HP);
    for (const EntityTankTwo* general : units_.playGenArr)
        for (const auto& [type, count] : general->killDic) add(type), add(count);
    for (const EntityProps& drop : units_.drops) add(drop.mode);
    add(killNum_);
    add(field_.seed);
    return sum;
}

}  // namespace game
