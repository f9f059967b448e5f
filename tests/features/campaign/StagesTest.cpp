#include <gtest/gtest.h>

#include "features/campaign/HalvexLevelSelect.h"
#include "game/model/UserInfoModel.h"

namespace game {
namespace {

TEST(Campaign, StagesOpenBehindTheLastVictoryAndNeverCloseAgain) {
    AppFacade::getInstance().registerMediator(std::make_shared<CampaignMediator>());
    UserInfoModel::passRoundNpcType = 10006;
    const auto tell = [](int lastPassed) {
        Value stages = Value::list();
        for (int type = 10007; type <= 10012; ++type) stages.add({{"type", type}, {"ispass", type <= lastPassed}});
        sendNotification("HALVEXLEVELSELECT_COMMAND", {{"kind", 2}, {"arr", stages}}, "61");
    };
    tell(10008);
    EXPECT_EQ(UserInfoModel::passRoundNpcType, 10008);
    tell(10007);
    EXPECT_EQ(UserInfoModel::passRoundNpcType, 10008);
    AppFacade::getInstance().clear();
}

}  // namespace
}  // namespace game
