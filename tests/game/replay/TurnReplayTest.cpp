#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/replay/TurnReplay.h"

namespace game {
namespace {

using testing::ElementsAre;

TurnUnit unit(int pos, int armnum, int life) {
    return {.pos = pos, .name = "将", .type = 7, .armtype = 1, .armnum = armnum, .life = life};
}

TurnAction blow(int side, int from, int to, int attHp, int defHp, std::vector<int> damage) {
    return {.attSide = side,
            .attPos = from,
            .attHp = attHp,
            .defHp = defHp,
            .defPos = std::vector<int>(damage.size(), to),
            .damage = std::move(damage)};
}

const std::vector<TurnAction> ACTIONS = {
    blow(0, 0, 0, 1700, 1000, {300, 50}),
    blow(1, 0, 0, 650, 1700, {200}),
    blow(0, 1, 0, 650, 650, {0}),
    {.attType = 806, .attSide = 0, .attPos = 0, .attHp = 1500, .defHp = 650, .defPos = {0, 2}, .damage = {400, 500}},
    blow(1, 0, 1, 250, 650, {700}),
    blow(0, 0, 0, 1500, 250, {250}),
    blow(0, 0, 2, 1500, 1490, {1490}),
};

TurnReport arena(std::vector<TurnUnit> left, std::vector<TurnUnit> right) {
    TurnReport report{.kind = TurnReport::ARENA, .isOnLine = true};
    report.fights.push_back({.sides = {TurnSide{"甲", 1, 1, std::move(left)}, TurnSide{"乙", 2, 1, std::move(right)}}});
    return report;
}

TurnReport arena() {
    return arena({unit(0, 17, 1700), unit(1, 13, 650)}, {unit(0, 16, 1000), unit(2, 20, 1990)});
}

int framesToTheEnd(TurnReplay& replay) {
    int frames = 0;
    for (; !replay.isOver() && frames < 20'000; ++frames) replay.step();
    return frames;
}

// How both sides stand after each change: their lives, their figures.
std::vector<std::array<int, 4>> courseOf(TurnReplay& replay) {
    std::vector<std::array<int, 4>> course;
    for (int frames = 0; !replay.isOver() && frames < 20'000; ++frames) {
        replay.step();
        const FormationUnits& world = replay.world();
        const std::array now{world.sum[0], world.sum[1], world.units.armys, world.units.enemys};
        if (course.empty() || course.back() != now) course.push_back(now);
    }
    return course;
}

TEST(TurnReplay, LosesWhatTheServerSaysAndEndsWithTheLastFigure) {
    TurnReplay replay(arena());
    replay.play(ACTIONS);
    replay.end(TurnReport::ATTACKER_WON);
    using Now = std::array<int, 4>;
    const std::vector<std::array<int, 4>> course = courseOf(replay);
    for (const Now& landed : {Now{2350, 2690, 6, 9}, Now{2150, 2690, 4, 9}, Now{2150, 2640, 4, 9},
                              Now{2150, 2240, 4, 9}, Now{1500, 2240, 3, 9}, Now{1500, 1990, 3, 8}, Now{1500, 0, 3, 0}})
        EXPECT_THAT(course, testing::Contains(landed));
    EXPECT_EQ(course.back(), (Now{1500, 0, 3, 0}));
}

TEST(TurnReplay, EndsAsTheServerSaysWhenTheRestIsLostOrCameTwice) {
    for (const int result : {TurnReport::ATTACKER_WON, TurnReport::ATTACKER_LOST}) {
        TurnReplay cut(arena());
        cut.play({ACTIONS.begin(), ACTIONS.begin() + 3});
        cut.end(result);
        framesToTheEnd(cut);
        EXPECT_EQ(cut.result(), result);
        EXPECT_EQ(cut.world().sum[result == TurnReport::ATTACKER_WON ? 1 : 0], 0);
    }
    TurnReplay doubled(arena());
    doubled.play({ACTIONS.begin(), ACTIONS.begin() + 4});
    doubled.play({ACTIONS.begin(), ACTIONS.begin() + 4});
    doubled.end(TurnReport::ATTACKER_WON);
    doubled.play({ACTIONS.begin() + 4, ACTIONS.end()});
    framesToTheEnd(doubled);
    EXPECT_THAT(doubled.world().sum, ElementsAre(1500, 0));
}

TEST(TurnReplay, WaitsForTheEndOfALiveBattleButNotForEver) {
    TurnReplay replay(arena());
    replay.play(ACTIONS);
    for (int frame = 0; frame < 3000; ++frame) replay.step();
    EXPECT_FALSE(replay.isOver());
    EXPECT_TRUE(replay.isStuck());
    replay.end(TurnReport::ATTACKER_WON);
    EXPECT_EQ(framesToTheEnd(replay), 106);
}

TEST(TurnReplay, BringsThePlayersOfATeamOneAfterTheOther) {
    const auto player = [](const char* name, TurnUnit general) {
        TurnReport report = arena({std::move(general)}, {unit(0, 16, 9000)});
        report.kind = TurnReport::TEAM;
        report.fights[0].sides[0].name = name;
        return report;
    };
    TurnReplay replay(player("甲", unit(0, 17, 1700)));
    replay.next(player("乙", unit(0, 15, 300)));
    replay.next(player("丙", unit(0, 13, 650)));
    for (const int life : {1700, 300, 650}) replay.play({blow(1, 0, 0, 9000, life, {life})});
    replay.end(TurnReport::ATTACKER_LOST);
    std::vector<std::array<int, 2>> left;
    for (const auto& [life, others, figures, enemies] : courseOf(replay)) {
        EXPECT_EQ(enemies, 4);
        if (left.empty() || left.back()[0] != life) left.push_back({life, figures});
    }
    using Left = std::array<int, 2>;
    EXPECT_THAT(left, ElementsAre(Left{1700, 5}, Left{300, 3}, Left{650, 1}, Left{0, 0}));
}

TEST(TurnReplay, CallsTheReservesWhenABlockHasFallen) {
    TurnReplay replay(arena({unit(0, 17, 1700)}, {unit(0, 13, 130), unit(1, 15, 150), unit(3, 16, 160),
                                                  unit(4, 20, 200), unit(6, 16, 160)}));
    const std::pair<int, int> ORDER[] = {{0, 130}, {1, 150}, {3, 160}, {4, 200}, {6, 160}};
    for (const auto& [pos, life] : ORDER) replay.play({blow(0, 0, pos, 1700, life, {life})});
    replay.end(TurnReport::ATTACKER_WON);
    std::vector<int> enemies, lives;
    for (const auto& [left, right, figures, others] : courseOf(replay)) {
        if (enemies.empty() || enemies.back() != others) enemies.push_back(others);
        if (lives.empty() || lives.back() != right) lives.push_back(right);
    }
    EXPECT_THAT(enemies, ElementsAre(8, 15, 16, 12, 4, 0));
    EXPECT_THAT(lives, testing::IsSupersetOf({800, 670, 520, 360, 160, 0}));
}

// The frames between the starts of a round's actions, and how long the next round has to wait.
std::vector<int> startsOf(const std::vector<TurnAction>& round) {
    const auto front = unit(0, 13, 100'000);
    TurnUnit close = unit(1, 16, 100'000), ranged = unit(2, 16, 100'000);
    ranged.armtype = 2;
    TurnReplay replay(arena({front, close, ranged}, {front}));
    replay.play(round);
    std::vector<int> starts;
    int busy = 0;
    for (int frame = 0; starts.size() < round.size() && frame < 2000; ++frame) {
        replay.step();
        if (replay.world().formationBusy > busy) starts.push_back(frame);
        busy = replay.world().formationBusy;
    }
    const int first = starts.front();
    for (int& start : starts) start -= first;
    starts.push_back(starts.back() + busy + 1);
    return starts;
}

TEST(TurnReplay, KeepsThePaceOfItsActions) {
    const auto act = [](int pos, int type) {
        TurnAction action = blow(0, pos, 0, 100'000, 100'000, {10});
        action.attType = type;
        return action;
    };
    EXPECT_THAT(startsOf({act(1, 0), act(1, 0), act(1, 0), act(1, 0)}), ElementsAre(0, 19, 38, 69, 100));
    EXPECT_THAT(startsOf({act(1, 0), act(1, 813), act(2, 0), act(1, 851), act(1, 0)}),
                ElementsAre(0, 19, 80, 103, 146, 177));
}

// ---- one block

std::vector<int> livesAfter(TurnAction action) {
    TurnReplay replay(arena({unit(0, 13, 5000)}, {unit(0, 16, 1600)}));
    replay.play({std::move(action)});
    int misses = 0;
    for (int frame = 0; frame < 200; ++frame) {
        replay.step();
        for (const BattleEvent& event : replay.events()) misses += event.kind == BattleEvent::EVADED;
    }
    std::vector<int> lives{misses};
    for (const EntitySoldier& one : replay.world().units.fighters)
        if (one.side == 1 && one.valid()) lives.push_back(one.HP);
    return lives;
}

TEST(TurnReplay, SpreadsABlowAndWhatTheServerGivesBack) {
    EXPECT_THAT(livesAfter(blow(0, 0, 0, 5000, 1607, {0})), ElementsAre(4, 101, 101, 101, 1304));
    EXPECT_THAT(livesAfter(blow(0, 0, 0, 5000, 1600, {200})), ElementsAre(1, 100, 1300));
}

TEST(TurnReplay, TellsWhereABlockStandsAndTakesWhoComesLater) {
    TurnReplay replay(arena({unit(0, 20, 2000)}, {unit(0, 17, 1700)}));
    while (replay.isArmyIn()) replay.step();
    replay.step();
    FormationUnits& world = replay.world();
    for (const int side : {0, 1}) {
        const std::vector<double> front = world.getArrFormationFrontPos(side, 0);
        const double way = FormationUnits::way(side);
        for (int row = 0; row < 4; ++row) EXPECT_NEAR((3000 - front[row]) * way, 100 + 25 * row, 9) << side << row;
        EXPECT_EQ(world.getPosArrInFormation(side, 0, front),
                  side == 0 ? std::vector({0, 1, 2, 3, 4, 5, 6, 9, 13, 17}) : std::vector({0, 1, 2, 3, 5, 9, 13}));
    }
    EXPECT_THAT(world.getArrFormationFrontPos(0, 1), testing::IsEmpty());

    EntityFormationSoldier::Model late;
    late.Hp = 100;
    world.recoverFormationEnemy(late);
    EXPECT_EQ(world.units.armys, 9);
    late.pos = 5;
    world.recoverFormationEnemy(late);  // nobody stands there
    EXPECT_EQ(world.units.armys, 9);
    world.addArmy(unit(5, 13, 650));
    EXPECT_EQ(world.units.armys, 10);
    const EntitySoldier& called = *world.units.lanes.all().back();
    const double x = called.posX;
    for (int i = 0; i < 30; ++i) replay.step();
    EXPECT_GT(called.posX, x);
}

TEST(TurnReport, ReadsWhatAPetDidBeforeASkillAndNobodyCanCountBelowNothing) {
    const kit::Value formation = {{"0", kit::Value::object({{"armnum", 5}, {"life", 500}})}};
    const kit::Value action = {{"damage", kit::Value::list({90})},
                               {"skills", {{"type", 806}, {"damage", {{"0", 70}}}}},
                               {"pets", {{"type", 852}, {"damage", {{"0", 40}}}}}};
    const std::optional<TurnReport> report =
        turnReport({{"war_seq", kit::Value::list({kit::Value(),
                                                  {{"attack_formation", formation},
                                                   {"defend_formation", formation},
                                                   {"war_process", {{"1", kit::Value::list({action})}}}}})},
                    {"war_result", {{"type", 4}, {"result", 1}}}});
    ASSERT_TRUE(report);
    const TurnAction& read = report->fights.at(0).actions.at(0);
    EXPECT_EQ(read.attType, 852);
    EXPECT_THAT(read.damage, ElementsAre(40));
    TurnReplay replay(*report);
    EXPECT_EQ(replay.world().units.enemys, 1);
    EXPECT_LT(framesToTheEnd(replay), 1000);
}

}  // namespace
}  // namespace game
