#include <gmock/gmock.h>

#include "game/core/CacheObject.h"
#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/Growth.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

constexpr int PEARL = ConstantGlobal::PROP_LINGZHU;

struct Heard : Mediator {
    std::vector<std::string> toasts;
    std::shared_ptr<GlobalAlert::Question> question;
    Heard() : Mediator("heard") {
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { toasts.emplace_back(n.body[0].text()); });
        on(GlobalAlert::ALERT_SHOW,
           [this](const Notification& n) { question = n.body.thing<GlobalAlert::Question>(); });
    }
};

struct GrowthTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<Heard> heard = std::make_shared<Heard>();

    void SetUp() override {
        AppFacade::getInstance().registerMediator(heard);
        CacheObject::instance().I_am_a_local_tyrant = false;
    }
    void TearDown() override {
        CacheObject::instance().I_am_a_local_tyrant = true;
        server().forget();
        AppFacade::getInstance().clear();
        SkillDictModel::clear(), HorseDictModel::clear(), PetDictModel::clear(), PropDictMode::clear();
        UserInfoModel::clear();
    }
    static Value asked(int id) { return server().onItsWay(id); }
};

TEST_F(GrowthTest, WhoAgreedToAnEarlierPriceIsAskedAnew) {
    UserInfoModel::gold = 200'000, UserInfoModel::money = 100;
    PropDictMode::dictProp = {{PEARL, 30}};
    SkillDictModel::addSkill(9001, 812, 7);
    raise(Growing::SKILL, 9001);
    EXPECT_THAT(heard->question->message, testing::HasSubstr("5元宝"));

    SkillDictModel::find(9001)->skillLv = 8;  // the answer to a tap before
    PropDictMode::dictProp = {{PEARL, 0}};
    heard->question->okHandler();
    EXPECT_TRUE(asked(NET_COMM_SKILLUPGRADE).isNull());
    EXPECT_THAT(heard->question->message, testing::HasSubstr("45元宝"));
    heard->question->okHandler();
    EXPECT_EQ(asked(NET_COMM_SKILLUPGRADE), Value::list({9001, 45}));
}

TEST_F(GrowthTest, SilverComesBeforeIngotsAndTheLastCoinCounts) {
    PetDictModel::writePetInfoData(8001, 852, -1, 6);
    UserInfoModel::money = 0;
    for (const auto& [silver, pearls] : {std::pair(10'377, 0), {10'378, 0}, {10'378, 4}}) {
        UserInfoModel::gold = silver;
        PropDictMode::dictProp = {{PEARL, pearls}};
        raise(Growing::PET, 8001);
    }
    EXPECT_THAT(heard->toasts, testing::ElementsAre("您的银子数量不足!", "您的元宝不足，请充值"));
    EXPECT_EQ(asked(NET_COMM_PET_UPGRADE), Value::list({8001, 0}));
}

TEST_F(GrowthTest, AllRiseAtOnceThePearlsGoingToTheFirstAndIngotsToTheRest) {
    UserInfoModel::gold = 42'539, UserInfoModel::money = 5;
    PropDictMode::dictProp = {{PEARL, 10}};
    for (const auto& [id, type, level] : {std::array{7001, 1, 9}, {7002, 22, 4}, {7003, 13, 50}, {7004, 7, 7}})
        HorseDictModel::writeHorseInfoData(id, type, -1, level);
    raiseAll(Growing::HORSE, {7001, 7002, 7003, 0, 7004});
    EXPECT_EQ(heard->question->message, "升级全部坐骑需要消耗：42539银子，15个灵珠。当前拥有10灵珠,还需要消耗5元宝.");
    heard->question->okHandler();
    for (const Value& wanted : {Value::list({7001, 0}), Value::list({7002, 1}), Value::list({7004, 4})}) {
        EXPECT_EQ(asked(NET_COMM_HORSE_UPGRADE), wanted);
        server().hear(NET_COMM_HORSE_UPGRADE, {{"result", 1}});
    }

    UserInfoModel::money = 4;
    heard->question->okHandler();
    UserInfoModel::gold = 0;
    heard->question->okHandler();
    EXPECT_TRUE(asked(NET_COMM_HORSE_UPGRADE).isNull());
    EXPECT_THAT(heard->toasts, testing::ElementsAre(testing::HasSubstr("坐骑升级失败"), "您的银子数量不足!"));
}

}  // namespace
}  // namespace game
