#include <gtest/gtest.h>

#include "features/gem_shop/GemShopUI.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

TEST(GemShop, KeepsAndChargesWhatWasDrawnAlsoWhenItIsClosed) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    StoneDictModel::clear();
    UserInfoModel::money = 200;
    const auto hear = [](int id, Value answer) {
        GemShopCommand().execute({.name = "", .body = std::move(answer), .type = std::to_string(id)});
    };
    const auto gem = [](int id, int type, int result = 1) {
        return Value{{"result", result}, {"stoneid", id}, {"stone_type", type}};
    };
    hear(NET_COMM_STONE_REFRESH, gem(90, 5701));
    ASSERT_TRUE(StoneDictModel::find(90));
    EXPECT_EQ(StoneDictModel::find(90)->attr, 2);
    EXPECT_EQ(UserInfoModel::money, 185);
    hear(NET_COMM_STONE_MANY_REFRESH,
         {{"result", 1}, {"arr", Value::list({gem(91, 5501), gem(92, 1), gem(93, 5502)})}});
    EXPECT_EQ(StoneDictModel::dictStone.size(), 3U) << "there is no gem of type 1";
    EXPECT_EQ(UserInfoModel::money, 35);
    hear(NET_COMM_STONE_REFRESH, gem(94, 5501, -10));
    EXPECT_FALSE(StoneDictModel::find(94));
    EXPECT_EQ(UserInfoModel::money, 35);
    AppFacade::getInstance().clear();
}

}  // namespace
}  // namespace game
