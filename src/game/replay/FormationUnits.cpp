#include "game/replay/FormationUnits.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/battle/Halvex.h"
#include "game/core/Global.h"

namespace game {
namespace {

using Ids = BattleGlobal;

constexpr double FRONT = 100, GENERAL_FRONT = 200;
constexpr int COLUMNS_A_BLOCK = 7;
constexpr int CALL_AFTER = 30, START_AFTER = 60;  // frames that an action waits for who must come, or get ready
constexpr int CLOSE_BLOW_AFTER = 200, PET_DELAY = 100, HEALS = 1000;  // ms

double frontOf(int row) {
    return FRONT + FormationUnits::ROW_BACK * row;
}

EntityFormationSoldier& figure(EntitySoldier& unit) {
    return static_cast<EntityFormationSoldier&>(unit);  // nobody else fights here
}

}  // namespace

// ---- who comes and falls

void FormationUnits::layOut(int side, const std::vector<TurnUnit>& records) {
    for (auto& [pos, group] : dictFormation_[side]) group.clearData();
    dictFormation_[side].clear();
    count(side) = 0;
    demiurge_.setData(side, records);
}

EntityFormationSoldier& FormationUnits::enter(const EntityFormationSoldier::Model& model) {
    auto& unit = units.fighters.add(units.particles->make<EntityFormationSoldier>(Ids::FORMATIONSOLDIER, *this, model));
    units.lanes.add(unit);
    ++count(model.side);
    return unit;
}

void FormationUnits::createFormationEnemy(const EntityFormationSoldier::Model& model) {
    Group& group = dictFormation_[model.side].try_emplace(model.pos, *this, model.side, model.pos).first->second;
    group.addMember(enter(model));
}

void FormationUnits::recoverFormationEnemy(const EntityFormationSoldier::Model& model) {
    if (Group* known = group(model.side, model.pos)) known->addMember(enter(model));
}

void FormationUnits::createNextFormation(int side) {
    field.log("回合制下一个武将");
    demiurge_.addFormation(side);
}

// What no figure carries goes with the last one.
void FormationUnits::fall(EntityFormationSoldier& unit) {
    --count(unit.side);
    if (unit.group) unit.group->reduceMember(unit);
    if (count(unit.side) == 0) sum[unit.side] = 0;
    if (unit.isGeneral()) generalFell(unit);
}

void FormationUnits::beat(int side) {
    demiurge_.clear(side);
    for (auto& [pos, group] : dictFormation_[side]) group.clearData();
    const EntityWeapon fate;
    for (EntitySoldier& unit : units.fighters)
        if (unit.side == side && unit.valid()) unit.hitMe(unit.HP, fate);
    sum[side] = 0;
}

// ---- the frame

bool FormationUnits::formationMoveCheck() {
    findLeaders();
    updateUnits();
    return isMoving_;
}

bool FormationUnits::formationUpdate(bool isLastReport) {
    findLeaders();
    updateWeapon();
    units.updateBanners();
    formationAttackByCacheData(isLastReport);
    updateUnits();
    return turnCacheData_.has_value();
}

void FormationUnits::updateUnits() {
    isMoving_ = false;
    for (EntitySoldier& one : units.fighters) {
        EntityFormationSoldier& unit = figure(one);
        if (!unit.exist) {
            if (unit.isGeneral()) continue;  // what he has let fly may still ask for him
            units.lanes.remove(unit);
            units.fighters.remove(unit);
            continue;
        }
        unit.turnUpdate();
        if (unit.isVolleying()) unit.turnUpdate();
        if (unit.bComboAttack) unit.turnUpdate();
        for (int views = 1 + int(unit.isVolleying()) + int(unit.bComboAttack); views > 0; --views) unit.viewUpdate();
        isMoving_ |= unit.status == Ids::WALK;
    }
    units.endFrame();
}

// ---- who stands where

TurnFormationGroupData* FormationUnits::group(int side, int pos) {
    const auto found = dictFormation_[side].find(pos);
    return found == dictFormation_[side].end() ? nullptr : &found->second;
}

void FormationUnits::findLeaders() {
    units.lanes.sort();
    for (int side = 0; side < 2; ++side) {
        leaders_[side].clear();
        lastMen_[side] = {};
        for (const auto& [pos, group] : dictFormation_[side]) {
            if (!group.gen) continue;
            Row& leaders = leaders_[side].emplace_back();
            for (const EntityFormationSoldier* unit : group.arrSoldier) {
                const auto isAhead = [&](const EntityFormationSoldier* of) {
                    return !of || (unit->posX - of->posX) * way(side) > 0;
                };
                if (isAhead(leaders[unit->row])) leaders[unit->row] = unit;
                const EntityFormationSoldier*& last = lastMen_[side][unit->row];
                if (leaders_[side].size() == 1 && (!last || !isAhead(last))) last = unit;
            }
        }
    }
}

int FormationUnits::getNumFrontFormation(int side, int pos) const {
    return static_cast<int>(std::ranges::count_if(
        dictFormation_[side], [pos](const auto& one) { return one.first < pos && one.second.gen; }));
}

int FormationUnits::getFirstFormationColNum(int side) const {
    int columns = 0;
    for (int row = 0; row < Group::ROWS; ++row) {
        const EntityFormationSoldier *first = leaders_[side].front()[row], *last = lastMen_[side][row];
        if (!first || !last) continue;
        const auto gap = static_cast<int>(std::lround(std::abs(first->posX - last->posX) / Ids::TURN_LINE_COL_GAP));
        if (gap < 5) columns = std::max(columns, gap);
    }
    return columns + 1;
}

// Where a row has nobody, he would stand as the others do.
std::vector<double> FormationUnits::getArrFormationFrontPos(int side, int block) const {
    if (block >= static_cast<int>(leaders_[side].size())) return {};
    const Row& leaders = leaders_[side][block];
    const auto first = std::ranges::find_if(leaders, [](const auto* unit) { return unit != nullptr; });
    if (first == leaders.end()) return {};
    std::vector<double> front;
    for (int row = 0; row < Group::ROWS; ++row)
        front.push_back(leaders[row] ? leaders[row]->posX
                                     : (*first)->posX - ROW_BACK * (row - (*first)->row) * way(side));
    return front;
}

// Numbered by columns. The general takes three of them.
std::vector<int> FormationUnits::getPosArrInFormation(int side, int pos, const std::vector<double>& front) const {
    const auto found = dictFormation_[side].find(pos);
    if (found == dictFormation_[side].end()) return {};
    std::vector<int> cells;
    for (const EntityFormationSoldier* unit : found->second.arrSoldier) {
        const auto column =
            static_cast<int>(std::lround((front[unit->row] - unit->posX) * way(side) / Ids::TURN_LINE_COL_GAP));
        if (!unit->isGeneral())
            cells.push_back(unit->row + (side == 0 ? 4 : 5) * column);
        else if (column > 1)
            for (int i : {-1, 0, 1}) cells.push_back(unit->row + 4 * (column + i));
        else
            cells.insert(cells.end(), {1, 5});
    }
    std::ranges::sort(cells);
    return cells;
}

bool FormationUnits::leadsFront(const EntityFormationSoldier& general) const {
    return !leaders_[general.side].empty() && leaders_[general.side].front()[1] == &general;
}

// The foremost of a row stops at a distance from the middle, the others behind the one ahead of them.
bool FormationUnits::turnCheckMoveFront(const EntityFormationSoldier& unit) const {
    if (!unit.group || units.armys < 1 || units.enemys < 1) return false;
    const int side = unit.side, block = getNumFrontFormation(side, unit.formationId);
    if (block >= static_cast<int>(leaders_[side].size())) return false;
    if (leaders_[side][block][unit.row] == &unit) {
        double stop = frontOf(unit.row);
        if (block > 0)
            stop += Ids::TURN_LINE_COL_GAP * (COLUMNS_A_BLOCK * (block - 1) + getFirstFormationColNum(side) + 2);
        else if (unit.isGeneral())
            stop = GENERAL_FRONT;
        return (middlePos - unit.posX) * way(side) > stop;
    }
    const EntityFormationSoldier* next = nullptr;
    for (const EntityFormationSoldier* one : unit.group->arrSoldier) {
        const double ahead = (one->posX - unit.posX) * way(side);
        if (one->row == unit.row && ahead > 0 && (!next || ahead < (next->posX - unit.posX) * way(side))) next = one;
    }
    const int room = next && (unit.isGeneral() || next->isGeneral()) ? 2 : 1;
    return next && std::abs(next->posX - unit.posX) > room * Ids::TURN_LINE_COL_GAP;
}

// His front has arrived, and the enemy is to be seen.
bool FormationUnits::turnIsCanAttack(int side) const {
    constexpr double GENERAL_SHORT = 9 + 60 + 25;
    const auto isReady = [&](const EntityFormationSoldier* unit) {
        const double missing = unit ? (middlePos - unit->posX) * way(side) - frontOf(unit->row) : 0;
        return !unit || (unit->status == Ids::NORMAL && missing <= (unit->isGeneral() ? GENERAL_SHORT : Ids::SPEED));
    };
    if (leaders_[side].empty() || leaders_[1 - side].empty()) return false;
    if (!std::ranges::all_of(leaders_[side].front(), isReady)) return false;
    const auto first = std::ranges::find_if(dictFormation_[1 - side], [](const auto& one) { return one.second.gen; });
    return field.inScreenHorizontal(*first->second.gen, 100);
}

// ---- actions

void FormationUnits::formationAttackByCacheData(bool isLastReport) {
    if (formationBusy > 0) {
        --formationBusy;
        return;
    }
    if (!turnCacheData_ || !mayStart(*turnCacheData_)) return;
    TurnAction action = *std::exchange(turnCacheData_, {});
    waited_ = 0;
    start(action);
    if (isLastReport) formationBusy += Global::FPS * 2 / 5;
}

// Whoever the server says acts does so, also when he isn't there yet or something keeps him.
bool FormationUnits::mayStart(const TurnAction& action) {
    ++waited_;
    if (callsIn(action.attSide, action.attPos)) return false;
    if (!isRecoverSkill(action.attType) && callsIn(1 - action.attSide, action.defPos.front())) return false;
    return getNumFrontFormation(action.attSide, action.attPos) > 0 || turnIsCanAttack(action.attSide) ||
           (waited_ > START_AFTER && !isMoving_);
}

bool FormationUnits::callsIn(int side, int pos) {
    if (!demiurge_.isWaiting(side, pos)) return false;
    if (waited_ > CALL_AFTER) demiurge_.addFormation(side, pos);
    return true;
}

void FormationUnits::start(TurnAction& action) {
    Group *from = group(action.attSide, action.attPos), *to = group(1 - action.attSide, action.defPos.front());
    EntityFormationSoldier* general = from ? from->gen : nullptr;
    if (general) actor = general->handle;
    if (from) from->checkHp(action.attHp);
    if (isRecoverSkill(action.attType)) {  // the healed rise when they act again
        if (general) units.createFirstEffect(action.attType, *general);
        formationBusy = Global::FPS;
        field.later(HEALS, [this] { actor = {}; });
        return;
    }
    int damage = action.damage.front();
    if (to) {
        damage += to->checkHp(action.defHp);
        ++to->hitTimes;
    }
    EntityWeapon blade;
    blade.side = action.attSide;
    blade.direction = action.attSide;
    Pace pace;
    if (general)
        pace = action.attType < Ids::SKILL_ATTACK_5 ? blow(*from, to, damage) : skill(action.attType, *general, blade);
    formationBusy = pace.busy;
    if (general)
        field.later(pace.lands, [this, blade, pos = action.defPos.front(), damage] { land(blade, pos, damage); });
}

FormationUnits::Pace FormationUnits::blow(const Group& from, const Group* to, int damage) {
    bool isShooting = false;
    const Group::Aims aims = to && damage > 0 ? to->getBombHitUnit(damage) : Group::Aims();
    for (EntityFormationSoldier* unit : from.arrSoldier) {
        if (unit->isDirect()) {
            field.later(CLOSE_BLOW_AFTER, [this, handle = unit->handle] {
                if (EntitySoldier* one = units.fighters.find(handle)) figure(*one).turnAttack(one->attType);
            });
            continue;
        }
        isShooting = true;
        const auto& row = aims[unit->row];
        unit->turnAttack(unit->attType, row.empty() ? Handle() : row[field.within(0, int(row.size()) - 1)]->handle);
    }
    const Pace pace = isShooting && getNumFrontFormation(from.side, from.formationId) > 0 ? Pace{650, 22} : Pace();
    field.later(pace.lands, [this, isShooting] { field.sound(isShooting ? "turnIndirect" : "turnDirect"); });
    return pace;
}

FormationUnits::Pace FormationUnits::skill(int type, EntityFormationSoldier& general, EntityWeapon& blade) {
    const TurnSkill rule = turnSkill(type);
    const PetSkill* pet = petSkill(type);
    const int delay = pet ? PET_DELAY : rule.delay;
    units.createFirstEffect(type, general);
    general.turnAttack(type);
    if (pet) field.sound(pet->sound);
    blade.effectType = rule.effect;
    return {500 + delay, Global::FPS * (800 + delay) / 1000};
}

// A blow that does nothing is missed by everybody.
void FormationUnits::land(const EntityWeapon& blade, int pos, int damage) {
    actor = {};
    const Group* to = group(1 - blade.side, pos);
    if (!to) return;
    std::vector<Group::Share> shares = to->countDamage(damage);
    if (damage == 0) {
        shares.clear();
        for (EntityFormationSoldier* unit : to->arrSoldier) shares.push_back({unit, 0});
    }
    for (const auto& [unit, share] : shares) {
        if (share > 0) {
            units.spark(*unit, Ids::EFFECT);
            field.tell({.kind = BattleEvent::FLASH, .unit = unit->handle});
            unit->hitMe(share, blade);
        } else {
            field.sound("miss");
            field.tell({.kind = BattleEvent::EVADED, .unit = unit->handle});
            units.createBlood(*unit, 0, BattleEvent::MISS);
        }
    }
}

// ---- what flies is only seen

void FormationUnits::formationReleaseAtt(EntityFormationSoldier& unit) {
    const int type = unit.turnAttType;
    if (type > Ids::SKILL_ATTACK_5) {
        unit.skillType = type;
        if (petSkill(type)) return;
        if (type != Ids::SKILL_ATTACK_9 || unit.isDirect()) return creatHalvex(units, unit);
        unit.comShootBegin();  // only here, he shoots it
        return field.sound("skill809");
    }
    if (unit.isDirect()) return;
    constexpr double SLOWEST = 2 * Ids::SPD_BOMB;
    const EntitySoldier* aim = units.fighters.find(unit.turnAttTarget);
    const double speed =
        aim ? std::abs(aim->posX - unit.posX) / 7 * (0.4 + 0.8 * field.chance()) : SLOWEST * (1 + 0.4 * field.chance());
    EntityWeapon& bomb = units.createBomb(unit, type, 0, std::max(speed, SLOWEST));
    bomb.posY += field.within(-20, 20);
    if (aim) bomb.target = {unit.turnAttTarget};
}

void FormationUnits::arrive(const EntityWeapon&, EntitySoldier& aim) {
    units.spark(aim, Ids::EFFECT);
}

}  // namespace game
