#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/replay/SlotUnits.h"

namespace game {
namespace {

using testing::ElementsAre;

TurnAction act(int from, std::vector<int> to, std::vector<int> damage, int type = 0) {
    return {.attType = type, .attPos = from, .defPos = std::move(to), .damage = std::move(damage)};
}

// Two against two, each with a thousand lives.
struct Field : SlotUnits {
    explicit Field(double apart = 200) : SlotUnits(ZovadIzizData()) {
        for (int side : {0, 1})
            for (int place : {0, 1}) enter(side, place, BattleGlobal::ATTACK1, 3000 + (side - 0.5) * apart);
    }
    EntityTurnSoldier& enter(int side, int place, int attType, double x) {
        EntityTurnSoldier::Model model;
        model.AttType = attType;
        model.Hp = 1000;
        model.side = side;
        model.pos = place;
        model.speed = BattleGlobal::SPEED;
        model.x = x;
        model.y = 430 + 55 * (place % 2);
        createTurnEnemy(model);
        return *turnGetSoldierByPos(side, place);
    }
    int framesUntilItBegins(const TurnAction& action) {
        turnAttack(action);
        int frames = 1;
        while (turnUpdate()) ++frames;
        return frames;
    }
    void pass(int frames) {
        for (int i = 0; i < frames; ++i) turnUpdate();
    }
    std::vector<int> lives() {
        std::vector<int> all;
        for (const EntitySoldier& unit : units.fighters) all.push_back(unit.HP);
        return all;
    }
};

TEST(SlotUnits, AnActionWaitsForItsTurnAndForWhoStillStrikes) {
    struct Case {
        int first, pause, second, frames;
    };
    constexpr int NOBODY = 7;
    for (const Case& one : {Case{0, 0, 1, 31}, Case{0, 0, 0, 60}, Case{0, 100, 1, 31}, Case{NOBODY, 0, 0, 31}}) {
        Field field;
        EXPECT_EQ(field.framesUntilItBegins(act(one.first, {0}, {100})), 1);
        field.pass(one.pause);
        EXPECT_EQ(field.framesUntilItBegins(act(one.second, {0}, {100})), one.frames);
    }
}

TEST(SlotUnits, EachPlaceLosesItsOwnShare) {
    Field field;
    const auto livesAfter = [&field](const TurnAction& action) {
        field.turnAttack(action);
        field.pass(300);
        return field.lives();
    };
    EXPECT_THAT(livesAfter(act(0, {0}, {100, 50})), ElementsAre(1000, 1000, 850, 1000)) << "two blows";
    EXPECT_THAT(livesAfter(act(1, {0, 1}, {800}, 814)), ElementsAre(1000, 1000, 50, 1000)) << "no damage: missed";
    EXPECT_THAT(livesAfter(act(1, {0}, {70}, 851)), ElementsAre(1070, 1000, 50, 1000)) << "beyond what he had";
    EXPECT_THAT(livesAfter(act(0, {0}, {60})), ElementsAre(1070, 1000, 1000)) << "the fallen has left";
    EXPECT_EQ(field.units.enemys, 1);
}

TEST(SlotUnits, AShooterGoesToTheRowOfHisTargetAndBack) {
    Field field;
    const EntityTurnSoldier& archer = field.enter(0, 2, BattleGlobal::ATTACK2, 2700);
    field.turnAttack(act(2, {1}, {10}));
    field.pass(6);
    EXPECT_EQ(archer.posY, 485);
    field.pass(100);
    EXPECT_EQ(archer.posY, 430);
    EXPECT_EQ(field.lives()[3], 990);
}

TEST(SlotUnits, VolleysAreThreeTimesAsQuick) {
    Field field;
    const EntityTurnSoldier& archer = field.enter(0, 2, BattleGlobal::ATTACK4, 2700);
    field.turnAttack(act(2, {0}, {10}, 807));
    int frames = 0;
    for (int i = 0; i < 300; ++i) {
        field.turnUpdate();
        frames += archer.bComboShoot;
    }
    EXPECT_EQ(frames, 13) << "35 at everybody's pace";
}

TEST(SlotUnits, BothSidesMarchUntilTheyReachEachOther) {
    Field field(1000);
    while (field.turnMoveCheck()) {
    }
    const double left = field.turnGetSoldierByPos(0, 0)->posX, right = field.turnGetSoldierByPos(1, 0)->posX;
    EXPECT_LE(right - left, 250);
    EXPECT_GT(right - left, 250 - 2 * BattleGlobal::SPEED);
}

}  // namespace
}  // namespace game
