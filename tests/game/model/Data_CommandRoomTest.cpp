/*
 * Checks the strength of generals as equipment, horses and skills come and go, and the limits of
 * the player's numbers. Generals, pieces, horses and skills live in static models joined by ids;
 * the general's own figures are sums drawn from them. Tests change a model and then call
 * Data_CommandRoom to bring the sums up to date. With 100 of each of four values, a bare general
 * has a battle strength of 400.
 */
#include <gtest/gtest.h>

#include <climits>

#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr int FIGHTER = 2, SHOOTER = 1;                              // types of generals
constexpr int SWORD = 1001, HELMET = 3001, SHOES = 5101, HORSE = 1;  // types of what they wear and ride

struct DataCommandRoomTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override { receive(); }
    void TearDown() override {
        GeneralArrModel::clear();
        EquipmentDictMode::clear();
        StoneDictModel::clear();
        HorseDictModel::clear();
        SkillDictModel::clear();
    }

    // The server's list: a fighter and a shooter with 100 of everything.
    static void receive(int shooter = SHOOTER) {
        const auto general = [](int gid, int type) {
            return Value{{"gid", gid},   {"type", type},  {"level", 1},  {"force", 100},
                         {"power", 100}, {"defend", 100}, {"speed", 100}};
        };
        GeneralArrModel::clear();
        Data_CommandRoom::updateGenerals(Value::list({general(7, FIGHTER), general(8, shooter)}));
    }
    static const GeneralData& fighter() { return *GeneralArrModel::getGeneralById(7); }
    static const GeneralData& shooter() { return *GeneralArrModel::getGeneralById(8); }

    // Makes a piece, names its owner and ties it to the general. In the tests below extra kind 1
    // adds to force, 3 to power and 5 to speed.
    static void wear(int gid, int piece, int type, int extraKind = 0, int extra = 0) {
        EquipmentDictMode::equipmentIncrease(piece, type, extraKind, extra);
        EquipmentDictMode::find(piece)->gid = gid;
        Data_CommandRoom::genTieUpEquipment(gid, piece);
    }
};

// Both swords add their own 1, but the extra 30 reaches only the fighter: 131 against 101. A
// helmet's extra has no such limit. Taking the sword off brings back 100 and leaves -1 in the
// weapon's place.
TEST_F(DataCommandRoomTest, AWeaponsExtraForceHelpsOnlyThoseWhoFightItsWay) {
    wear(7, 1, SWORD, 1, 30);
    wear(8, 2, SWORD, 1, 30);
    wear(8, 3, HELMET, 3, 30);
    EXPECT_EQ(fighter().nForce, 100 + 1 + 30);
    EXPECT_EQ(shooter().nForce, 100 + 1);
    EXPECT_EQ(shooter().nPower, 100 + 1 + 30);
    Data_CommandRoom::equipTieOffResult(7, 1);
    EXPECT_EQ(fighter().nForce, 100);
    EXPECT_EQ(fighter().nEquipWeapon, -1);
}

TEST_F(DataCommandRoomTest, AChangedPieceCountsOnceHoweverOftenItChanges) {
    wear(7, 1, SHOES, 5, 10);
    wear(7, 2, HELMET, 5, 5);
    // The sum is made anew each time: 100 + 20 + 10 + 5 = 135, then 155. Adding to the old sum
    // would give more at the second turn.
    for (const int speed : {20, 40}) {
        EquipmentDictMode::find(1)->speed = speed;
        Data_CommandRoom::dataUpAdd(7);
        EXPECT_EQ(fighter().nSpeed, 100 + speed + 10 + 5);
    }
}

TEST_F(DataCommandRoomTest, WhatTheServerTakesLeavesRoomForTheNext) {
    wear(7, 1, HELMET, 3, 30);
    // The piece is removed from the dictionary without being taken off first, and the general must
    // lose both its value and his tie to it.
    EquipmentDictMode::equipReduce(1);
    EXPECT_EQ(fighter().nPower, 100);
    wear(7, 2, HELMET, 3, 8);
    EXPECT_EQ(fighter().helmetId, 2);
    EXPECT_EQ(fighter().nPower, 100 + 1 + 8);
}

TEST_F(DataCommandRoomTest, AThingThatChangesHandsCountsForItsNewOwnerAlone) {
    wear(7, 1, HELMET);
    // Tied to the shooter without being taken off the fighter; his strength must fall back to 400
    // while the shooter's rises to 401.
    Data_CommandRoom::genTieUpEquipment(8, 1);
    HorseDictModel::writeHorseInfoData(3, HORSE, 7);
    Data_CommandRoom::dataUpAdd(7);
    const int mounted = fighter().battle();
    // The horse loses its rider in the model alone; the fighter's sum follows with dataUpAdd().
    HorseDictModel::find(3)->gid = -1;
    Data_CommandRoom::dataUpAdd(7);
    EXPECT_GT(mounted, 400);
    EXPECT_EQ(fighter().battle(), 400);
    EXPECT_EQ(shooter().battle(), 401);
}

