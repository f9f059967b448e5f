/*
 * Keeps the fighters ordered by place and answers who is near whom, who may walk on and who may
 * change lanes. The list of everybody and those of the three lanes run from left to right, the
 * rows of generals from the foremost back, and the searches rely on that order. add appends at the
 * end and remove leaves a null, so sort has to run before the order holds again. findLeaders comes
 * after it and stores the fronts and lane leaders that the walking rules read.
 */
#include "game/battle/Lanes.h"

#include <algorithm>
#include <cmath>

#include "game/battle/BattleField.h"

namespace game {
namespace {

constexpr double COLUMN_GAP = 110;    // between the player's generals
constexpr double FIGHT_SHARE = 0.85;  // of his reach, from which a fighter stops

// The limits belong to the lane below them: a y of exactly LINE_TWO is lane 1.
int lineOf(double y) {
    return y < BattleGlobal::LINE_TWO ? 0 : y < BattleGlobal::LINE_THREE ? 1 : 2;
}

// Fighters stop later in the outer lanes, so that the front is round.
double stopsAt(const EntitySoldier& unit) {
    // A fightDist of 200 gives 170 in the middle lane and 120 in the outer ones.
    return static_cast<int>(unit.fightDist() * FIGHT_SHARE) - (unit.currentLine == 1 ? 0 : 50);
}

// The living beside a unit, the nearest first: right or left of it, with their distance, until `visit` has seen enough.
template <class Visit>
void lookAlong(const Lanes::List& list, const EntitySoldier& unit, bool toTheRight, Visit visit) {
    // The distance is multiplied by the step, so it counts as positive ahead on either side. The
    // unit must be in the list itself: otherwise a look to the right finds nobody and one to the
    // left starts at the list's end.
    const int step = toTheRight ? 1 : -1;
    const int size = static_cast<int>(list.size());
    for (int i = static_cast<int>(std::ranges::find(list, &unit) - list.begin()) + step; i >= 0 && i < size; i += step)
        if (list[i] && list[i]->valid() && visit(*list[i], (list[i]->posX - unit.posX) * step)) return;
}

// Hardly anybody overtakes another from one frame to the next. Who stands at the same place keeps his order.
template <class List, class Order>
void sortBy(List& list, Order order) {
    // An insertion sort, cheap on a list that is nearly in order. upper_bound places a unit behind
    // its equals, which keeps their order.
    for (auto one = list.begin(); one != list.end(); ++one)
        std::rotate(std::ranges::upper_bound(list.begin(), one, (*one)->posX, order, &EntitySoldier::posX), one,
                    one + 1);
}

void sortByX(Lanes::List& list) {
    // The nulls must go first, because sorting reads posX of whatever is in the list.
    std::erase(list, nullptr);
    sortBy(list, std::less());
}

void sortRow(std::vector<EntityTankTwo*>& row) {
    // The largest posX comes first, so front() is the foremost general and back() the hindmost, as
    // checkDirTwoWalkFront and getTwoDestLine expect.
    sortBy(row, std::greater());
}

}  // namespace

void Lanes::add(EntitySoldier& unit) {
    unit.currentLine = lineOf(unit.posY);
    all_.push_back(&unit);
    lines_[unit.currentLine].push_back(&unit);
}

void Lanes::remove(const EntitySoldier& unit) {
    // The place is emptied, not erased, so that loops running over the list by index don't skip
    // anybody. The lane is found through currentLine, which must therefore match the list the unit
    // is in.
    std::ranges::replace(all_, const_cast<EntitySoldier*>(&unit), nullptr);
    std::ranges::replace(lines_[unit.currentLine], const_cast<EntitySoldier*>(&unit), nullptr);
}

void Lanes::sort() {
    sortByX(all_);
    std::ranges::for_each(lines_, sortByX);
    std::ranges::for_each(arrDirTwo_, sortRow);
    std::ranges::for_each(arrInDirTwo_, sortRow);
}

// ---- leaders

EntitySoldier* Lanes::enemyLeaderOf(const List& line) {
    // The lanes run from left to right, so the first valid unit of side 1 is the one closest to
    // the player's side.
    const auto leads = [](const EntitySoldier* unit) { return unit && unit->side == 1 && unit->valid(); };
    const auto found = std::ranges::find_if(line, leads);
    return found == line.end() ? nullptr : *found;
}

void Lanes::findLeaders() {
    objFrontEnemy = objFrontSide0 = nullptr;
    for (int i = 0; i < 3; ++i) {
        EntitySoldier *own = nullptr, *leader = enemyLeaderOf(lines_[i]);
        if (leader && (!objFrontEnemy || leader->posX < objFrontEnemy->posX)) objFrontEnemy = leader;
        for (EntitySoldier* unit : lines_[i]) {
            // Own units beyond the enemy's leader don't count as front. In a lane without a leader
            // this compares with null, so sort must have cleared the empty places, or the loop
            // would end at the first of them.
            if (unit == leader) break;
            if (!unit || !unit->valid()) continue;
            if (!objFrontSide0 || unit->posX > objFrontSide0->posX) objFrontSide0 = unit;
            // The last one assigned stays, which is the rightmost soldier before the enemy's
            // leader.
            if (unit->isGen == BattleGlobal::SOLDIER) own = unit;
        }
        leaders_[0][i] = own;
        leaders_[1][i] = leader;
    }
}

// ---- who is within reach

bool Lanes::checkFight(const EntitySoldier& unit, bool closeFight) const {
    if (!unit.inMap()) return false;
    const double reach = unit.fightDist();
    bool found = false;
    lookAlong(all_, unit, unit.direction == 0, [&](const EntitySoldier& other, double distance) {
        if (distance > reach) return true;
        if (other.side == unit.side || !other.inMap()) return false;
        // In a close fight an enemy between stopsAt and full reach counts just when a comrade
        // stands close ahead and blocks the way. With a fightDist of 200 in the middle lane that
        // is a distance above 170 and up to 200.
        const EntitySoldier* next = closeFight && distance > stopsAt(unit) ? getNextMan(unit) : nullptr;
        found = !closeFight || distance <= stopsAt(unit) ||
                (next && std::abs(next->posX - unit.posX) <= BattleGlobal::LINE_COL_GAP);
        return true;
    });
    return found;
}

bool Lanes::checkFightInLine(const EntitySoldier& unit) const {
    if (!unit.inMap()) return false;
    const double reach = unit.fightDist();
    bool found = false;
    // This looks the way the unit's side advances, whereas checkFight follows the direction it is
    // facing.
    lookAlong(lines_[unit.currentLine], unit, unit.side == 0, [&](const EntitySoldier& other, double distance) {
        found = distance <= reach && other.side != unit.side;
        return found || distance > reach;
    });
    return found;
}

const EntitySoldier* Lanes::getEnemy(const EntitySoldier& unit) const {
    const EntitySoldier* found = nullptr;
    lookAlong(all_, unit, unit.direction == 0, [&](const EntitySoldier& other, double) {
        if (other.side != unit.side) found = &other;
        return found != nullptr;
    });
    return found;
}

// The nearest comrade ahead in the lane. To the right nobody looks past an enemy.
const EntitySoldier* Lanes::getNextMan(const EntitySoldier& unit) const {
    const EntitySoldier* found = nullptr;
    const bool toTheRight = unit.side == 0;
    lookAlong(lines_[unit.currentLine], unit, toTheRight, [&](const EntitySoldier& other, double) {
        if (other.side == unit.side) found = &other;
        return found || toTheRight;
    });
    return found;
}

Lanes::List Lanes::enemiesAhead(const EntitySoldier& unit, const List& list, double reach) {
    List found;
    lookAlong(list, unit, unit.direction == 0, [&](const EntitySoldier& other, double distance) {
        if (other.side == unit.side) return false;
        if (distance <= reach) found.push_back(const_cast<EntitySoldier*>(&other));
        // Distances grow along the list, so the first enemy out of reach ends the search.
        return distance > reach;
    });
    return found;
}

// ---- whether a soldier may walk on

bool Lanes::checkGapInFrontLeft(const EntitySoldier& unit) const {
    // Without a front of side 0 nobody walks on here. To the right a missing enemy front stops a
    // direct lane leader, but those behind can still close up.
    return objFrontSide0 && mayWalkOn(unit, objFrontSide0, 40);
}

bool Lanes::checkGapInFrontRight(const EntitySoldier& unit) const {
    return mayWalkOn(unit, objFrontEnemy, 0);
}

// Who leads a lane stops before the others' front, who follows close behind his next man.
bool Lanes::mayWalkOn(const EntitySoldier& unit, const EntitySoldier* front, double margin, bool recursion) const {
    const bool shootsHimself = !unit.isDirect() && !recursion;
    if (isLineLeader(unit)) {
        // A shooter leading his lane walks on until he is inside the map. Asked on behalf of a man
        // behind him, he counts as free to go.
        if (!unit.isDirect() && (recursion || !unit.inMap(margin))) return true;
        // The sign makes the distance positive for both sides: on side 0 a unit at 300 with the
        // front at 500 has 200 left, and goes on if stopsAt is 170.
        return front && (unit.posX - front->posX) * (unit.side == 1 ? 1 : -1) > stopsAt(unit);
    }
    const EntitySoldier* next = getNextMan(unit);
    if (!next) return false;
    if (std::abs(next->posX - unit.posX) > BattleGlobal::LINE_COL_GAP) return true;
    const bool isSoldier = next->isGen == BattleGlobal::SOLDIER;
    // Close behind his next man, a shooter asking for himself waits if that is a soldier or if he
    // is on side 1. Behind a direct soldier everybody waits.
    if ((shootsHimself && (isSoldier || unit.side == 1)) || (isSoldier && next->isDirect())) return false;
    // Otherwise the answer is that of the next man. Each call moves one man further ahead, so it
    // ends at a gap or at the lane's leader.
    return mayWalkOn(*next, front, margin, true);
}

// ---- changing the lane

bool Lanes::isFree(int line, double from, double to) const {
    // Both ends are open. Units that are no longer valid still block the place while they are in
    // the list.
    return std::ranges::none_of(
        lines_[line], [&](const EntitySoldier* unit) { return unit && unit->posX > from && unit->posX < to; });
}

void Lanes::changeLine(EntitySoldier& unit, int line) {
    const int old = unit.currentLine;
    auto* general = unit.isGen == BattleGlobal::TANKTWO ? static_cast<EntityTankTwo*>(&unit) : nullptr;
    // The general must leave his row before currentLine changes and join the new one after,
    // because both calls find the row through currentLine.
    if (general) removeGeneral(*general);
    std::ranges::replace(lines_[old], &unit, nullptr);
    lines_[line].push_back(&unit);
    sortByX(lines_[line]);
    unit.currentLine = line;
    // The enemy's leaders are corrected at once, since other units may ask for them before
    // findLeaders runs again.
    std::array<EntitySoldier*, 3>& leaders = leaders_[1];
    leaders[line] = enemyLeaderOf(lines_[line]);
    if (leaders[old] == &unit) leaders[old] = enemyLeaderOf(lines_[old]);
    if (!general) return;
    addGeneral(*general);
    sortRow(rowsOf(*general)[line]);
}

int Lanes::getSoliderChangeLine(const EntitySoldier& soldier) const {
    if (soldier.side == 0 ? hasSoldier0ChangeLine : hasSoldier1ChangeLine) return NO_LINE;
    const auto hasRoom = [&](int line) {
        return isFree(line, soldier.posX - BattleGlobal::LINE_ROW_GAP, soldier.posX + BattleGlobal::LINE_ROW_GAP);
    };
    // From an outer lane the way leads only to the middle. From there 2 - first is the other outer
    // lane, tried when the first has no room; enemies prefer lane 0 if a general is in it.
    if (soldier.currentLine != 1) return hasRoom(1) ? 1 : NO_LINE;
    const bool findsGeneral = soldier.side == 1 && !(arrDirTwo_[0].empty() && arrInDirTwo_[0].empty());
    const int first = findsGeneral ? 0 : 2;
    for (const int line : {first, 2 - first})
        if (hasRoom(line)) return line;
    return NO_LINE;
}

// ---- the player's generals

void Lanes::addGeneral(EntityTankTwo& general) {
    if (general.isGen != BattleGlobal::TANKTWO) return;  // the player leads him
    rowsOf(general)[general.currentLine].push_back(&general);
}

void Lanes::removeGeneral(const EntityTankTwo& general) {
    std::erase(rowsOf(general)[general.currentLine], &general);
}

// Behind another general they keep a distance.
bool Lanes::hasRoomAhead(const EntityTankTwo& general) const {
    bool hasRoom = true;
    lookAlong(lines_[general.currentLine], general, true, [&](const EntitySoldier& other, double distance) {
        if (other.isGen != BattleGlobal::TANKTWO) return false;
        // The first general ahead decides; soldiers and others in between are passed over. With
        // none ahead there is room.
        hasRoom = distance > COLUMN_GAP;
        return true;
    });
    return hasRoom;
}

bool Lanes::checkDirTwoWalkFront(const EntityTankTwo& general) const {
    // The general must already be in his row, since front() needs one that isn't empty. Whoever
    // isn't foremost just keeps his distance.
    if (arrDirTwo_[general.currentLine].front() != &general) return hasRoomAhead(general);
    const double round = general.currentLine == 1 ? 50 : 0;
    if (general.posX >= BattleGlobal::X_MAX_TANK - round) return false;
    // In the middle lane round makes this 165 instead of 115, so that the general there stands
    // further back.
    return !objFrontEnemy || objFrontEnemy->posX - general.posX >= 115 + round;
}

// Where the shooters are many, they come nearer.
bool Lanes::checkInDirectTwoWalkFront(const EntityTankTwo& general) const {
    const double round = general.currentLine == 1 ? 50 : 0;
    if (general.posX >= BattleGlobal::X_MAX_TANK - 220 - round) return false;
    const bool isCrowded = std::ranges::any_of(arrInDirTwo_, [](const Row& row) { return row.size() > 2; });
    // In the outer lanes this is 335, or 225 once some row has more than two; the middle lane adds
    // 50.
    const double distance = (isCrowded ? 225 : 335) + round;
    if (objFrontEnemy && objFrontEnemy->posX - general.posX < distance) return false;
    return hasRoomAhead(general);
}

bool Lanes::checkEnemysInLine(const EntityTankTwo& general) const {
    const EntitySoldier* leader = leaders_[1][general.currentLine];
    return leader && leader->posX - general.posX < general.fightDist();
}

// Only the last shooter of a row moves, to where there are fewer.
int Lanes::getTwoDestLine(const EntityTankTwo& general) const {
    static constexpr int CANDIDATES[3][2] = {{1, 2}, {0, 2}, {1, 0}};
    const int from = general.currentLine;
    if (isTwoChangingLine || arrInDirTwo_[from].back() != &general) return NO_LINE;
    for (const int line : CANDIDATES[from]) {
        const EntitySoldier* leader = leaders_[1][line];
        // The place checked is where he would stand: from 400 in an outer lane to the middle it is
        // 340, which must be free between 285 and 395.
        const double shift = line == 1 ? -60 : from == 1 ? 60 : 0;  // the lane in the middle stands back
        if (leader && leader->posX - general.posX <= general.fightDist() &&
            arrInDirTwo_[line].size() < arrInDirTwo_[from].size() &&
            isFree(line, general.posX + shift - 55, general.posX + shift + 55))
            return line;
    }
    return NO_LINE;
}

// In the outer lane that has fewer of his kind.
double Lanes::getAddTwoY(int attType) const {
    const std::array<Row, 3>& rows = attType == BattleGlobal::ATTACK4 ? arrInDirTwo_ : arrDirTwo_;
    // Equal rows give 430; the row in the middle isn't considered.
    return rows[0].size() > rows[2].size() ? 540 : 430;
}

// ---- on the screen

Lanes::List Lanes::findLiveEnemy(int num, int side, std::string_view isGen) const {
    List found;
    for (EntitySoldier* unit : all_) {
        // Those furthest left are taken first. A num of 0 finds nobody, and a negative one sets no
        // limit.
        if (static_cast<int>(found.size()) == num) break;
        if (unit && unit->valid() && unit->side != side && field_.inScreen2(*unit, 100) &&
            (isGen.empty() || unit->isGen == isGen))
            found.push_back(unit);
    }
    return found;
}

const EntitySoldier* Lanes::findEnemy(int side) {
    for (std::size_t i = 0; i < all_.size(); ++i) {
        // lastEnemy_ stays between calls, so one call after another goes round the enemies instead
        // of choosing the same one. The remainder brings it back into range when the list has
        // shrunk, and an empty list never gets here.
        lastEnemy_ = (lastEnemy_ + 1) % all_.size();
        const EntitySoldier* unit = all_[lastEnemy_];
        if (unit && unit->valid() && unit->side != side && field_.inScreen2(*unit)) return unit;
    }
    return nullptr;
}

int Lanes::findScreenEnemy() const {
    const EntitySoldier *first = nullptr, *last = nullptr;
    for (const EntitySoldier* unit : all_) {
        if (!unit || !unit->valid() || unit->side == 0) continue;
        if (!field_.inScreenHorizontal(*unit)) break;
        if (!first) first = unit;
        last = unit;
    }
    if (!first) return -1;
    const int from = static_cast<int>(first->posX);
    // Halfway between the outermost two: 300 and 701 give 300 + 200 = 500. The -1 above tells
    // KuangZhan::update that there is nobody to pan to.
    return from + ((static_cast<int>(last->posX) - from) >> 1);
}

}  // namespace game
