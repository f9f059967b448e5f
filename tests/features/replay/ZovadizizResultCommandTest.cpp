#include <gtest/gtest.h>

#include "features/replay/ZovadizizResultCommand.h"
#include "game/core/Prompts.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct BoxesTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override {
        AppFacade::getInstance().registerCommand<ZovadizizResultCommand>(
            ZovadizizResultCommand::ZOVADIZIZRESULT_COMMAND);
        UserInfoModel::gold.forget();
        PropDictMode::clear(), EquipmentDictMode::clear(), StoneDictModel::clear(), GeneralArrModel::clear();
    }
    void TearDown() override { AppFacade::getInstance().clear(); }

    static void hear(int id, Value::Object fields) { server().hear(id, Value::object(std::move(fields))); }
};

// No panel is open in any of these.

TEST_F(BoxesTest, WhatABoxHeldIsThePlayersOnce) {
    hear(NET_COMM_HALVEX_WAR_OPEN_BOX, {{"result", 1}, {"ptype", 0}, {"pnum", 1000}});
    EXPECT_EQ(UserInfoModel::gold, 1000);
    hear(NET_COMM_HALVEX_WAR_OPEN_BOX, {{"result", 1}, {"ptype", 5002}, {"pnum", 3}});
    EXPECT_EQ(PropDictMode::count(5002), 3);
    hear(NET_COMM_HALVEX_WAR_OPEN_BOX, {{"result", -10}, {"ptype", 5002}, {"pnum", 3}});
    EXPECT_EQ(PropDictMode::count(5002), 3);

    hear(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {{"result", 1}, {"ptype", 5501}, {"pnum", 1}, {"stoneid", 70}});
    hear(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {{"result", 1}, {"ptype", 1001}, {"pnum", 1}, {"equipid", 71}});
    hear(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {{"result", 1}, {"ptype", -1}, {"equipid", 72}});
    EXPECT_TRUE(StoneDictModel::find(70));
    EXPECT_TRUE(EquipmentDictMode::find(71));
    EXPECT_FALSE(EquipmentDictMode::find(72));
}

TEST_F(BoxesTest, PrizesOfTheArenaComeAsTheyAre) {
    hear(NET_COMM_PLAYER_WAR_WIN_STONE_ENCOURAGE, {{"ptype", 5501}, {"pnum", 1}, {"stoneid", 77}});
    ASSERT_TRUE(StoneDictModel::find(77));
    EXPECT_EQ(StoneDictModel::find(77)->attr, 2) << "as the table says, where the server is silent";
    hear(NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE,
         {{"ptype", 1001}, {"pnum", 1}, {"equipid", 78}, {"attack", 33}, {"artificeNum", 2}, {"hole_num", 2}});
    ASSERT_TRUE(EquipmentDictMode::find(78));
    EXPECT_EQ(EquipmentDictMode::find(78)->attack, 33);
    EXPECT_EQ(EquipmentDictMode::find(78)->stone_hole, 2);
    hear(NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE, {{"ptype", 0}, {"pnum", 500}});
    EXPECT_EQ(UserInfoModel::gold, 500);
}

TEST_F(BoxesTest, ACaptiveJoinsWithHisSkills) {
    const auto skill = [](int id, int type) { return Value{{"skillid", id}, {"skill_type", type}}; };
    hear(NET_COMM_HALVEX_WAR_OPEN_GENERAL, {{"result", 1},
                                            {"gtype", 7},
                                            {"gid", 900},
                                            {"glevel", 3},
                                            {"pos", 4},
                                            {"arr", Value::list({skill(51, 806), skill(52, 811)})}});
    const GeneralPtr general = GeneralArrModel::getGeneralById(900);
    ASSERT_TRUE(general);
    EXPECT_EQ(general->Force, 33);
    EXPECT_EQ(general->arrSkill, (std::array{51, 52, 0, 0}));
    EXPECT_EQ(UserInfoModel::generalFormation[4], 900);
    hear(NET_COMM_HALVEX_WAR_OPEN_GENERAL, {{"result", 1}, {"gtype", 0}, {"gid", -1}, {"pos", -1}});
    EXPECT_EQ(GeneralArrModel::getCurrentGens().size(), 1U);
}

}  // namespace
}  // namespace game
