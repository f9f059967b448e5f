#include "game/session/ItemPrice.h"

#include <algorithm>

#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"

namespace game {
namespace {

constexpr int KEY = ConstantGlobal::PROP_LJ, KEY_PRICE = ConstantGlobal::PROP_LJ_PRICE;

bool mustAsk(const ItemPrice& price) {
    const int held = PropDictMode::count(price.item);
    if (held >= price.freeFrom) return false;
    switch (price.asks) {
        case ItemPrice::ALWAYS:
            return true;
        case ItemPrice::AS_SET:
            return Global::ConsumeNeedPrompt();
        case ItemPrice::WITHOUT_ANY:
            return held == 0;
        default:
            return false;
    }
}

void refuse(const ItemPrice& price) {
    if (price.failed.empty()) return GlobalMessage::showMsg(Language::msg(price.poor));
    NetResultErrAlert::showErrAlert(ErrorMsgConstant::ENO_MONEY, Language::msg(price.failed));
}

}  // namespace

// Who holds exactly the number of keys that a slot takes is still asked, for nothing.
const ItemPrice ItemPrice::THIRD_SKILL_SLOT = {.item = KEY, .each = KEY_PRICE, .question = "skill_money_50"};
const ItemPrice ItemPrice::FOURTH_SKILL_SLOT = {.item = KEY,
                                                .count = 15,
                                                .each = KEY_PRICE,
                                                .freeFrom = 16,
                                                .question = "skill_money_unlock",
                                                .questionWithoutAny = "skill_money_750"};
const ItemPrice ItemPrice::SKILL_OFF = {.item = KEY,
                                        .count = 5,
                                        .each = KEY_PRICE,
                                        .freeFrom = 6,
                                        .question = "skill_take_off_1",
                                        .poor = "zovadIziz_wakeTankCost"};
const ItemPrice ItemPrice::FORMATION_SLOT = {
    .item = KEY, .count = 5, .each = KEY_PRICE, .freeFrom = 6, .question = "unlock_general"};
const ItemPrice ItemPrice::SECOND_SOCKET = {.item = KEY, .each = KEY_PRICE, .question = "ston_message_10", .also = "2"};
const ItemPrice ItemPrice::THIRD_SOCKET = {
    .item = KEY, .count = 6, .each = KEY_PRICE, .freeFrom = 7, .question = "ston_message_10", .also = "3"};
const ItemPrice ItemPrice::GEM_SMASHED = {.item = KEY, .each = KEY_PRICE, .asks = NEVER};
const ItemPrice ItemPrice::GEM_KEPT = {
    .item = KEY, .count = 3, .each = KEY_PRICE, .asks = WITHOUT_ANY, .question = "ston_message_16"};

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
    const Rule_prop* rule = each ? nullptr : Ini_Rules::rulePropDict().find(item);
    const int missing = std::max(count - PropDictMode::count(item), 0);
    return missing * (rule ? rule->nMoney : each);
}

bool ItemPrice::isWithinReach() const {
    return UserInfoModel::money >= ingots();
}

void payWith(const ItemPrice& price, std::function<void(int ingots)> then, std::function<void()> declined) {
    if (!price.onCredit && !price.isWithinReach()) return refuse(price);
    if (!mustAsk(price)) return then(price.ingots());
    const bool hasSome = PropDictMode::count(price.item) > 0;
    const std::string_view question = hasSome ? price.question : price.questionWithoutAny;
    GlobalAlert::show(
        Language::msg(question, price.ingots(), price.also), price.title.empty() ? "" : Language::msg(price.title),
        [price, agreed = price.ingots(), then = std::move(then)] {
            then(std::min(agreed, price.ingots()));  // his bag may have changed
        },
        std::move(declined));
}

}  // namespace game
