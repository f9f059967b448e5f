/*
 * Decides who enters the battle, when and where. TimeLine::generate() spreads the soldiers of the
 * enemy's three groups over the phases and puts their general at the end; Demiurge places the
 * player's side, that general and the soldiers who stand there from the start. Its update()
 * follows the time line until the general's turn, and from then on sends only his guards.
 */
#include "game/battle/Demiurge.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "game/battle/GameUnits.h"
#include "game/core/Global.h"
#include "game/rules/Battles.h"

namespace game {
namespace {

constexpr int ROWS[] = {430, 485, 540};  // y of the three lanes
constexpr int ROW_DEPTH = 4;             // soldiers stand up to so much lower
constexpr int MOST_GENERALS = 9, GUARDS_UNTIL = 9, GUARD_FRAMES = 60, SQUARE_X = 860;

// How the soldiers of the three groups are spread over the phases of a battle: its length decides which row holds.
struct Waves {
    int total;
    std::array<std::array<int, 12>, 3> weights;
};
// Each row of weights adds up to its total, as 3 + 2 + 1 + 2 = 8. Keep it so when changing one, or
// a group sends more or fewer soldiers than its Num.
constexpr Waves WAVES[] = {
    {8, {{{3, 2, 1, 2}, {1, 2, 3, 2}, {0, 1, 2, 5}}}},
    {16, {{{4, 2, 2, 2, 1, 1, 2, 2}, {0, 2, 3, 4, 1, 2, 2, 2}, {0, 0, 1, 1, 2, 3, 4, 5}}}},
    {24,
     {{{4, 2, 3, 2, 1, 1, 3, 2, 1, 1, 2, 2},
       {0, 2, 3, 3, 1, 2, 2, 5, 0, 2, 2, 2},
       {0, 0, 0, 2, 0, 2, 3, 2, 2, 2, 4, 7}}}},
};

// Groups of one type are all led by the first.
int firstOfType(const ZovadIzizData& setup, int group) {
    int first = 0;
    while (setup.sideBSoldier[first].Type != setup.sideBSoldier[group].Type) ++first;
    return first;
}

}  // namespace

// ---- the waves

void TimeLine::generate(BattleField& field) {
    const ZovadIzizData& setup = field.setup;
    const int phases = wavePhases(setup.nTime);
    const int length = setup.nTime * Global::FPS;
    const int phase = length / phases;
    // 4, 8 and 12 phases pick entries 0, 1 and 2, so wavePhases() must give one of these.
    const Waves& waves = WAVES[phases / 4 - 1];
    std::string spread = "士兵分布如下：";
    for (int group = 0; group < 3; ++group) {
        spread += "\n";
        const double share = static_cast<double>(setup.sideBSoldier[group].Num) / waves.total;
        double due = 0;  // soldiers; what is less than one waits for the next phase
        for (int i = 0; i < phases; ++i) {
            due += share * waves.weights[group][i];
            // Rounds to the nearest number and carries the rest, which may be negative. For 10
            // soldiers with weights 3, 2, 1, 2 of 8, the share is 1.25 and 4, 2, 2, 2 come: 3.75
            // gives 4 and leaves -0.25, then 2.25 gives 2, and so on to 10.
            const int come = static_cast<int>(std::floor(due + 0.5));
            for (int n = 0; n < come; ++n) events_.push_back({phase * i + field.random(phase), group});
            due -= come;
            spread += std::to_string(come) + ", ";
        }
    }
    events_.push_back({length, BOSS});
    // The latest goes first, so that update() can take the next from the back. Soldiers are drawn
    // below `length`, which makes the general the last to come.
    std::ranges::stable_sort(events_, std::greater(), &Event::time);
    // The clock starts at the earliest event, so the first soldier comes with the first update.
    // The general's event is in the list even if no soldier is, so back() is valid.
    _timepass = events_.back().time;
    field.tell({.kind = BattleEvent::WAVES, .text = spread});
}

// ---- who is there from the beginning

void Demiurge::setData() {
    ZovadIzizData& setup = units_.field.setup;
    std::vector<AssistVo>& generals = setup.sideAAssist;
    if (generals.size() > MOST_GENERALS) generals.resize(MOST_GENERALS);
    if (!setup.inTeach)  // who fights hand to hand goes first
        std::ranges::stable_partition(generals,
                                      [](const AssistVo& one) { return one.AttType == BattleGlobal::ATTACK3; });
    for (int slot = 0; slot < static_cast<int>(generals.size()); ++slot) {
        AssistVo& general = generals[slot];
        general.row = slot % 3;
        // The division comes first and gives the column: slots 0 to 2 stand at -250, slots 3 to 5
        // one gap further left. The order of the list thus decides who stands in front.
        general.x = -250 - slot / 3 * BattleGlobal::LINE_COL_GAP;
        general.y = ROWS[general.row];
        general.speed = BattleGlobal::ASSISTSPEED;
        units_.createEnemy(general);
    }
    NpcArmVo own = setup.sideASoldier;
    own.side = 0;
    own.speed = BattleGlobal::ASSISTSPEED;
    for (int i = 0; i < own.Num; ++i) {
        own.x = i / 3 * BattleGlobal::LINE_COL_GAP - 150;
        own.y = ROWS[i % 3];
        units_.createEnemy(own, false);
    }
    NpcGenVo& boss = setup.sideBGen;
    boss.x = BattleGlobal::MAP_W + 400;
    boss.y = BattleGlobal::BOSS_INIT_Y;
    boss.speed = BattleGlobal::ARMYSPEED;
    units_.createEnemy(boss);
}

void Demiurge::generate() {
    timeLine.generate(units_.field);
    // The number serves as group and as lane, so these soldiers fill the three lanes in turn.
    for (int i = 0; i < units_.field.setup.solSquare; ++i) addEnemy(i % 3, SQUARE);
}

// ---- the frame

void Demiurge::update() {
    // From the general's arrival on, the time line is no longer asked.
    if (bCreateGuard) return updateGuard();
    timeLine.update([this](int group) {
        if (group != TimeLine::BOSS) return addEnemy(group, WAVE);
        units_.bossBegin();
        bCreateGuard = true;
    });
}

// They come around their general, as long as he is seen and they are few.
void Demiurge::updateGuard() {
    const BattleField& field = units_.field;
    if (guards_ == field.setup.guardArmNum || units_.enemys >= GUARDS_UNTIL) return;
    // The step is counted only while he is in view and there is room for a guard. Otherwise it
    // pauses and keeps its value, so the 60th such frame brings the guard, even with breaks
    // between.
    if (!field.inScreenHorizontal(*units_.enemyGen, 0) || ++guardStep_ < GUARD_FRAMES) return;
    guardStep_ = 0;
    addEnemy(guards_++ % 3, GUARD);
}

void Demiurge::addEnemy(int group, Place place) {
    BattleField& field = units_.field;
    // Only waves and guards draw a lane from random(); the small shift in depth below uses
    // within() and leaves the seeded order alone.
    const int row = place == SQUARE ? group : field.random(3);
    NpcArmVo soldier = field.setup.sideBSoldier[firstOfType(field.setup, group)];
    soldier.speed = BattleGlobal::ARMYSPEED;
    soldier.y = ROWS[row] + field.within(0, ROW_DEPTH);
    // Waves enter beyond the map's right end, guards just beyond the view's right edge. The
    // standing ones form columns of three: the fourth has squares_ at 3 and stands one gap behind
    // the first.
    soldier.x = place == WAVE    ? BattleGlobal::MAP_W + 100
                : place == GUARD ? field.MAPX + field.setup.SCENE_WIDTH + 100
                                 : SQUARE_X + BattleGlobal::LINE_COL_GAP * (squares_++ / 3);
    units_.createEnemy(soldier, place == SQUARE);
}

}  // namespace game
