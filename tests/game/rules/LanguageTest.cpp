#include <gtest/gtest.h>

#include "game/rules/LangChat.h"
#include "game/rules/Language.h"

namespace game {
namespace {

TEST(Language, PutsItsArgumentsInTheirPlaces) {
    EXPECT_EQ(Language::msg("ok"), "确定");
    EXPECT_EQ(Language::msg("TimeLength_getLen", 3), "3小时");
    EXPECT_EQ(Language::msg("TimeLength_getLen", 3.0), "3小时");
    EXPECT_EQ(Language::msg("vip_info_1", 1e6), "累计充值1000000元宝");
    EXPECT_EQ(Language::msg("town_lbl_resTradeItem3", 10), "是否用10元宝换取{1}万银子?(需扣除手续费{2}元宝)");
    EXPECT_EQ(Language::msg("town_lbl_resTradeItem3", 10, 20, 2.5), "是否用10元宝换取20万银子?(需扣除手续费2.5元宝)");
    EXPECT_EQ(Language::msg("town_lbl_money", "$1\\&"), "交易价格:$1\\&元宝");
    EXPECT_EQ(Language::msg("turnBased_type4_talk1", "{1}", "甲"), "甲在竞技场向您发起了挑战，您成功击败了甲！");
    EXPECT_EQ(Language::msg("no such text", 1), "");
    EXPECT_EQ(Language::msg(""), "");
}

TEST(LangChat, PutsItsArgumentsBetweenTheParts) {
    EXPECT_EQ(LangChat::sentence("comboChannel_2"), "私聊");
    EXPECT_EQ(LangChat::sentence("connectError_1", 5), "聊天系统将在5后尝试重连...");
    EXPECT_EQ(LangChat::sentence("connectError_1"), "聊天系统将在");
    EXPECT_EQ(LangChat::sentence("no such phrase", 5), "");
}

TEST(LangChat, ReadsItsFileWithAnyLineEnds) {
    const auto phrases =
        LangChat::parse("\xEF\xBB\xBF\"a\"\r\n[x\\ny]{**秒}[]\r\n\r\n\"b\"\r\n[1]\r\n\r\n\"b\"\r\n[2]\r\n");
    const LangChat::Phrases expected = {{"a", {"x\ny", ""}}, {"b", {"2"}}};
    EXPECT_EQ(phrases, expected);
}

}  // namespace
}  // namespace game
