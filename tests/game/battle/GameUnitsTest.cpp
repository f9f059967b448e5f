/*
 * Tests single rules of GameUnits on a field where nobody comes by himself. The Fight fixture
 * makes an enemy general far to the right, and each test adds generals and soldiers by hand, may
 * change their fields directly, and then runs frames. Most losses follow from the blow less the
 * defence of whoever is struck, so the numbers depend on the values set in the helpers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/battle/EntityTank.h"
#include "game/battle/GameUnits.h"
#include "game/core/Global.h"

namespace game {
namespace {

using testing::ElementsAre;

// Some fighters on an empty field, and nobody who comes.
class Fight : public testing::Test {
protected:
    Fight() : units(field) {
        // The tests do fell soldiers, and nobody here wants to hear of it, so both callbacks do
        // nothing.
        units.PLAY_KILL_ENEMY = [](const EntitySoldier&, int) {};
        units.ENEMY_KILL_PLAY = [](EntityTankTwo&) {};
        NpcGenVo boss;
        boss.Hp = 1000;
        boss.x = 6400;
        boss.y = 480;
        units.createEnemy(boss);
    }

    EntityTankTwo& general(double x, int attackType, BattleSkill skill = {}) {
        AssistVo one;
        // Ids count up from 11 in the order of making.
        one.gId = 11 + static_cast<int>(units.playGenArr.size());
        one.AttType = attackType;
        // Read here, so a test that wants another attack has to set it before it makes the
        // general.
        one.Att = attack;
        one.level = 100;
        one.Hp = 10000;
        one.Defend = 20;
        one.x = x;
        one.y = 485;
        one.row = 1;
        one.learn(skill);
        units.createEnemy(one);
        return *units.playGenArr.back();
    }

    // He stands where he is put, and strikes only when he is told to.
    EntitySoldier& soldier(double x, int lane = 1, int attackRate = 0) {
        NpcArmVo one;
        one.Type = 1;
        one.Att = 350;
        one.Defend = 12;
        one.Hp = 9000;
        one.level = 1;
        one.AttackRate = attackRate;
        one.x = x;
        // The lanes lie 55 apart, at 430, 485 and 540.
        one.y = 430 + 55 * lane;
        units.createEnemy(one, false);
        // Tests hold on to this reference while they add more units, so a unit has to stay where
        // it is in memory.
        return *units.lanes.all().back();
    }

    // The life that somebody loses in each of the next frames in which he loses any.
    std::vector<std::pair<int, int>> losses(const EntitySoldier& of, int frames) {
        // Pairs of the frame, counted from 1, and the life lost in it. Frames without a loss are
        // left out.
        std::vector<std::pair<int, int>> lost;
        for (int i = 1; i <= frames; ++i) {
            const int before = of.HP;
            frame();
            if (of.HP != before) lost.emplace_back(i, before - of.HP);
        }
        return lost;
    }

    void frame() {
        // Time passes before the units move, so that they see the field of the new frame.
        field.passTime();
        units.update();
    }

    int attack = 279;
    // Declared before units, which is built from it.
    BattleField field{ZovadIzizData{.nSeed = 1}};
    GameUnits units;
};

TEST_F(Fight, OnlyTheLastBlowOfAGeneralsRowThrowsBack) {
    general(1000, BattleGlobal::ATTACK3);
    EntitySoldier& enemy = soldier(1100);
    std::vector<int> damage;
    for (const auto& [frame, lost] : losses(enemy, 130)) damage.push_back(lost);
    // One row of three blows is enough. Were there fewer, the zeros filled in would fail the
    // comparison.
    damage.resize(3);
    // 279 less a defence of 12 is 267. The third blow is half as strong again: 418.5, cut to 418,
    // less 12 is 406.
    EXPECT_THAT(damage, ElementsAre(267, 267, 406));
}

TEST_F(Fight, ABlowLandsWhenItIsSeenTo) {
    EntityTankTwo& victim = general(1000, BattleGlobal::ATTACK4);
    victim.nHitRate = 0;
    EntitySoldier& enemy = soldier(1100, 1, 100);
    while (enemy.status != BattleGlobal::ATT1) frame();
    // Three blows in one attack, each 350 less the general's defence of 20.
    EXPECT_THAT(losses(victim, 40), ElementsAre(std::pair(7, 330), std::pair(21, 330), std::pair(36, 330)));
}

TEST_F(Fight, AWeakerHandMissesOnTheHighestDraws) {
    EntityTankTwo& striker = general(1000, BattleGlobal::ATTACK3);
    EntitySoldier& enemy = soldier(1100);
    // Enough life for 200 blows.
    enemy.HP = enemy.HpMax = 1000000;
    // He does not strike by himself, so the weapons made below are the only ones.
    striker.attackRate = 0;
    striker.nHitRate = 30;
    enemy.nHitRate = 40;
    int evaded = 0;
    for (int i = 0; i < 200; ++i) {
        // A copy of the seed foretells the draw of the coming blow without disturbing the field's
        // own. With hit rates of 30 against 40, a draw above 75 is a miss.
        std::uint32_t next = field.seed;
        const bool evades = Global::random(next, 100) > 75;
        // Otherwise a miss of an earlier round would be found again.
        field.events.clear();
        units.createWeapon(striker, false);
        frame();
        const auto isMiss = [](const BattleEvent& event) { return event.kind == BattleEvent::EVADED; };
        EXPECT_EQ(std::ranges::any_of(field.events, isMiss), evades);
        evaded += evades;
    }
    // At least one miss is needed, or the loop would have compared nothing but hits.
    EXPECT_GT(evaded, 0);
}

TEST_F(Fight, ASkillStrikesTheNearestInAllLanes) {
    attack = 1000;
    EntityTankTwo& caster = general(1000, BattleGlobal::ATTACK3, battleSkill(807, 1, 1000));
    std::vector<EntitySoldier*> enemies;
    // Six enemies from 1100 to 1350, dealt out over the three lanes in turn.
    for (int i = 0; i < 6; ++i) enemies.push_back(&soldier(1100 + 50 * i, i % 3));
    units.createFirstEffect(807, caster);
    // The skill strikes in the 19th frame, so life is noted after 18. The four nearest lose the
    // same, whatever their lane, and the two behind them nothing.
    for (int i = 0; i < 18; ++i) frame();
    std::vector<int> before, lost;
    for (const EntitySoldier* enemy : enemies) before.push_back(enemy->HP);
    frame();
    for (int i = 0; i < 6; ++i) lost.push_back(before[i] - enemies[i]->HP);
    EXPECT_THAT(lost, ElementsAre(3728, 3728, 3728, 3728, 0, 0));
}

TEST_F(Fight, AShootersSkillLetsFlyPlainArrows) {
    attack = 1000;
    EntityTankTwo& caster = general(1000, BattleGlobal::ATTACK4, battleSkill(807, 1, 1000));
    caster.attackRate = 0;
    EntitySoldier& enemy = soldier(1300);
    enemy.HP = enemy.HpMax = 100000;
    units.createFirstEffect(807, caster);
    std::vector<int> damage;
    for (const auto& [frame, lost] : losses(enemy, 100)) damage.push_back(lost);
    EXPECT_FALSE(damage.empty());
    // A plain arrow takes 1000 less 12. Several may land in one frame, so a loss can be a multiple
    // of 988.
    for (const int one : damage) EXPECT_EQ(one % 988, 0);
}

TEST_F(Fight, APetStrikesAllThatIsSeenAndNothingElse) {
    EntityTankTwo& caster = general(400, BattleGlobal::ATTACK4, battleSkill(852, 3, 279));
    caster.attackRate = 0;
    std::vector<EntitySoldier*> enemies;
    // One just outside and one just inside each edge of the view, which reaches from 0 to beyond
    // 999 but not to 1001.
    for (const double x : {-10, 0, 999, 1001}) enemies.push_back(&soldier(x, enemies.size() % 3));
    const double left = field.MAPX;
    caster.skillFire(852);
    for (int i = 0; i < 40 && enemies[1]->HP == 9000; ++i) {
        // Puts them back before each frame, so that none walks across an edge before the pet
        // strikes.
        for (std::size_t k = 0; k < enemies.size(); ++k) enemies[k]->posX = left + std::vector{-10, 0, 999, 1001}[k];
        frame();
    }
    std::vector<int> lost;
    for (const EntitySoldier* enemy : enemies) lost.push_back(9000 - enemy->HP);
    EXPECT_THAT(lost, ElementsAre(0, 278, 278, 0));
}

TEST_F(Fight, OfAFanOfDartsOneFliesInTheMiddle) {
    attack = 1000;
    EntityTankTwo& caster = general(1000, BattleGlobal::ATTACK4, battleSkill(811, 1, 1000));
    caster.attackRate = 0;
    for (int i = 0; i < 4; ++i) soldier(1250 + 60 * i);
    units.lanes.hasSoldier1ChangeLine = true;  // so that they stay there
    units.createFirstEffect(811, caster);
    for (int i = 0; i < 60; ++i) frame();
    // All four enemies stand in the caster's lane, and only the middle dart of the fan hits there.
    EXPECT_EQ(units.wanBulletDic[811].hited, 1);
}

TEST_F(Fight, AMissileFliesStraightThenTurnsToTheNextEnemy) {
    const struct {
        double speed;
        int turns;  // in the ten frames after the straight ones
    } MISSILES[] = {{5, 5}, {20, 10}};
    EntityTankTwo& shooter = general(100, BattleGlobal::ATTACK4);
    EntitySoldier& enemy = soldier(900);
    for (const auto& [speed, turns] : MISSILES) {
        // The blow of the round before may have thrown him back.
        enemy.posX = 900;
        units.createMissile(shooter, {.type = 809, .hurt = 500, .direction = -3, .speed = speed, .x = 500, .y = 700});
        const EntityWeapon& missile = *units.weapons.begin();
        int turned = 0;
        for (int i = 1; i <= 24; ++i) {
            const double before = missile.direction;
            frame();
            turned += missile.direction != before;
            // For 14 frames the missile keeps its direction. In the ten after them the slow one
            // turns in five and the fast one in each.
            EXPECT_TRUE(i > 14 || turned == 0);
        }
        EXPECT_EQ(turned, turns) << speed;
        const int life = enemy.HP;
        for (int i = 0; i < 150 && enemy.HP == life; ++i) frame();
        // The missile's own 500 less 12, whatever the shooter's attack is.
        EXPECT_EQ(life - enemy.HP, 488);
        // A spent missile is gone after these frames. The next round needs that too, as it takes
        // the first weapon for its own.
        for (int i = 0; i < 31; ++i) frame();
        EXPECT_FALSE(units.weapons.begin() != units.weapons.end());
    }
}

TEST_F(Fight, ThrowsBackByTheKindOfTheBlow) {
    // A plain blow only stiffens, for 8 frames. One with backward moves him by 40, and a skill by
    // 120. From 5950 that would lead to 6070, but he stops at 6000.
    const struct {
        bool backward, isSkill;
        double from, to;
        int frames;
    } BLOWS[] = {{false, false, 1000, 1000, 8},
                 {true, false, 1000, 1040, 16},
                 {false, true, 1000, 1120, 16},
                 {false, true, 5950, 6000, 16}};
    for (const auto& blow : BLOWS) {
        EntitySoldier& enemy = soldier(blow.from);
        EntityWeapon weapon;
        weapon.backward = blow.backward;
        weapon.isSkill = blow.isSkill;
        enemy.hitMe(100, weapon);
        int frames = 0;
        for (; enemy.stiff_step > 0; ++frames) enemy.update();
        EXPECT_EQ(frames, blow.frames);
        EXPECT_EQ(enemy.posX, blow.to);
    }
}

TEST_F(Fight, IsThrownBackTwiceAsFarAsItsKindSays) {
    // The distances really covered, so the kinds themselves stand for 15, 20, 60 and 100.
    const std::pair<EntitySoldier::BackType, double> KINDS[] = {{EntitySoldier::BackType1, 30},
                                                                {EntitySoldier::BackType2, 40},
                                                                {EntitySoldier::BackType3, 120},
                                                                {EntitySoldier::BackType4, 200}};
    for (const auto& [kind, far] : KINDS) {
        EntitySoldier& enemy = soldier(1000);
        enemy.hitSweep();
        enemy.throwBack(kind, /*toTheRight=*/false);
        while (enemy.stiff_step > 0) enemy.update();
        EXPECT_EQ(1000 - enemy.posX, far);
    }
}

