#include <gmock/gmock.h>

#include <optional>

#include "game/core/CacheObject.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/session/ItemPrice.h"

namespace game {
namespace {

// Says yes to every question, and keeps what was said.
struct Yes : Mediator {
    std::string question, toast;
    Yes() : Mediator("yes") {
        on(GlobalAlert::ALERT_SHOW, [this](const Notification& n) {
            const auto asked = n.body.thing<GlobalAlert::Question>();
            question = asked->message;
            asked->okHandler();
        });
        on(GlobalMessage::MESSAGE_MESSAGE, [this](const Notification& n) { toast = n.body[0].text(); });
    }
};

TEST(ItemPrice, IngotsStandInForMissingItemsAfterAQuestion) {
    constexpr int KEY = ConstantGlobal::PROP_LJ, CARD = ConstantGlobal::PROP_GAIMING;
    const std::optional<int> refused;
    const struct {
        const ItemPrice& price;
        int item, held, ingots;
        std::optional<int> sent;
        bool isAsked = false;
        bool asksForAll = false;  // as he has chosen in the settings
    } CASES[] = {
        {ItemPrice::THIRD_SKILL_SLOT, KEY, 1, 0, 0},
        {ItemPrice::THIRD_SKILL_SLOT, KEY, 0, 50, 50, true},
        {ItemPrice::THIRD_SKILL_SLOT, KEY, 0, 49, refused},
        {ItemPrice::FOURTH_SKILL_SLOT, KEY, 16, 0, 0},
        {ItemPrice::FOURTH_SKILL_SLOT, KEY, 15, 0, 0, true},
        {ItemPrice::FOURTH_SKILL_SLOT, KEY, 10, 250, 250, true},
        {ItemPrice::FOURTH_SKILL_SLOT, KEY, 0, 749, refused},
        {ItemPrice::SKILL_OFF, KEY, 3, 99, refused},
        {ItemPrice::GEM_SMASHED, KEY, 0, 50, 50},
        {ItemPrice::GEM_KEPT, KEY, 1, 100, 100},
        {ItemPrice::GEM_KEPT, KEY, 0, 150, 150, true},
        {ItemPrice::NEW_NAME, CARD, 0, 15, 15, true},
        {ItemPrice::GEM_SMASHED, KEY, 0, 50, 50, true, true},
        {ItemPrice::SKILL_OFF, KEY, 9, 0, 0, true, true},
        {ItemPrice::NEW_NAME, CARD, 1, 15, 0, false, true},
    };
    for (const auto& one : CASES) {
        SCOPED_TRACE(std::to_string(one.price.count) + " needed, " + std::to_string(one.held) + " held");
        const auto yes = std::make_shared<Yes>();
        AppFacade::getInstance().clear();
        AppFacade::getInstance().registerMediator(yes);
        PropDictMode::dictProp = {{one.item, one.held}};
        UserInfoModel::money = one.ingots;
        CacheObject::instance().I_am_a_local_tyrant = !one.asksForAll;
        std::optional<int> sent;
        payWith(one.price, [&](int ingots) { sent = ingots; });
        EXPECT_EQ(sent, one.sent);
        EXPECT_EQ(!yes->question.empty(), one.isAsked) << yes->question;
        EXPECT_EQ(yes->toast.empty(), one.sent.has_value());
    }
    CacheObject::instance().I_am_a_local_tyrant = true;
    AppFacade::getInstance().clear();
    PropDictMode::clear();
}

// Also who can pay in items, and has chosen not to be asked.
TEST(ItemPrice, WhoDestroysSomethingReadsWhatHeLoses) {
    const auto yes = std::make_shared<Yes>();
    AppFacade::getInstance().registerMediator(yes);
    UserInfoModel::money = 50;
    const struct {
        ItemPrice price;
        int held, ingots;
        std::string question;
    } CASES[] = {{ItemPrice::GEM_SMASHED, 1, 0, "他将离开。\n是否花费1个岚戟？"},
                 {ItemPrice::GEM_SMASHED, 0, 50, "他将离开。\n是否花费50元宝？"},
                 {ItemPrice::pearls(2, "lv_message_0"), 2, 0, "他将离开。"}};
    for (auto [price, held, ingots, question] : CASES) {
        price.loses = "他将离开。";
        PropDictMode::dictProp = {{price.item, held}};
        payWith(price, [&](int sent) { EXPECT_EQ(sent, ingots); });
        EXPECT_EQ(yes->question, question);
    }
    AppFacade::getInstance().clear();
    PropDictMode::clear();
}

TEST(ItemPrice, NobodyPaysMoreThanHeHasAgreedTo) {
    constexpr int KEY = ConstantGlobal::PROP_LJ;
    struct Ear : Mediator {
        std::vector<GlobalAlert::Question> questions;
        Ear() : Mediator("ear") {
            on(GlobalAlert::ALERT_SHOW,
               [this](const Notification& n) { questions.push_back(*n.body.thing<GlobalAlert::Question>()); });
        }
    };
    const auto ear = std::make_shared<Ear>();
    AppFacade::getInstance().registerMediator(ear);
    UserInfoModel::money = 1000;
    const auto agreeWith = [&](int keysWhenAsked, int keysThen, bool isStillThere = true) {
        std::optional<int> sent;
        bool isThere = true;
        PropDictMode::dictProp = {{KEY, keysWhenAsked}};
        payWith([&] { return isThere ? std::optional(ItemPrice::FOURTH_SKILL_SLOT) : std::nullopt; },
                [&](int ingots) { sent = ingots; });
        PropDictMode::dictProp = {{KEY, keysThen}};
        isThere = isStillThere;
        ear->questions.back().okHandler();
        return sent;
    };
    EXPECT_EQ(agreeWith(10, 10), 250);
    EXPECT_EQ(agreeWith(10, 12), 150) << "he has found two keys";
    EXPECT_EQ(agreeWith(10, 12, false), std::nullopt) << "somebody else has opened it";
    const std::size_t asked = ear->questions.size();
    EXPECT_EQ(agreeWith(10, 8), std::nullopt);
    EXPECT_EQ(ear->questions.size(), asked + 2) << "he is asked about the new price";
    EXPECT_THAT(ear->questions.back().message, testing::HasSubstr("350元宝"));
    AppFacade::getInstance().clear();
    PropDictMode::clear();
}

}  // namespace
}  // namespace game
