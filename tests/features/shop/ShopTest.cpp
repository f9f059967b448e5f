#include <gtest/gtest.h>

#include "features/shop/Shop.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"

namespace game {
namespace {

TEST(Shop, SellsForTheLastIngotAndTheFireArrowsOnce) {
    constexpr int SCROLL = 14, ARROWS = 32;
    const auto& items = Ini_Rules::rulePropDict();
    const Rule_prop &scroll = *items.find(SCROLL), &arrows = *items.find(ARROWS);
    const auto text = [&](const char* key) { return Language::msg(key, arrows.strName); };
    PropDictMode::clear();
    UserInfoModel::isFireRocker = false;

    UserInfoModel::money = 3 * scroll.nMoney;
    EXPECT_EQ(Shop::whyNot(scroll, 3), "");
    EXPECT_EQ(Shop::whyNot(scroll, 4), text("shop_buy_noGlod"));

    UserInfoModel::money = 10 * arrows.nMoney;
    EXPECT_EQ(Shop::whyNot(arrows, 1), "");
    EXPECT_EQ(Shop::whyNot(arrows, 2), text("shop_fireRocket_tips1"));
    PropDictMode::dictProp[ARROWS] = 1;
    EXPECT_EQ(Shop::whyNot(arrows, 2), text("shop_fireRocket_tips")) << "what he owns counts before the number";
    PropDictMode::clear();
    UserInfoModel::isFireRocker = true;
    EXPECT_EQ(Shop::whyNot(arrows, 1), text("shop_fireRocket_tips"));
}

}  // namespace
}  // namespace game