TEST_F(Fight, AllStandWhileSomebodySpeaks) {
    EntityTankTwo& own = general(1000, BattleGlobal::ATTACK3);
    EntitySoldier& enemy = soldier(2000);
    units.bossBegin();
    field.status = BattleGlobal::STATUS_SPEECH;
    for (int i = 0; i < 30; ++i) frame();
    // bossBegin has moved the enemy's general from 6400 to 6200, but in the 30 frames of speech he
    // takes no step, nor do the others.
    EXPECT_THAT((std::vector{own.posX, enemy.posX, units.enemyGen->posX}), ElementsAre(1000, 2000, 6200));
}

TEST_F(Fight, WhoStormsCanBeHurtAfterASecond) {
    EntityTankTwo& own = general(1000, BattleGlobal::ATTACK3);
    own.invincible = true;
    own.status = BattleGlobal::ASSAULT;
    own.stiff_step = 1;
    // After 29 frames he still cannot be hurt. The 30th ends it, and 100 less his defence of 20
    // gives 80.
    for (int i = 1; i < 30; ++i) frame();
    EXPECT_EQ(own.countHit(100, 1), 0);
    frame();
    EXPECT_EQ(own.countHit(100, 1), 80);
    own.status = BattleGlobal::ENDUP;
    EXPECT_FALSE(own.valid());
}

