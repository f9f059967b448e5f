#include <gmock/gmock.h>

#include "features/bag/BagPages.h"
#include "features/bag/PropCommand.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/Gains.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr int PACK = 13, PEARL = 12, BOX = 29, INCENSE = 18, MYSTERY = 27, APPRAISER = 19;

struct Toasts : Mediator {
    std::vector<std::string> heard;
    Toasts() : Mediator("toasts") {
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { heard.emplace_back(n.body[0].text()); });
    }
};

struct BagTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<Toasts> toasts = std::make_shared<Toasts>();
    PropCommand command;

    void SetUp() override {
        AppFacade::getInstance().registerMediator(toasts);
        PropDictMode::clear(), EquipmentDictMode::clear(), HorseDictModel::clear(), StoneDictModel::clear();
        UserInfoModel::dictTimerProp.clear();
    }
    void TearDown() override { AppFacade::getInstance().clear(); }

    void reply(int id, Value::Object fields) {
        fields.emplace_back("result", 1);
        command.execute({.name = "", .body = Value::object(std::move(fields)), .type = std::to_string(id)});
    }
};

TEST_F(BagTest, APackGivesWhatItHolds) {
    PropDictMode::dictProp = {{PACK, 2}};
    reply(NET_COMM_USEBAGPROP,
          {{"bag_type", PACK},
           {"propArr", Value::list({{{"ptype", PEARL}, {"num", 60}}})},
           {"equipArr", Value::list({{{"equipid", 7}, {"equip_type", 1001}}})},
           {"horseArr", Value::list({{{"horseid", 8}, {"pet_type", 1}}, {{"horseid", 9}, {"pet_type", 999}}})}});
    EXPECT_EQ(PropDictMode::count(PACK), 1);
    EXPECT_EQ(PropDictMode::count(PEARL), 60);
    EXPECT_TRUE(EquipmentDictMode::find(7));
    EXPECT_TRUE(HorseDictModel::find(8));
    EXPECT_FALSE(HorseDictModel::find(9)) << "no such horse";
    EXPECT_THAT(toasts->heard, ElementsAre(testing::StartsWith("成功获得,灵珠X60,")));
}

TEST_F(BagTest, AFullBagOpensNoBox) {
    PropDictMode::dictProp = {{BOX, 1}};
    reply(NET_COMM_USEBOXPROP, {{"boxType", BOX}, {"bnum", 0}});
    EXPECT_EQ(PropDictMode::count(BOX), 1);
    EXPECT_THAT(toasts->heard, ElementsAre("装备背包已满！"));
}

TEST_F(BagTest, ATimedItemLastsLongerWhenItIsUsedAgain) {
    PropDictMode::dictProp = {{INCENSE, 2}};
    reply(NET_COMM_USEDELAYPROP, {{"ptype", INCENSE}});
    UserInfoModel::dictTimerProp[INCENSE].nRestTime -= 100;
    reply(NET_COMM_USEDELAYPROP, {{"ptype", INCENSE}});
    EXPECT_EQ(UserInfoModel::dictTimerProp[INCENSE].nRestTime, 2 * 8 * 3600 - 100);
}

TEST_F(BagTest, AnAppraisalTakesTheKeyOrThePrice) {
    PropDictMode::dictProp = {{MYSTERY, 3}, {APPRAISER, 1}};
    UserInfoModel::money = 100;
    reply(NET_COMM_APPRECIATEPROP,
          {{"ptype", MYSTERY}, {"key_ptype", APPRAISER}, {"equipid", 5}, {"equip_type", 1002}, {"extra_kind", 0}});
    EXPECT_EQ(PropDictMode::count(MYSTERY), 2);
    EXPECT_EQ(PropDictMode::count(APPRAISER), 0);
    EXPECT_THAT(toasts->heard.back(), testing::EndsWith("武力+2,附加属性：无"));
    reply(NET_COMM_APPRECIATEPROP, {{"ptype", MYSTERY}, {"money", 20}, {"equip_type", PEARL}});
    EXPECT_EQ(UserInfoModel::money, 80);
    EXPECT_EQ(PropDictMode::count(PEARL), 1);
}

TEST_F(BagTest, WhatTheServerTakesUnaskedIsGone) {
    PropDictMode::dictProp = {{PEARL, 5}};
    reply(NET_COMM_PROP_NOTIFY, {{"ptype", PEARL}, {"pnum", 0}});
    EXPECT_EQ(PropDictMode::count(PEARL), 5);
    reply(NET_COMM_PROP_NOTIFY, {{"ptype", PEARL}, {"pnum", -5}});
    EXPECT_EQ(PropDictMode::count(PEARL), 0);
}

TEST_F(BagTest, ListsWhatNobodyWearsTheStrongestOfAKindFirst) {
    for (const auto& [id, type] : {std::pair{1, 1001}, {2, 1005}, {3, 1003}})
        grant({.what = Gain::EQUIPMENT, .type = type, .id = id});
    EquipmentDictMode::find(3)->gid = 77;
    std::vector<int> ids;
    for (const BagEntry& entry : BagPages::entries(BagTab::Equipment)) ids.push_back(entry.id);
    EXPECT_THAT(ids, ElementsAre(2, 1));

    PropDictMode::dictProp = {{5501, 1}, {801, 1}};  // gems and skills have tabs of their own
    EXPECT_THAT(BagPages::entries(BagTab::Items), IsEmpty());
}

}  // namespace
}  // namespace game
