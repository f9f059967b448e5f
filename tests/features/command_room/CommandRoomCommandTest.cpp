#include <climits>

#include "CommandRoomFixture.h"
#include "features/command_room/Formation.h"
#include "features/command_room/GeneralInfo.h"
#include "game/model/CommandRoom.h"

namespace game {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

constexpr int HELMET = 3061, ARMOUR = 4001, SWORD = 1031, SKILL = 805;

Value place(int gid, int pos) {
    return Value{{"gid", gid}, {"pos", pos}};
}

// ---- the formation

TEST_F(CommandRoomTest, TheFormationIsWhatTheServerSaved) {
    reply(86, {{"formation_type", 1}, {"arr", Value::list({place(13, 0), place(14, 7), place(11, 8), place(12, 9)})}});
    EXPECT_THAT(Player::generalFormation, ElementsAre(13, 0, 0, 0, 0, 0, 0, 14, 11)) << "there is no tenth place yet";
    EXPECT_THAT(Player::generalQueue, ElementsAre(13, 14, 11));
    EXPECT_EQ(Player::fuGeneral(), 1);
    EXPECT_EQ(Player::formationNum(), 3);
    EXPECT_EQ(general(12)->nstate(), 0);
    EXPECT_EQ(general(14)->nstate(), 1);

    reply(86, {{"formation_type", 2}, {"arr", Value::list({place(12, 3)})}});
    EXPECT_THAT(Player::generalQueue, ElementsAre(13, 14, 11)) << "another formation than this room's";
}

TEST_F(CommandRoomTest, WhoRestsAndComesBackLeavesTheCountersAsTheyWere) {
    reply(25, {{"gid", 11}});
    EXPECT_THAT(Player::generalQueue, ElementsAre(12));
    EXPECT_EQ(Player::fuGeneral(), 3);
    reply(26, {{"gid", 11}, {"pos", 5}});
    EXPECT_THAT(Player::generalFormation, ElementsAre(0, 0, 0, 0, 12, 11, 0, 0, 0));
    EXPECT_THAT(Player::generalQueue, ElementsAre(11, 12)) << "the captain comes first";
    EXPECT_EQ(Player::fuGeneral(), 2);
    EXPECT_EQ(Player::formationNum(), 2);
    EXPECT_THAT(read(), ElementsAre("武将休战成功", "武将出战成功"));
}

TEST_F(CommandRoomTest, ATenthPlaceCanBeBoughtAndFilled) {
    reply(46, {{"money", 100}, {"pnum", 8}});
    reply(86, {{"formation_type", 1}, {"arr", Value::list({place(11, 0), place(12, 4), place(13, 9)})}});
    EXPECT_EQ(Player::money, 900);
    EXPECT_EQ(PropDictMode::count(KEY), 0);
    EXPECT_THAT(Player::generalFormation, ElementsAre(11, 0, 0, 0, 12, 0, 0, 0, 0, 13));
}

// ---- levels and soaring

TEST_F(CommandRoomTest, TheFirstLevelsFollowEachOtherWhileExperienceLasts) {
    reply(23, {{"gid", 11}, {"experience", 800}, {"force", 104}, {"gold", 500}, {"pnum", 1}, {"money", 3}});
    EXPECT_EQ(general(11)->nLv, 4);
    EXPECT_EQ(general(11)->nTotalExp, 750);
    EXPECT_EQ(asked(23), Value::list({11, 0}));
    EXPECT_THAT(read(), IsEmpty());
    EXPECT_THAT(witness->redraws, Not(Contains("LvUpDialog")));

    reply(23, {{"gid", 11}, {"experience", 50}, {"force", 108}, {"pnum", 2}});
    EXPECT_EQ(general(11)->nForce, 108);
    EXPECT_EQ(PropDictMode::count(PEARL), 17);
    EXPECT_TRUE(asked(23).isNull());
    EXPECT_THAT(read(), ElementsAre("消耗 2灵珠,武将夏恽升级成功"));
    EXPECT_THAT(witness->redraws, Contains("LvUpDialog"));

    PropDictMode::dictProp.erase(PEARL);
    reply(23, {{"gid", 11}, {"experience", 99'999}});
    EXPECT_EQ(asked(23), Value::list({11, 0})) << "the server knows what it costs";
}

TEST_F(CommandRoomTest, AtTheTopExperienceIsKeptAndNothingIsAsked) {
    general(11)->nLv = 69;
    Data_CommandRoom::setNextLevels(*general(11));
    const int need = general(11)->nTotalExp;
    reply(23, {{"gid", 11}, {"experience", 77}});
    reply(188, {{"ptype", 8}, {"gid", 11}});
    EXPECT_EQ(general(11)->nLv, 70);
    EXPECT_EQ(general(11)->nTotalExp, need);
    EXPECT_EQ(general(11)->lastExperience, 500'077);
    EXPECT_TRUE(asked(23).isNull());
}

TEST_F(CommandRoomTest, WhoHasSoaredToTheTopIsToldOfOneStepMore) {
    reply(24, {{"gid", 11}, {"fly_level", 50}});
    EXPECT_EQ(general(11)->nTotalFlyExp, 530);
}

// With the sanitizers it finds each sum that leaves its bounds.
TEST_F(CommandRoomTest, NumbersOfAnySizeAreShownAsTheyCome) {
    constexpr const char* FIELDS[] = {"experience", "force",      "defend",     "power",     "speed",
                                      "gold",       "money",      "pnum",       "fly_level", "fly_experience",
                                      "fly_force",  "fly_defend", "fly_power",  "fly_speed", "armnum",
                                      "pos",        "glevel",     "extra_attr", "extra_kind"};
    PropDictMode::dictProp = {{PEARL, INT_MAX}};
    own(501, HELMET, 11);
    HorseDictModel::writeHorseInfoData(900, 8, 11), PetDictModel::writePetInfoData(950, 851, 11);
    SkillDictModel::addSkill(71, SKILL, 1), StoneDictModel::stoneIncrease(601, 5501, INT_MAX);
    for (const int number : {INT_MAX, INT_MIN, INT_MAX})
        for (const int id :
             {23, 24, 25, 26, 32, 36, 37, 41, 46, 47, 50, 51, 86, 154, 155, 170, 188, 219, 220, 221, 231, 236}) {
            Value::Object fields = {{"gid", 11},    {"equipid", 501}, {"stoneid", 601}, {"horseid", 900},
                                    {"petid", 950}, {"skillid", 71},  {"ptype", 8},     {"armtype", 1},
                                    {"gtype", 105}, {"kind", 2}};
            for (const char* name : FIELDS) fields.emplace_back(name, number);
            reply(id, std::move(fields));
            GeneralInfo::words(*general(11)), Formation::canRaise(*general(11));
        }
    EXPECT_EQ(general(11)->nForce, INT_MAX);
    EXPECT_EQ(GeneralInfo::words(*general(11))["stats"][0]["v"].integer(), INT_MAX);
}

TEST_F(CommandRoomTest, WhatTheGivenUpWoreIsFreeAgain) {
    own(501, HELMET, 13);
    HorseDictModel::writeHorseInfoData(900, 8, 13);
    PetDictModel::writePetInfoData(950, 851, 14);
    SkillDictModel::addSkill(71, SKILL, 1);
    Data_CommandRoom::skillTakeonResult(14, 71, 0);
    CommandRoom::flyItemArr = {13, 0, 14};
    const auto given = [](int gid, int type, int gain) {
        return Value{{"gid", gid}, {"fly_type", type}, {"attr", gain}};
    };
    reply(24, {{"gid", 11},
               {"fly_level", 1},
               {"fly_force", 7},
               {"fly_power", 9},
               {"arr", Value::list({given(13, 1, 7), given(14, 3, 9)})},
               {"gold", 1150},
               {"pnum", 2}});
    EXPECT_FALSE(general(13) || general(14));
    EXPECT_EQ(Player::fuGeneral(), 0);
    EXPECT_THAT(CommandRoom::flyItemArr, Each(0));
    EXPECT_EQ(sums(11), (std::array{107, 100, 109, 100}));
    EXPECT_EQ(EquipmentDictMode::find(501)->gid, -1);
    EXPECT_EQ(HorseDictModel::find(900)->gid, -1);
    EXPECT_EQ(PetDictModel::find(950)->gid, -1);
    EXPECT_EQ(SkillDictModel::find(71)->gId, -1);
    EXPECT_EQ(Player::gold, 98'850);
}

TEST_F(CommandRoomTest, SoldiersGoBackToTheirBarracks) {
    ArmVo* spears = ARMModel::getInstance().getARMInfoForType(1);
    ArmVo* swords = ARMModel::getInstance().getARMInfoForType(2);
    spears->have_num = swords->have_num = 30;
    reply(231, {{"gid", 11}, {"armtype", 1}, {"armnum", 10}});
    reply(231, {{"gid", 11}, {"armtype", 2}, {"armnum", 12}});
    reply(231, {{"gid", 11}, {"armtype", 99}, {"armnum", 1}});
    EXPECT_EQ(spears->have_num, 30);
    EXPECT_EQ(swords->have_num, 30);
}

// ---- what generals wear

TEST_F(CommandRoomTest, AChangeOfHelmetsOutlivesOtherTakeOffsAndEndsWithARefusal) {
    own(501, HELMET, 11), own(503, SWORD, 11), own(504, HELMET, 12), own(502, HELMET);
    const auto change = [] {
        sendNotification(CommandRoomMediator::CHANGEEQUIPTAKEOFF, {{"gid", 11}, {"equipid", 502}});
    };
    read();
    change();
    reply(42, {{"gid", 12}, {"equipid", 504}});
    EXPECT_THAT(read(), ElementsAre("装备卸载成功"));
    EXPECT_TRUE(asked(41).isNull());
    reply(42, {{"gid", 11}, {"equipid", 501}});
    EXPECT_THAT(read(), IsEmpty());
    EXPECT_EQ(asked(41), Value::list({11, 502}));
    refuse(41, -41);
    reply(42, {{"gid", 11}, {"equipid", 503}});
    EXPECT_THAT(read(), ElementsAre("已经戴有装备", "装备卸载成功"));
    EXPECT_TRUE(asked(41).isNull());

    reply(41, {{"gid", 11}, {"equipid", 501}});
    change();
    refuse(42);
    reply(42, {{"gid", 11}, {"equipid", 501}});
    EXPECT_THAT(read(), ElementsAre("装备佩戴成功", "装备卸载失败", "装备卸载成功"));

    reply(41, {{"gid", 11}, {"equipid", 501}});
    change();
    reply(42, {{"gid", 11}, {"equipid", 501}});
    reply(41, {{"gid", 11}, {"equipid", 502}});
    EXPECT_THAT(read(), ElementsAre("装备佩戴成功", "装备替换成功"));
    EXPECT_EQ(general(11)->helmetId, 502);
}

TEST_F(CommandRoomTest, ANewConnectionForgetsAChangeUnderWay) {
    own(501, HELMET, 11), own(502, HELMET);
    sendNotification(CommandRoomMediator::CHANGEEQUIPTAKEOFF, {{"gid", 11}, {"equipid", 502}});
    sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);
    reply(42, {{"gid", 11}, {"equipid", 501}});
    EXPECT_TRUE(asked(41).isNull());
}

TEST_F(CommandRoomTest, GemsRaiseTheWearerAndNothingElseIsCountedTwice) {
    own(501, HELMET, 11, /*extraKind=*/1, 7);
    own(502, ARMOUR, 11, /*extraKind=*/3, 9);
    EXPECT_EQ(sums(11), (std::array{107, 101, 170, 100}));
    for (const auto& [gem, attr] : {std::pair(601, 30), std::pair(602, 4)}) {
        StoneDictModel::stoneIncrease(gem, 5501, attr);
        reply(220, {{"equipid", 501}, {"stoneid", gem}});
    }
    EXPECT_EQ(sums(11), (std::array{107, 101, 204, 100}));
    reply(221, {{"equipid", 501}, {"stoneid", 601}, {"kind", 2}, {"pnum", 3}});
    EXPECT_EQ(sums(11), (std::array{107, 101, 174, 100}));
    EXPECT_THAT(EquipmentDictMode::find(501)->nStoreArr, ElementsAre(-1, 602, -1));
    EXPECT_EQ(StoneDictModel::find(601)->equipId, -1);
    EXPECT_EQ(PropDictMode::count(KEY), 5);
    reply(220, {{"equipid", 501}, {"stoneid", 601}});
    reply(221, {{"equipid", 501}, {"stoneid", 602}, {"kind", 1}, {"money", 50}});
    EXPECT_THAT(EquipmentDictMode::find(501)->nStoreArr, ElementsAre(601, -1, -1));
    EXPECT_FALSE(StoneDictModel::find(602)) << "smashed";
    EXPECT_EQ(Player::money, 950);
    reply(42, {{"gid", 11}, {"equipid", 501}});
    EXPECT_EQ(sums(11), (std::array{100, 101, 109, 100}));
}

TEST_F(CommandRoomTest, TheWearersPageShowsANewSocket) {
    own(501, HELMET, 11);
    witness->redraws.clear();
    reply(219, {{"equipid", 501}});
    EXPECT_THAT(witness->redraws, Contains("GeneralDialog"));
}

// ---- bought

TEST_F(CommandRoomTest, AHorseCostsWhatItWasOfferedFor) {
    Player::buyGoodsNow = {8, 12, 1031, 12};  // a general of the same number is another offer
    reply(237, {{"pet_type", 12}, {"horseid", 900}});
    EXPECT_EQ(Player::money, 400);
    EXPECT_EQ(Player::gold, 100'000);
    EXPECT_THAT(Player::buyGoodsNow, ElementsAre(8, 12, 1031, -1));
    EXPECT_EQ(HorseDictModel::find(900)->gid, -1);
    EXPECT_THAT(read(), ElementsAre("购买坐骑成功"));
}

TEST_F(CommandRoomTest, ABoughtGeneralTakesHisPlaceWithHisSkills) {
    reply(236, {{"gtype", 105},
                {"gid", 20},
                {"pos", 1},
                {"status", 1},
                {"gold", 20'000},
                {"arr", Value::list({{{"skillid", 71}, {"skill_type", SKILL}}})}});
    ASSERT_TRUE(general(20));
    EXPECT_EQ(general(20)->nForce, 37) << "31 and one step of growth";
    EXPECT_EQ(general(20)->arrSkill[0], 71);
    EXPECT_EQ(Player::generalFormation[1], 20);
    EXPECT_EQ(Player::formationNum(), 3);
    EXPECT_EQ(Player::gold, 80'000);
    EXPECT_EQ(Player::buyGoodsNow[0], -1);
    EXPECT_THAT(read(), ElementsAre("购买武将【去卑】成功"));
}

// ---- refused

TEST_F(CommandRoomTest, ARefusalChangesNothingAndSaysWhy) {
    own(501, HELMET, 11);
    read();
    const auto state = [] {
        return std::tuple(int{Player::gold}, int{Player::money}, PropDictMode::dictProp, Player::generalFormation,
                          Player::generalQueue, Player::fuGeneral(), Player::formationNum(), Player::general_num,
                          GeneralArrModel::arrGenerals.size(), general(11)->nLv, general(11)->helmetId,
                          general(11)->skill_hole, Player::buyGoodsNow);
    };
    const auto before = state();
    const std::string unknown = ": \n未知错误-1";
    const std::pair<int, std::string> CASES[] = {
        {23, "武将升级失败" + unknown},
        {24, "飞升失败,错误类型-1"},
        {25, ""},
        {26, ""},
        {27, "武将改名失败,失败类型-1"},
        {28, ""},
        {32, "解锁失败,失败类型-1"},
        {36, "技能升级失败"},
        {37, "装备技能失败"},
        {38, "卸载技能失败"},
        {41, ""},
        {42, "装备卸载失败"},
        {46, "解锁失败,失败类型-1"},
        {47, "解锁失败,失败类型-1"},
        {50, "坐骑升级失败" + unknown},
        {51, "坐骑佩戴失败" + unknown},
        {52, "坐骑卸下失败" + unknown},
        {86, "布阵失败！"},
        {154, "神兽升级失败" + unknown},
        {155, "神兽佩戴失败" + unknown},
        {156, "神兽卸下失败" + unknown},
        {160, "位置替换失败"},
        {170, "购买装备失败,失败类型-1"},
        {188, ""},
        {204, ""},
        {205, ""},
        {219, ""},
        {220, ""},
        {221, ""},
        {231, "替换兵种失败，请稍后重试！"},
        {236, ""},
        {237, "购买坐骑失败" + unknown},
    };
    for (const auto& [id, text] : CASES) {
        refuse(id);
        const std::vector<std::string> toasts = read();
        EXPECT_EQ(toasts.empty() ? "" : toasts.front(), text) << id;
        EXPECT_EQ(state(), before) << id;
    }
}

TEST_F(CommandRoomTest, OnlyTheRoomSpeaksOfLevels) {
    refuse(23, -26);
    Global::CURRENT_SCENE = MenuType::CITY;
    refuse(23, -26);
    refuse(23, -201);
    reply(23, {{"gid", 11}, {"gold", 500}});
    EXPECT_THAT(read(), ElementsAre("武将经验不足", "武将升级失败: \n您的银子数量不足!"));
    EXPECT_EQ(general(11)->nLv, 4);
}

}  // namespace
}  // namespace game
