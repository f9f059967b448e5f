#include "game/session/ItemPrice.h"

#include <algorithm>
#include <utility>

#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr int KEY = ConstantGlobal::PROP_LJ, KEY_PRICE = ConstantGlobal::PROP_LJ_PRICE;

// Keys are dear, and no screen tells how many of them a deed takes.
bool mustAsk(const ItemPrice& price) {
    if (!price.loses.empty()) return true;
    const bool asksForAll = Global::ConsumeNeedPrompt();
    if (asksForAll && (price.ingots() > 0 || price.item == KEY)) return true;
    return PropDictMode::count(price.item) < price.freeFrom && (asksForAll || price.asks == ItemPrice::ALWAYS);
}

// 1个岚戟和100元宝
std::string sumOf(const ItemPrice& price) {
    const Rule_prop* rule = Ini_Rules::rulePropDict().find(price.item);
    const int items = std::min(PropDictMode::count(price.item), price.count), ingots = price.ingots();
    const std::string paidInItems = items > 0 && rule ? Language::msg("pay_items", items, rule->strName) : "";
    if (ingots == 0) return paidInItems;
    const std::string paidInIngots = std::to_string(ingots) + Language::msg("town_money");
    return paidInItems.empty() ? paidInIngots : Language::msg("pay_both", paidInItems, paidInIngots);
}

std::string questionOf(const ItemPrice& price) {
    if (!price.words.empty()) return price.words;
    if (!price.loses.empty()) {
        ItemPrice cost = price;
        const std::string loss = std::exchange(cost.loses, {});
        return cost.ingots() > 0 || cost.question.empty() ? loss + "\n" + questionOf(cost) : loss;
    }
    const int held = PropDictMode::count(price.item);
    const std::string_view text = held > 0 ? price.question : price.questionWithoutAny;
    if (text.empty() || held >= price.freeFrom) return Language::msg("pay_question", sumOf(price));
    return Language::msg(text, price.ingots(), price.also);
}

void refuse(const ItemPrice& price) {
    if (price.refuse) return price.refuse();
    if (price.failed.empty()) return say(price.poor);
    NetResultErrAlert::showErrAlert(ErrorMsgConstant::ENO_MONEY, Language::msg(price.failed));
}

struct Agreement {
    int ingots = -1;
    std::string words;

    bool covers(const ItemPrice& price) const { return price.ingots() <= ingots && price.words + price.loses == words; }
};

void pay(const PriceNow& priceNow, const std::function<void(int)>& then, const std::function<void()>& declined,
         const Agreement& agreed) {
    const std::optional<ItemPrice> price = priceNow();
    if (!price) return;
    const bool asks = !agreed.covers(*price) && mustAsk(*price);
    if (!asks || !price->asksFirst) {
        if (UserInfoModel::gold < price->silver) return say("town_lbl_resTradeItem4");
        if (!price->onCredit && !price->isWithinReach()) return refuse(*price);
    }
    if (!asks) return then(price->ingots());
    GlobalAlert::show(
        questionOf(*price), price->title.empty() ? "" : Language::msg(price->title),
        [=, now = Agreement{price->ingots(), price->words + price->loses}] { pay(priceNow, then, declined, now); },
        declined);
}

// Who holds exactly the number of keys that a slot takes is still asked, for nothing.
ItemPrice inKeys(ItemPrice price) {
    price.item = KEY, price.each = KEY_PRICE;
    return price;
}

}  // namespace

const ItemPrice ItemPrice::THIRD_SKILL_SLOT = inKeys({.question = "skill_money_50"});
const ItemPrice ItemPrice::FOURTH_SKILL_SLOT =
    inKeys({.count = 15, .freeFrom = 16, .question = "skill_money_unlock", .questionWithoutAny = "skill_money_750"});
const ItemPrice ItemPrice::SKILL_OFF =
    inKeys({.count = 5, .freeFrom = 6, .question = "skill_take_off_1", .poor = "zovadIziz_wakeTankCost"});
const ItemPrice ItemPrice::FORMATION_SLOT = inKeys({.count = 5, .freeFrom = 6, .question = "unlock_general"});
const ItemPrice ItemPrice::SECOND_SOCKET = inKeys({.question = "ston_message_10", .also = "2"});
const ItemPrice ItemPrice::THIRD_SOCKET =
    inKeys({.count = 6, .freeFrom = 7, .question = "ston_message_10", .also = "3"});
const ItemPrice ItemPrice::GEM_SMASHED = inKeys({.asks = AS_SET});
const ItemPrice ItemPrice::GEM_KEPT = inKeys({.count = 3, .freeFrom = 1, .question = "ston_message_16"});

const ItemPrice ItemPrice::NEW_NAME = {
    .item = ConstantGlobal::PROP_GAIMING, .each = 15, .question = "rename_message_4", .poor = "town_lbl_resTradeItem5"};
const ItemPrice ItemPrice::SCIENCE_SPEED_UP = {.item = ConstantGlobal::PROP_KJJS,
                                               .asks = AS_SET,
                                               .question = "upgrade_acc_prompt",
                                               .title = "upgrade_acc_title",
                                               .failed = "failure_science_upgrade_acc"};

ItemPrice ItemPrice::pearls(int count, std::string_view question) {
    return {.item = ConstantGlobal::PROP_LINGZHU,
            .count = count,
            .asks = AS_SET,
            .question = question,
            .title = "HalvexTeam_tips_0",
            .poor = "zovadIziz_wakeTankCost"};
}

int ItemPrice::ingots() const {
    return std::max(count - PropDictMode::count(item), 0) * (each ? each : ingotsFor(item));
}

bool ItemPrice::isWithinReach() const {
    return UserInfoModel::money >= ingots();
}

void payWith(PriceNow price, std::function<void(int ingots)> then, std::function<void()> declined) {
    pay(price, then, declined, {});
}

void payWith(const ItemPrice& price, std::function<void(int ingots)> then, std::function<void()> declined) {
    payWith([price] { return std::optional(price); }, std::move(then), std::move(declined));
}

}  // namespace game
