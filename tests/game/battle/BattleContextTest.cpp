/*
 * Plays whole battles without a screen. Each test fills a ZovadIzizData, mostly by altering
 * firstLevel, builds a BattleContext from it, steps it frame by frame, and reads the units, the
 * field and the events of the latest step. The setup has to be complete before the battle is
 * built. The seed is fixed, so times, positions and damage are expected exactly, and a change in
 * the order of random draws can shift many of these numbers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/battle/BattleContext.h"
#include "game/battle/EntityTank.h"

namespace game {
namespace {

using testing::ElementsAre;

// Both generals share these values and differ in id, way of attack and first skill. A test that
// needs a sturdier one changes Hp in the setup afterwards.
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
    // The shooter stands first in this list, yet it is 12 who leads the battle. Tests that index
    // sideAAssist rely on this order.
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
    // The events are kept with the latest first, so putting each at the front gives rising times.
    for (const TimeLine::Event& event : battle.timeLine().events()) times.insert(times.begin(), event.time);
    EXPECT_THAT(times, ElementsAre(60, 136, 253, 351, 472, 473, 642, 771, 786, 977, 1003, 1056, 1079, 1230, 1258, 1283,
                                   1304, 1400, 1445, 1507, 1622, 1642, 1650));
}

TEST(BattleContext, BeginsWithTheEnemyOnHisWay) {
    BattleContext battle(firstLevel());
    battle.step();
    std::vector<int> xs, lanes;
    for (const EntitySoldier& unit : battle.units().fighters) {
        // Leaves out generals and the soldiers who already stand in formation, so that only those
        // still walking in are compared.
        if (unit.isGen != BattleGlobal::SOLDIER || unit.isFormation) continue;
        xs.push_back(static_cast<int>(unit.posX));
        lanes.push_back(unit.currentLine);
    }
    EXPECT_THAT(xs, ElementsAre(1060, 1440, 2025, 2515, 3120, 3125, 3970, 4615, 4690, 5645, 5775, 6040));
    EXPECT_THAT(lanes, ElementsAre(2, 2, 2, 0, 0, 1, 0, 1, 2, 1, 2, 0));
    EXPECT_EQ(battle.units().enemys, 16);
    // The seed after one step pins how many random numbers have been drawn until then.
    EXPECT_EQ(battle.field().seed, 2147481437u);
}

TEST(BattleContext, HasTheEnemyCloserToAWiderView) {
    ZovadIzizData setup = firstLevel();
    setup.SCENE_WIDTH = setup.STAGE_WIDTH = 1136;
    BattleContext battle(setup);
    battle.step();
    std::vector<int> xs;
    for (const EntitySoldier& unit : battle.units().fighters)
        if (unit.isGen == BattleGlobal::SOLDIER) xs.push_back(static_cast<int>(unit.posX));
    // Three stand in formation, at 860, and eleven follow.
    EXPECT_EQ(xs.size(), 3 + 11);
    xs.resize(6);
    // The first three on their way come at 1240, 1620 and 2205, each 180 further right than the
    // 1060, 1440 and 2025 of the view left at its usual width.
    EXPECT_THAT(xs, ElementsAre(860, 860, 860, 1240, 1620, 2205));
}

TEST(BattleContext, TheEnemysGeneralWaitsForHisTime) {
    ZovadIzizData setup = firstLevel();
    // With this much life the player's side lasts until the general comes.
    setup.sideAAssist[0].Hp = setup.sideAAssist[1].Hp = 1000000;
    BattleContext battle(setup);
    for (int update = 0; update < 583; ++update) battle.step();
    const EntityBossNew& boss = *battle.units().enemyGen;
    EXPECT_EQ(boss.posX, 6400);
    // Until he begins, a blow of 1000 counts for nothing. The 584th step brings him in from 6400
    // to 6195, and from then on he can be hurt.
    EXPECT_EQ(boss.countHit(1000, 0), 0);
    battle.step();
    EXPECT_EQ(boss.posX, 6195);
    EXPECT_GT(boss.countHit(1000, 0), 0);
}

TEST(BattleContext, PutsFirstWhoFightsHandToHand) {
    BattleContext battle(firstLevel());
    // 12 fights hand to hand and is preferred to the shooter 11, who comes first in the setup. He
    // also gets lane 0 and the first button.
    EXPECT_EQ(battle.units().lead().gId, 12);
    EXPECT_EQ(battle.units().lead().currentLine, 0);
    EXPECT_EQ(battle.bar().vecAssBtn[0].gId, 12);
}

TEST(BattleContext, TellsTheServerWhoKilledWhom) {
    BattleContext battle(firstLevel());
    while (!battle.isReported()) battle.step();
    // The report is a list read by position: the result at 0, the generals with their kills at 1,
    // the money paid for taking the lead at 3, and that for waking the fallen at 4.
    const kit::Value::List told = battle.halvexOver();
    ASSERT_EQ(told.size(), 5);
    EXPECT_EQ(told[0].integer(), BattleGlobal::GAMEUNITS_WIN);
    int kills = 0, beatHim = 0;
    for (const kit::Value& general : told[1].items()) {
        beatHim += general["dead"].integer();
        for (const kit::Value& kind : general["arr"].items()) {
            EXPECT_EQ(kind["armtype"].integer(), 1);  // the enemy's general is in no list
            kills += kind["armnum"].integer();
        }
    }
    EXPECT_EQ(beatHim, 1);
    // killNum counts the enemy's general too, but he is in no list of kills. He shows only as the
    // single "dead" among the generals, hence the one less.
    EXPECT_EQ(kills, battle.killNum() - 1);
}

// How many frames lie between the decision and the report, and how often it is told.
void expectEnd(BattleContext& battle, int result, int slow) {
    int decided = 0, reports = 0, reported = 0;
    // Goes on for 100 frames after a report, so that a second one would be counted. The limit of
    // 20000 ends a battle that never reports, and the count of 0 then fails.
    for (int frame = 0; frame < 20000 && (!reports || frame < reported + 100); ++frame) {
        battle.step();
        if (!decided && battle.field().status == BattleGlobal::STATUS_OVER) decided = frame;
        for (const BattleEvent& event : battle.events())
            if (event.kind == BattleEvent::REPORT) ++reports, reported = frame;
    }
    EXPECT_EQ(battle.field().halvexResult, result);
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(reported - decided, slow);
}

TEST(BattleContext, ManyBlowsAreHeardAsAFight) {
    BattleContext battle(firstLevel());
    std::vector<int> blows;  // the frames in which one is heard
    for (; !battle.isReported(); battle.step())
        for (const BattleEvent& event : battle.events())
            if (event.kind == BattleEvent::SOUND && event.text == "sword") blows.push_back(battle.units().frameCount);
    // Without enough blows the check of their distances below would prove nothing.
    EXPECT_GT(blows.size(), 10);
    const auto isTooSoon = [](int one, int next) { return next < one + 40; };
    // adjacent_find looks for two neighbours less than 40 frames apart. Reaching the end means
    // that there are none.
    EXPECT_EQ(std::ranges::adjacent_find(blows, isTooSoon), blows.end());
}

TEST(BattleContext, EndsOnceAndSlowly) {
    BattleContext won(firstLevel());
    // From decision to report a victory takes 181 frames and a defeat 41. The defeat is brought
    // about by generals with a single point of life.
    expectEnd(won, BattleGlobal::GAMEUNITS_WIN, 181);
    ZovadIzizData weak = firstLevel();
    for (AssistVo& general : weak.sideAAssist) general.Hp = 1;
    BattleContext lost(weak);
    expectEnd(lost, BattleGlobal::GAMEUNITS_LOSE, 41);
}

TEST(BattleContext, AnArrowFallsOnWhoIsTapped) {
    ZovadIzizData setup = firstLevel();
    for (NpcArmVo& soldiers : setup.sideBSoldier) soldiers.Defend = 12;
    BattleContext battle(setup);
    battle.step();
    const EntitySoldier* enemy = *std::ranges::find(battle.units().lanes.all(), true, &EntitySoldier::isFormation);
    // Nobody stands there, so the tap is refused. The next one aims 50 above the enemy's feet and
    // is taken.
    EXPECT_FALSE(battle.tap({100, 100}));
    ASSERT_TRUE(battle.tap({enemy->posX, enemy->posY - 50}));
    EXPECT_EQ(battle.arrow().left, 8);
    const int before = enemy->HP;
    // The arrow needs some frames to fall, so the loop waits up to 12 for the first loss of life.
    for (int i = 0; i < 12 && enemy->HP == before; ++i) battle.step();
    EXPECT_EQ(before - enemy->HP, 322);
    // One arrow is gone and 8 are left. These taps use them up, so the one after them is refused.
    for (int i = 0; i < 8; ++i) battle.tap({enemy->posX, enemy->posY - 50});
    EXPECT_FALSE(battle.tap({enemy->posX, enemy->posY - 50}));
}

TEST(BattleContext, WhatIsOnItsWayToThePurseCatchesNoArrow) {
    BattleContext battle(firstLevel());
    // Gives the first silver that lies on the ground, or null, and is asked anew each time because
    // the state changes under it.
    const auto lying = [&]() -> const EntityProps* {
        for (const EntityProps& drop : battle.units().drops)
            if (drop.mode == EntityProps::SILVER && drop.state == EntityProps::LYING) return &drop;
        return nullptr;
    };
    while (!lying()) battle.step();
    // Taps are in the coordinates of the view, so the scroll of the map is taken off.
    const ScenePoint at = {lying()->posX - battle.field().MAPX, lying()->posY};
    // A tap that is taken without costing an arrow has hit the silver.
    const auto hits = [&] {
        const int left = battle.arrow().left;
        return battle.tap(at) && battle.arrow().left == left;
    };
    while (lying()) EXPECT_TRUE(hits());
    // The silver has left the ground, so a tap on the same spot no longer picks it up.
    EXPECT_FALSE(hits());
}

TEST(BattleContext, WhomThePlayerSteersGoesWhereHeIsToldAndAnotherTakesHisPlace) {
    ZovadIzizData setup = firstLevel();
    // Puts the swordsman 12 first, who is then made the TANK that the player steers. The shooter
    // 11 is left to take his place.
    std::ranges::reverse(setup.sideAAssist);
    setup.sideAAssist[0].gen = BattleGlobal::TANK;
    setup.sideASoldier = setup.sideBSoldier[0];
    setup.sideASoldier.Num = 3;
    BattleContext battle(setup);
    for (int i = 0; i < 90; ++i) battle.step();
    EntityTank& tank = *battle.units().tank;
    EXPECT_GE(tank.posX, 300);
    // Without this he would go on fighting by himself instead of waiting for steer.
    tank.bAutofight = false;
    for (int lane : {2, 0}) {
        // Right into lane 2, then left into lane 0. The view goes along, so after 60 frames he is
        // again about 350 from its left edge.
        battle.steer(lane == 2 ? 1 : -1, lane);
        const double from = tank.posX;
        for (int i = 0; i < 60; ++i) battle.step();
        EXPECT_EQ(tank.currentLine, lane);
        EXPECT_EQ(tank.posX > from, lane == 2);
        EXPECT_NEAR(tank.posX - battle.field().MAPX, 350, 60);
    }
    const int armys = battle.units().armys;
    EntityWeapon weapon;
    weapon.side = 1;
    // A blow from the other side with his whole life fells him. The lead passes to 11 at once, but
    // units.tank stays with the fallen for at least 115 more frames and changes within the next
    // 15.
    tank.hitMe(tank.HpMax, weapon);
    EXPECT_EQ(battle.units().armys, armys - 1);
    EXPECT_EQ(battle.units().lead().gId, 11);
    for (int i = 0; i < 115; ++i) battle.step();
    EXPECT_EQ(battle.units().tank, &tank) << "nobody follows him before he lies still";
    for (int i = 0; i < 15; ++i) battle.step();
    EXPECT_EQ(&battle.units().lead(), battle.units().tank);
    while (!battle.isReported()) battle.step();
    EXPECT_EQ(battle.field().halvexResult, BattleGlobal::GAMEUNITS_WIN);
}

TEST(BattleContext, TheFightStaysInViewWhereTheMapEnds) {
    ZovadIzizData setup = firstLevel();
    setup.nTime = 100;
    // They must not fall before the enemy's general has walked onto the map.
    for (AssistVo& general : setup.sideAAssist) general.Hp = 10000000;
    BattleContext battle(setup);
    while (!battle.units().enemyGen->begin) battle.step();
    while (battle.units().enemyGen->posX > BattleGlobal::MAP_W) battle.step();
    EXPECT_EQ(battle.units().lead().posX, BattleGlobal::X_MAX_TANK);
    // The lead can go no further than X_MAX_TANK, so the scene is shifted 200 beyond MAPX to keep
    // the fight in view. Taps therefore have to be reckoned from sceneX here.
    EXPECT_EQ(battle.field().sceneX, battle.field().MAPX + 200);
    const EntitySoldier& boss = *battle.units().enemyGen;
    EXPECT_TRUE(battle.tap({boss.posX - battle.field().sceneX, boss.posY - 50})) << "an arrow falls where he is seen";
}

TEST(BattleContext, APotionIsSpentOnlyOnWhoNeedsIt) {
    ZovadIzizData setup = firstLevel();
    setup.hpItemArr = {{.type = 2, .hp = 2000, .num = 2}};
    BattleContext battle(setup);
    battle.step();
    // At full life the potion is refused and nothing is noted as used.
    EXPECT_FALSE(battle.hpItemUse());
    EXPECT_TRUE(battle.foodDic().empty());
    while (battle.units().lead().HP == battle.units().lead().HpMax) battle.step();
    EXPECT_TRUE(battle.hpItemUse());
    // The 2000 of the potion more than cover the first wound, and life stops at its maximum.
    EXPECT_EQ(battle.units().lead().HP, battle.units().lead().HpMax);
    // One potion of type 2 is noted as used, not the number that is left.
    EXPECT_THAT(battle.foodDic(), ElementsAre(std::pair(2, 1)));
}

TEST(BattleContext, EachSkillIsCastOnce) {
    ZovadIzizData setup = firstLevel();
    setup.sideAAssist = {general(12, BattleGlobal::ATTACK3, 805)};
    setup.sideAAssist[0].Hp = 10000000;
    setup.sideAAssist[0].learn({.type = 812, .step = 90});
    setup.sideAAssist[0].learn({.type = 852, .step = 90});
    // Keeps the battle from ending before all three skills have had their time.
    setup.sideBGen.Hp = 100000000;
    BattleContext battle(setup);
    std::vector<int> cast;
    for (int i = 0; i < 2200; ++i) {
        battle.step();
        // Asks again in each frame, so a skill that could be cast twice would show up twice among
        // the banners.
        battle.assistSkill(0);
        for (const BattleEvent& event : battle.events())
            if (event.kind == BattleEvent::BANNER && event.unit == battle.units().lead().handle)
                cast.push_back(event.id);
    }
    EXPECT_THAT(cast, testing::UnorderedElementsAre(805, 812, 852));
    // With nothing left to cast, the general's button is gone.
    EXPECT_TRUE(battle.bar().vecAssBtn.empty());
}

TEST(BattleContext, APetIsCalledByWhoStillStands) {
    constexpr int OWN = 12, PET = 852, NOBODY = 99;
    ZovadIzizData setup = firstLevel();
    setup.sideAAssist = {general(OWN, BattleGlobal::ATTACK3, 805)};
    BattleContext battle(setup);
    battle.step();
    // An id that belongs to none of the generals is refused. Later his own id is refused too, once
    // he is DEAD.
    EXPECT_FALSE(battle.petSkilling(NOBODY, PET));
    EXPECT_TRUE(battle.petSkilling(OWN, PET));
    // The call itself is made between two steps, and the banner is found among the events of the
    // next one.
    battle.step();
    EXPECT_TRUE(std::ranges::any_of(battle.events(), [](const BattleEvent& event) {
        return event.kind == BattleEvent::BANNER && event.id == PET;
    }));
    battle.units().lead().status = BattleGlobal::DEAD;
    EXPECT_FALSE(battle.petSkilling(OWN, PET));
}

TEST(BattleContext, TheGreatSkillTakesItsTimeAndStopsAllOthers) {
    ZovadIzizData setup = firstLevel();
    setup.sideAAssist[0].Hp = setup.sideAAssist[1].Hp = 10000000;
    setup.sideBGen.Hp = 100000000;
    setup.sideBGen.Att = 0;
    BattleContext battle(setup);
    int updates = 0;
    for (battle.step(); !battle.bar().skill800.isOk; ++updates) battle.step();
    // The loop begins after a first step, which is not among the 2233.
    EXPECT_EQ(updates, 2233);
    // From here the phases run by stepping: up to WINDOW, in which strokes are taken, and on to
    // NONE, when the skill is over.
    ASSERT_TRUE(battle.skilling());
    while (battle.swipe().phase != KuangZhan::WINDOW) battle.step();
    const double x = battle.units().enemyGen->posX;
    const int life = battle.units().enemyGen->HP;
    for (; battle.swipe().phase == KuangZhan::WINDOW; battle.step()) battle.stroke({0, 400}, {960, 410});
    while (battle.swipe().phase != KuangZhan::NONE) {
        // The enemy's general must not move while the skill plays out. He has lost life by its
        // end, and isKuangZhaning is off again.
        EXPECT_EQ(battle.units().enemyGen->posX, x);
        battle.step();
    }
    EXPECT_LT(battle.units().enemyGen->HP, life);
    EXPECT_FALSE(battle.field().isKuangZhaning);
}

TEST(BattleContext, WhoHasFallenLeadsAgainWhenHeIsWoken) {
    ZovadIzizData setup = firstLevel();
    // Leaves one general, so that nobody could take over from him when he falls.
    setup.sideAAssist.pop_back();
    setup.playMoney = 8;
    BattleContext battle(setup);
    for (int i = 0; i < 200; ++i) battle.step();
    EntityTankTwo& lead = battle.units().lead();
    EntityWeapon weapon;
    weapon.side = 1;
    lead.hitMe(lead.HpMax, weapon);
    battle.wakeTank(8);
    while (lead.HP == lead.HpMax) battle.step();  // he is struck again
    // The battle still runs: waking him in time has averted the defeat. The 8 he cost are in the
    // report.
    EXPECT_EQ(battle.field().status, BattleGlobal::STATUS_GAME);
    EXPECT_EQ(battle.halvexOver()[4].integer(), 8);
}

TEST(BattleContext, WhoTakesOverIsPaidAndGetsTheArrows) {
    BattleContext battle(firstLevel());
    battle.leadBy(11, 1000);
    EXPECT_EQ(battle.units().lead().gId, 11);
    // 11 changes places with 12 and does not join as a third.
    EXPECT_EQ(battle.units().playGenArr.size(), 2);
    EXPECT_EQ(battle.halvexOver()[3].integer(), 1000);
}

}  // namespace
}  // namespace game
