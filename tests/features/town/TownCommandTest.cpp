#include <gmock/gmock.h>

#include "features/town/Market.h"
#include "features/town/TownCommand.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "kit/base/Json.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using testing::ElementsAre;

constexpr const char* HELMET = R"({"result": 1, "money": 118, "notify": 1, "equipid": 77, "type": 3011, "attr": 25,
    "artificeNum": 2, "extra_kind": 1, "extra_attr": 3, "hole_num": 2, "stone_num": 1,
    "stoneArr": [{"stoneid": 9, "stone_type": 5701, "attr": 4, "artifice_numm": 2}]})";

struct MarketTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override {
        EquipmentDictMode::clear(), StoneDictModel::clear();
        UserInfoModel::money = 200, UserInfoModel::gold = 1'000'000;
    }
    void TearDown() override { SetUp(); }
    static void hear(int id, std::string_view reply) {
        TownCommand().execute({.name = "", .body = *kit::json::read(reply), .type = std::to_string(id)});
    }
};

TEST_F(MarketTest, APieceMovesWithItsGems) {
    hear(NET_COMM_EQUIP_TRADE_BUY, HELMET);
    EXPECT_EQ(UserInfoModel::money, 82);
    const auto isThere = [] {
        const EquipmentData* helmet = EquipmentDictMode::find(77);
        const StoneData* gem = StoneDictModel::find(9);
        ASSERT_TRUE(helmet && gem);
        EXPECT_EQ(helmet->power, 25) << "the gem's value is in it already";
        EXPECT_EQ(helmet->attack + helmet->defend + helmet->speed, 0);
        EXPECT_EQ(helmet->gid, -1);
        EXPECT_THAT(helmet->nStoreArr, ElementsAre(9, -1, -1));
        EXPECT_EQ(gem->equipId, 77);
    };
    isThere();
    hear(NET_COMM_EQUIP_SELL, R"({"result": 1, "equipid": 77})");
    EXPECT_FALSE(EquipmentDictMode::find(77) || StoneDictModel::find(9));
    hear(NET_COMM_EQUIP_SELL_CANCEL, HELMET);
    isThere();
    EXPECT_EQ(UserInfoModel::money, 82);
}

TEST_F(MarketTest, SilverAndIngotsChangeWhateverIsOpen) {
    hear(NET_COMM_RESOURCE_SELL, R"({"result": 1, "num": 3, "money": 45})");
    hear(NET_COMM_RESOURCE_BUY_NOTIFY, R"({"num": 2})");
    hear(NET_COMM_EQUIP_SELL_NOTIFY, R"({"money": 80})");
    hear(NET_COMM_RESOURCE_BUY, R"({"result": 1, "money": 25})");
    hear(NET_COMM_RESOURCE_BUY, R"({"result": -89, "money": 25})");
    EXPECT_EQ(UserInfoModel::gold, 900'000);
    EXPECT_EQ(UserInfoModel::money, 300);
}

TEST_F(MarketTest, TheBuyerPaysOneIngotForEachFivePoints) {
    for (const auto& [points, price] : {std::pair{0, 100}, {1, 101}, {5, 101}, {6, 102}, {11, 103}, {87, 118}})
        EXPECT_EQ(priceOf(Value{{"money", 100}, {"attr", points}}), price) << points;
}

TEST_F(MarketTest, SilverIsOrderedInWholeParcels) {
    for (const auto& [written, ordered] : {std::pair{0, 10}, {5, 10}, {15, 10}, {999, 990}, {1005, 1000}})
        EXPECT_EQ(wholeParcels(written), ordered) << written;
}

}  // namespace
}  // namespace game