// ---- the player's own soldiers

TEST_F(Fight, OwnSoldiersMarchBehindEachOtherToTheirBorder) {
    const auto own = [&](double x) -> EntitySoldier& {
        NpcArmVo one;
        one.side = 0;
        one.speed = 9;
        one.Hp = 100;
        one.AttackRate = 0;
        one.x = x;
        one.y = 485;
        units.createEnemy(one, false);
        return *units.lanes.all().back();
    };
    EntitySoldier &first = own(5500), &second = own(5300);
    units.lanes.hasSoldier0ChangeLine = true;  // so that they stay in theirs
    for (int i = 0; i < 100; ++i) frame();
    EXPECT_EQ(first.posX, 5800);
    // The second keeps about 100 behind the first. The 9 allowed is one step at his speed.
    EXPECT_NEAR(5800 - second.posX, 100, 9);
    EXPECT_TRUE(units.lanes.isLineLeader(first));
    first.hitMe(100, EntityWeapon());  // he is no general
    EXPECT_EQ(units.armys, 1);
}

TEST_F(Fight, ALaterGeneralComesWhereFewerOfHisKindAre) {
    EXPECT_EQ(units.lanes.getAddTwoY(BattleGlobal::ATTACK3), 430);
    AssistVo one;
    one.AttType = BattleGlobal::ATTACK3;
    one.y = 430;
    units.createEnemy(one);
    // The one at 430 sends the next of his kind to 540, not to the middle row. Shooters are
    // counted apart, so theirs is still 430.
    EXPECT_EQ(units.lanes.getAddTwoY(BattleGlobal::ATTACK3), 540);
    EXPECT_EQ(units.lanes.getAddTwoY(BattleGlobal::ATTACK4), 430);
}

