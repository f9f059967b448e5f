/*
 * Spreads what the server says of a whole position over its single figures. arrSoldier keeps them
 * in the order in which they joined, and damage is counted from the front. checkHp compares their
 * sum with the server's life and lets recover heal what is missing. reduceMember takes out the
 * fallen and asks for the next formation after the last one.
 */
#include <algorithm>
#include <numeric>

#include "game/replay/FormationUnits.h"

namespace game {
namespace {

constexpr int SEEN = 25;  // frames of an effect

}  // namespace

void TurnFormationGroupData::addMember(EntityFormationSoldier& unit) {
    arrSoldier.push_back(&unit);
    unit.group = this;
    if (unit.isGeneral()) gen = &unit;
}

std::vector<TurnFormationGroupData::Share> TurnFormationGroupData::countDamage(int sumDamage) const {
    // Only counts, nobody loses life here. Against lives of 86, 86 and 1140 a blow of 100 gives 86
    // and 14; one of exactly 86 gives 86, then 0 for the second.
    std::vector<Share> shares;
    for (EntityFormationSoldier* unit : arrSoldier) {
        shares.push_back({unit, std::min(sumDamage, unit->HP)});
        if (sumDamage < unit->HP) break;
        sumDamage -= unit->HP;
    }
    return shares;
}

TurnFormationGroupData::Aims TurnFormationGroupData::getBombHitUnit(int sumDamage) const {
    Aims rows;
    std::array<bool, ROWS> isSpared{};
    const std::size_t reached = countDamage(sumDamage).size();
    for (std::size_t i = 0; i < arrSoldier.size(); ++i) {
        const int row = arrSoldier[i]->row;
        // Behind those reached, the first figure of each row is added too. A row has to be below
        // ROWS, as it is an index here.
        if (i < reached || !std::exchange(isSpared[row], true)) rows[row].push_back(arrSoldier[i]);
    }
    return rows;
}

int TurnFormationGroupData::checkHp(int serverHp) {
    const int sum = std::accumulate(arrSoldier.begin(), arrSoldier.end(), 0,
                                    [](int all, const EntityFormationSoldier* unit) { return all + unit->HP; });
    if (serverHp > sum) recover(serverHp - sum);
    // sum dates from before the healing: 500 against the server's 450 gives 50, against 620 it
    // gives 0 and heals 120.
    return arrSoldier.empty() ? 0 : std::max(sum - serverHp, 0);
}

// The wounded one first; what is left makes all of them stronger.
void TurnFormationGroupData::recover(int sumHp) {
    if (arrSoldier.empty()) return;
    units_.sum[side] += sumHp;
    units_.field.sound("addHp");
    EntityFormationSoldier& first = *arrSoldier.front();
    const int missing = std::min(sumHp, first.HpMax - first.HP);
    first.HP += missing;
    sumHp -= missing;
    const int count = static_cast<int>(arrSoldier.size());
    for (EntityFormationSoldier* unit : arrSoldier) {
        // 100 left for three adds 33, 33 and 34. HP jumps to the raised maximum, which adds just
        // that share if those behind the first are unhurt.
        if (sumHp > 0) unit->HP = unit->HpMax += sumHp / count + (unit == arrSoldier.back() ? sumHp % count : 0);
        units_.units.effect(BattleGlobal::ADD_BLOOD, *unit, SEEN, unit->direction);
    }
}

void TurnFormationGroupData::reduceMember(EntityFormationSoldier& unit) {
    std::erase(arrSoldier, &unit);
    unit.group = nullptr;
    if (gen == &unit) gen = nullptr;
    if (!arrSoldier.empty()) return;
    if (hitTimes == 1)  // one blow was enough
        units_.field.tell({.kind = BattleEvent::EFFECT,
                           .id = BattleGlobal::SECONDSKILL_EFFECT,
                           .amount = SEEN,
                           .x = unit.posX + 200 * FormationUnits::way(side),
                           .y = unit.posY - 100});
    hitTimes = 0;
    units_.createNextFormation(side);
}

void TurnFormationGroupData::clearData() {
    // Not by way of reduceMember, which would ask for the next formation after the last figure.
    for (EntityFormationSoldier* unit : arrSoldier) unit->group = nullptr;
    arrSoldier.clear();
    gen = nullptr;
}

}  // namespace game
