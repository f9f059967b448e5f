#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/session/Replies.h"

namespace game {
namespace {

TEST(Replies, ChangeAndPayWhenTheyGrantAndOnlySpeakWhenTheyRefuse) {
    constexpr int PEARL = ConstantGlobal::PROP_LINGZHU;
    int changes = 0;
    const ReplyRow row = {.id = 1,
                          .change = [&](const Value&) { ++changes; },
                          .paid = PEARL,
                          .said = "horse_message_7",
                          .refusals = {{-39, "unlock_fail"}, {-1, ""}},
                          .failed = "horse_message_6",
                          .redraws = {"HorseHomeUI"}};
    struct Heard : Mediator {
        std::vector<std::string> told;
        Heard() : Mediator("heard") {
            on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { told.push_back(n.body[0].text()); });
            on(notify::UPDATE_DIALOG, [this](const Notification& n) { told.push_back(n.type); });
        }
    };
    const auto heard = std::make_shared<Heard>();
    AppFacade::getInstance().registerMediator(heard);
    PropDictMode::dictProp = {{PEARL, 10}};
    UserInfoModel::gold = UserInfoModel::money = 100;
    for (const int result : {1, -39, -1, -201})
        apply(row, {{"result", result}, {"gold", 60}, {"money", 5}, {"pnum", 3}});
    AppFacade::getInstance().clear();

    EXPECT_EQ(changes, 1);
    EXPECT_EQ(PropDictMode::count(PEARL), 7);
    EXPECT_EQ(UserInfoModel::gold, 40);
    EXPECT_EQ(UserInfoModel::money, 95);
    EXPECT_THAT(heard->told, testing::ElementsAre("坐骑升级成功", "HorseHomeUI", "解锁失败,失败类型-39",
                                                  "坐骑升级失败: \n您的银子数量不足!"));
    PropDictMode::clear();
}

}  // namespace
}  // namespace game
