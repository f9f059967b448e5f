#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/battle/BattleContext.h"

namespace game {
namespace {

using testing::ElementsAre;

AssistVo general(int gId, int attackType, int skill) {
    AssistVo one;
    one.gId = gId;
    one.Type = 1;
    one.AttType = attackType;
    one.level = 10;
    one.Att = 279;
    one.Defend = 60;
    one.Hp = 5000;
    one.skillArr = {{.type = skill, .step = 600, .hurt = 500}};
    return one;
}

// The first level: a shooter who rains knives, then a swordsman with fire arrows.
ZovadIzizData firstLevel() {
    ZovadIzizData setup;
    setup.nSeed = 1;
    setup.nTime = 55;
    setup.solSquare = 3;
    setup.sideAAssist = {general(11, BattleGlobal::ATTACK4, 812), general(12, BattleGlobal::ATTACK3, 806)};
    setup.sideBGen.Type = 15;
    setup.sideBGen.AttType = BattleGlobal::ATTACK3;
    setup.sideBGen.Hp = 3000;
    setup.sideBGen.Att = 100;
    constexpr int SIZES[] = {8, 7, 7};
    for (int i = 0; i < 3; ++i) {
        NpcArmVo& soldiers = setup.sideBSoldier[i];
        soldiers.Type = 1;
        soldiers.Num = SIZES[i];
        soldiers.Hp = 500;
        soldiers.Att = 80;
        soldiers.level = 1;
    }
    return setup;
}

TEST(BattleContext, BringsTheWavesAtTheTimesOfTheirSeed) {
    BattleContext battle(firstLevel());
    std::vector<int> times;
    for (const TimeLine::Event& event : battle.timeLine().events()) times.insert(times.begin(), event.time);
    EXPECT_THAT(times, ElementsAre(60, 136, 253, 351, 472, 473, 642, 771, 786, 977, 1003, 1056, 1079, 1230, 1258, 1283,
                                   1304, 1400, 1445, 1507, 1622, 1642, 1650));
}

TEST(BattleContext, BeginsWithTheEnemyOnHisWay) {
    BattleContext battle(firstLevel());
    battle.step();
    std::vector<int> xs, lanes;
    for (const EntitySoldier& unit : battle.units().fighters) {
        if (unit.isGen != BattleGlobal::SOLDIER || unit.isFormation) continue;
        xs.push_back(static_cast<int>(unit.posX));
        lanes.push_back(unit.currentLine);
    }
    EXPECT_THAT(xs, ElementsAre(1060, 1440, 2025, 2515, 3120, 3125, 3970, 4615, 4690, 5645, 5775, 6040));
    EXPECT_THAT(lanes, ElementsAre(2, 2, 2, 0, 0, 1, 0, 1, 2, 1, 2, 0));
    EXPECT_EQ(battle.units().enemys, 16);
    EXPECT_EQ(battle.field().seed, 2147481437u);
}

TEST(BattleContext, EndsOnceAndSlowly) {
    BattleContext battle(firstLevel());
    int frames = 0, decided = 0;
    for (; frames < 20000 && !battle.isReported(); ++frames) {
        battle.step();
        for (const BattleEvent& event : battle.events())
            if (event.kind == BattleEvent::DECIDED) decided = frames;
    }
    ASSERT_TRUE(battle.isReported());
    EXPECT_EQ(battle.field().halvexResult, BattleGlobal::GAMEUNITS_WIN);
    EXPECT_EQ(frames - 1 - decided, 181);
}

}  // namespace
}  // namespace game
