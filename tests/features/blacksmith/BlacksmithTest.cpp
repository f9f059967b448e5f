#include <gmock/gmock.h>

#include "features/blacksmith/BlacksmithShop.h"
#include "game/core/Prompts.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

TEST(Blacksmith, MakesWhatHisLevelMasters) {
    const std::vector<BlacksmithShopItemVo> weapons = BlacksmithShopModel::getData(1);
    ASSERT_EQ(weapons.size(), 20U) << "a recipe for each name";
    EXPECT_EQ(weapons[1].name, "环首刀");
    EXPECT_EQ(weapons[1].from, 11);
    EXPECT_EQ(weapons[1].to, 20);
    for (const auto& [level, open] : {std::pair{1, 1}, {2, 1}, {3, 2}, {5, 2}, {6, 3}}) {
        UserInfoModel::blacksmithShopLv = level;
        EXPECT_EQ(std::count_if(weapons.begin(), weapons.end(), [](const auto& one) { return !one.islock(); }), open)
            << "at level " << level;
    }
    Rule_equip early = *weapons.back().rule;
    EXPECT_TRUE(weapons.back().isHidden());
    early.nOpenLevel = Rule_equip::SEEN_EARLY;
    const BlacksmithShopItemVo shown{.rule = &early, .name = "", .from = weapons.back().from};
    EXPECT_TRUE(shown.islock() && !shown.isHidden());
}

TEST(Blacksmith, WhatWasMadeIsKeptAndPaidAndNamedALittleLater) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    EquipmentDictMode::clear();
    PropDictMode::dictProp = {{5001, 7}};
    UserInfoModel::gold = 900;
    std::string toast;
    const kit::Scope ears;
    AppFacade::getInstance().hear(GlobalMessage::MESSAGE_MESSAGE, ears,
                                  [&](const Notification& news) { toast = news.body[0].text(); });
    const Value piece = {{"eid", 501}, {"extra_kind", 5}, {"extra_attr", 8}};
    EquipCommand().execute({.name = "",
                            .body = {{"result", 1},
                                     {"equip_type", 1013},
                                     {"arr", Value::list({piece})},
                                     {"gold", 900},
                                     {"ptype", 5001},
                                     {"pnum", 7}},
                            .type = std::to_string(NET_COMM_EQUIP_MERGE)});
    const EquipmentData* made = EquipmentDictMode::find(501);
    ASSERT_TRUE(made);
    EXPECT_EQ(made->attack, 13);
    EXPECT_EQ(made->speed, 0) << "the extra value is counted with whoever wears it";
    EXPECT_EQ(UserInfoModel::gold, 0);
    EXPECT_EQ(PropDictMode::count(5001), 0);
    EXPECT_EQ(toast, "");
    clock.pass(2000);
    scheduler.advance();
    EXPECT_EQ(toast, "恭喜您,成功合成武力+13环首刀 闪避 +8 1件");
    AppFacade::getInstance().clear();
}

}  // namespace
}  // namespace game