// No general of a captain's type means 0; otherwise it is the general's id, not his type.
TEST_F(DataCommandRoomTest, TheCaptainIsTheGeneralWhomThePlayerBeganWith) {
    EXPECT_EQ(UserInfoModel::genCaptain, 0);
    receive(ConstantGlobal::CAPTAINS[2]);
    EXPECT_EQ(UserInfoModel::genCaptain, 8);
}

// Each general stands in one list by type and in one of the four countries. The countries are
// counted together, so it does not matter here which one he belongs to.
TEST_F(DataCommandRoomTest, EachStandsInTheListsOfHisTypeUntilHeGoes) {
    const auto sizes = [] {
        using Model = GeneralArrModel;
        return std::array{Model::jinGenerals.size(), Model::yuanGenerals.size(),
                          Model::weiGenerals.size() + Model::shuGenerals.size() + Model::wuGenerals.size() +
                              Model::qunGenerals.size()};
    };
    EXPECT_EQ(sizes(), (std::array<std::size_t, 3>{1, 1, 2}));
    GeneralArrModel::deleteGeneral(7);
    EXPECT_EQ(sizes(), (std::array<std::size_t, 3>{0, 1, 1}));
}

// Experience counted from the first level is cut down to what belongs to the present one, and
// nTotalExp becomes a figure of its own, not the 1000 put in.
TEST_F(DataCommandRoomTest, ExperienceMayBeCountedFromTheFirstLevelOn) {
    GeneralData& general = *GeneralArrModel::getGeneralById(7);
    general.nLv = 4, general.nExp = 1000;
    Data_CommandRoom::generalLastExperience(7);
    EXPECT_EQ(general.lastExperience, 1000 - 500) << "the fourth level has taken 500";
    EXPECT_EQ(general.nTotalExp, 750);
}

// Sums stop at INT_MAX instead of wrapping round to negative numbers: power adds 100 and twice
// INT_MAX, gold 5 to one below the limit, props 3 to a full stock.
TEST_F(DataCommandRoomTest, NumbersOfAnySizeStayPositive) {
    wear(7, 1, HELMET, 3, INT_MAX);
    EquipmentDictMode::find(1)->power = INT_MAX;
    Data_CommandRoom::dataUpAdd(7);
    UserInfoModel::generalFormation = {7, 8};
    UserInfoModel::gold = INT_MAX - 1;
    UserInfoModel::gold += 5;
    PropDictMode::propIncrease(1, INT_MAX);
    PropDictMode::propIncrease(1, 3);
    for (const int sum : {fighter().nPower, fighter().battle(), UserInfoModel::battle(), int(UserInfoModel::gold),
                          PropDictMode::count(1)})
        EXPECT_EQ(sum, INT_MAX);
    // INT_MIN has no positive counterpart in an int, so turning this into an addition by changing
    // the sign would itself overflow.
    UserInfoModel::gold -= INT_MIN;
    EXPECT_EQ(UserInfoModel::gold, INT_MAX);
    PropDictMode::clear();
}

// The new list replaces the general, so sword, horse and skill must be found again from their own
// models: 100 + 1 + 12 = 113 force and 100 + 6 speed. The skill returns to the same place, 2.
TEST_F(DataCommandRoomTest, AFreshListFromTheServerTakesNothingOff) {
    wear(7, 1, SWORD);
    HorseDictModel::writeData(
        {{"num", 1},
         {"arr", Value::list({{{"horseid", 3}, {"gid", 7}, {"type", HORSE}, {"force", 12}, {"speed", 6}}})}});
    SkillDictModel::addSkill(5, 805, 1);
    Data_CommandRoom::skillTakeonResult(7, 5, 2);
    UserInfoModel::generalFormation = {0, 7};
    receive();
    EXPECT_EQ(fighter().nForce, 100 + 1 + 12);
    EXPECT_EQ(fighter().nSpeed, 100 + 6);
    EXPECT_EQ(fighter().horse_id, 3);
    EXPECT_EQ(fighter().arrSkill[2], 5);
    EXPECT_EQ(UserInfoModel::fuGeneral(), 1) << "only the shooter stays outside the formation";
}

}  // namespace
}  // namespace game