TEST_F(Fight, ShootersStopAtTheirDistance) {
    const double rows[] = {430, 485, 540};
    for (int i = 0; i < 3; ++i) {
        AssistVo one;
        one.gId = i + 1;
        one.AttType = BattleGlobal::ATTACK4;
        one.AttackRate = 0;
        one.Hp = 1000;
        one.speed = 9;
        one.x = 100;
        one.y = rows[i];
        one.row = i;
        units.createEnemy(one);
        soldier(1500, i);
    }
    for (int i = 0; i < 300; ++i) {
        // Holds the enemies at 1500, so that the distance depends on the shooters alone.
        for (EntitySoldier* unit : units.lanes.all())
            if (unit && unit->isGen == BattleGlobal::SOLDIER) unit->posX = 1500;
        frame();
    }
    for (const EntityTankTwo* one : units.playGenArr) {
        // Shooters stop about 330 away, and the one in the middle lane 50 further back. The 8
        // allowed is less than one step of 9.
        const double gap = 1500 - one->posX, outer = one->currentLine == 1 ? 50 : 0;
        EXPECT_GE(gap, 326 + outer) << one->currentLine;
        EXPECT_LE(gap, 334 + outer) << one->currentLine;
    }
}

TEST_F(Fight, FoodThatLiesBeyondTheLastStepGoesToTheForemost) {
    EntityTankTwo &front = general(3000, BattleGlobal::ATTACK4), &weak = general(900, BattleGlobal::ATTACK4);
    front.HP = 9000;
    weak.HP = 100;
    EntityProps& food = units.drops.add();
    food.mode = EntityProps::FOOD;
    food.blood_type = 2;
    food.posX = 5750;
    for (int i = 0; i < 100; ++i) frame();
    // The foremost gets it though he lacks only 1000 and the other is nearly dead, and his life
    // stops at the maximum of 10000.
    EXPECT_EQ(front.HP, 10000);
    EXPECT_EQ(weak.HP, 100);
}

TEST_F(Fight, FoodGoesToWhoLacksTheGreatestShare) {
    EntityTankTwo &strong = general(1000, BattleGlobal::ATTACK4), &weak = general(900, BattleGlobal::ATTACK4);
    strong.HP = 3000;
    weak.HpMax = 5000;
    weak.HP = 2500;
    field.setup.foodLv = 2;
    EntityProps& food = units.drops.add();
    food.mode = EntityProps::FOOD;
    food.blood_type = 2;
    food.state = EntityProps::LYING;
    food.posX = 5000;
    units.take(food);
    for (int i = 0; i < 40; ++i) frame();
    // He lacks 70 of 100 and the other 50 of 100, so the 2000 of this food go to him: 3000 becomes
    // 5000.
    EXPECT_EQ(strong.HP, 5000);
    EXPECT_EQ(weak.HP, 2500);
}

}  // namespace
}  // namespace game
