#include <gtest/gtest.h>

#include "game/building/BuildingQuesionModel.h"
#include "game/building/Greeting.h"
#include "game/core/CacheObject.h"
#include "game/model/BuildBuff.h"

namespace game {
namespace {

TEST(Greeting, EveryBuildingHasItsHost) {
    for (const CityBuilding& building : BuildBuff::buildings())
        EXPECT_NE(greetingOf(building.dialog).html, "") << building.dialog;
    EXPECT_EQ(greetingOf("HorseHomeUI").html, "");
}

TEST(Greeting, TellsOfTheRiddleThatWaits) {
    constexpr int EMPERORS_GUARD = 26, MINISTER = 25;
    CacheObject::instance().userGameInfo.clear();
    UserInfoModel::govermentLv = 0;
    EXPECT_EQ(greetingOf("Government").npc, EMPERORS_GUARD);
    UserInfoModel::govermentLv = 1;
    EXPECT_EQ(greetingOf("Government").npc, MINISTER);
    EXPECT_NE(greetingOf("Government").html.find("当前谜题:孔融让梨"), std::string::npos);
}

}  // namespace
}  // namespace game
