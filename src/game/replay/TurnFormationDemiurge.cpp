/*
 * Turns a side's records into figures and sets them on the field. setData places the first three
 * records at once and keeps the rest in reserves_, from which addFormation takes one at a time.
 * Both end in place, which gets one soldier and one general from modelsOf, lays the soldiers out
 * in a grid and hands each figure to FormationUnits. addArmy goes another way: a general without
 * soldiers, who doesn't touch the reserves.
 */
#include <algorithm>

#include "game/replay/FormationUnits.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr int NUMSOLDIEROFGEN = 13, MOST_SOLDIERS = 24;
constexpr std::size_t ON_THE_FIELD = 3;
constexpr double LINEONE_Y = 400, ROW_GAP = 70, FROM_EDGE = 200, GENERAL_BACK = 410;
constexpr double BLOCK_GAP = 7 * BattleGlobal::TURN_LINE_COL_GAP, COMES_FROM = 14 * BattleGlobal::LINE_COL_GAP;
constexpr int GENERAL_ROW = 1;

// Soldiers stand in columns of four. Some places in the general's row stay free.
bool isFree(int slot, int soldiers, bool isReserve) {
    // With four to a column, slots 1, 5, 9, 13 and 17 all lie in row 1, the general's. Ten
    // soldiers fill slots 0 to 8 and then 10; four, five or nine leave no gap.
    if (soldiers >= 10) return slot == 9 || slot == 13 || slot == 17;
    if (soldiers >= 6 && soldiers <= 8) return isReserve && slot == 5;
    return slot == 1 && (soldiers == 2 || (soldiers == 3 && !isReserve));
}

int soldiersOf(const TurnUnit& record) {
    // The general's thirteen come off first: an armnum of 20 gives 7 soldiers, 13 or less gives
    // none, and 40 stops at 24.
    return std::clamp(record.armnum - NUMSOLDIEROFGEN, 0, MOST_SOLDIERS);
}

// A soldier by his type in the table; who isn't there fights like the first.
const Rule_arm& armOf(int type) {
    const Rule_arm* rule = Ini_Rules::ruleArm_text().find(type);
    return rule ? *rule : *Ini_Rules::ruleArm_text().begin();
}

EntityFormationSoldier::Model soldierOf(int type, double share) {
    EntityFormationSoldier::Model model;
    const Rule_arm& rule = armOf(type);
    model.Type = rule.nPic;
    model.AttType = rule.nKind == 1 ? BattleGlobal::ATTACK1 : BattleGlobal::ATTACK2;
    model.Hp = std::max(static_cast<int>(share), 1);
    return model;
}

EntityFormationSoldier::Model generalOf(const TurnUnit& record, double share) {
    EntityFormationSoldier::Model model = soldierOf(record.type, share * NUMSOLDIEROFGEN);
    model.gen = BattleGlobal::TANKTWO;
    model.Name = record.name;
    // Here type names a kind of soldier, so it must not be looked up among the generals.
    if (record.isarm) return model;
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(record.type);
    if (!rule) rule = &*Ini_Rules::ruleGeneralDict().begin();
    model.looksLike(*rule);
    model.HorseType = std::max(record.horsetype, 0);
    return model;
}

}  // namespace

// Together they have the whole life, or they would seem to be healed as soon as the server names it.
std::array<EntityFormationSoldier::Model, 2> TurnFormationDemiurge::modelsOf(const TurnUnit& record) {
    const int soldiers = soldiersOf(record);
    const double share = static_cast<double>(record.life) / (soldiers + NUMSOLDIEROFGEN);
    EntityFormationSoldier::Model soldier = soldierOf(record.armtype, share), general = generalOf(record, share);
    // Replaces the share he got from generalOf, because the soldiers' shares were rounded down.
    // 2000 life with 10 soldiers makes 86.96 a share: each soldier gets 86, the general 2000 - 860
    // = 1140.
    general.Hp = std::max(record.life - soldiers * soldier.Hp, 1);
    return {soldier, general};
}

void TurnFormationDemiurge::setData(int side, const std::vector<TurnUnit>& records) {
    // Counts on records sorted by position, so that the lowest three stand on the field, each
    // BLOCK_GAP further out than the one before.
    const std::size_t count = std::min(records.size(), ON_THE_FIELD);
    reserves_[side].assign(records.begin() + static_cast<std::ptrdiff_t>(count), records.end());
    const double width = units_.field.setup.SCENE_WIDTH / 2.0;
    for (std::size_t i = 0; i < count; ++i) {
        const double front = width - FROM_EDGE + BLOCK_GAP * static_cast<double>(i);
        place(side, records[i], {front, front + GENERAL_BACK, false});
    }
}

void TurnFormationDemiurge::addFormation(int side) {
    if (!reserves_[side].empty()) addFormation(side, reserves_[side].front().pos);
}

void TurnFormationDemiurge::addFormation(int side, int pos) {
    const auto found = std::ranges::find(reserves_[side], pos, &TurnUnit::pos);
    if (found == reserves_[side].end()) return;
    // A copy, because erase ends the life of what found points to, and place still needs it.
    const TurnUnit record = *found;
    reserves_[side].erase(found);
    place(side, record, {COMES_FROM, COMES_FROM + GENERAL_BACK, true});
}

bool TurnFormationDemiurge::isWaiting(int side, int pos) const {
    return std::ranges::find(reserves_[side], pos, &TurnUnit::pos) != reserves_[side].end();
}

void TurnFormationDemiurge::addArmy(const TurnUnit& record) {
    // generalOf multiplies by thirteen again, so he alone carries the record's life, give or take
    // rounding.
    EntityFormationSoldier::Model model = generalOf(record, record.life / double(NUMSOLDIEROFGEN));
    model.pos = record.pos;
    model.speed = BattleGlobal::ASSISTSPEED;
    model.x = units_.middlePos - COMES_FROM;
    model.y = units_.units.lanes.getAddTwoY(model.AttType);
    model.row = model.y == 430 ? 0 : 2;
    units_.createFormationEnemy(model);
    units_.field.log("副将上场，武将ID：{0}，武将名称：{1}，武将位置：（{2}，{3}）", record.type, model.Name, model.x,
                     model.y);
}

// Distances count from the middle of the screen outwards.
void TurnFormationDemiurge::place(int side, const TurnUnit& record, const Ground& ground) {
    const int soldiers = soldiersOf(record);
    const auto [soldier, general] = modelsOf(record);
    const auto put = [&](EntityFormationSoldier::Model model, double away, int row) {
        model.side = side;
        model.pos = record.pos;
        model.row = row;
        model.x = units_.middlePos - away * FormationUnits::way(side);
        model.y = LINEONE_Y + ROW_GAP * row;
        units_.createFormationEnemy(model);
    };
    // slot counts places and placed counts soldiers; a free place moves only the first on. Seven
    // soldiers of a reserve take slots 0 to 4, 6 and 7, and slot 6 is column 1, row 2, at a y of
    // 540.
    for (int slot = 0, placed = 0; placed < soldiers; ++slot) {
        if (isFree(slot, soldiers, ground.isReserve)) continue;
        const int column = slot / TurnFormationGroupData::ROWS, row = slot % TurnFormationGroupData::ROWS;
        put(soldier, ground.soldiers + BattleGlobal::TURN_LINE_COL_GAP * column + FormationUnits::ROW_BACK * row, row);
        ++placed;
    }
    // Comes after the soldiers, since a group takes damage in the order in which its figures
    // joined.
    put(general, ground.general, GENERAL_ROW);
}

}  // namespace game
