/*
 * Sells the items that the rules mark as buyable, one kind at a time. choose() sets chosen_,
 * redraws the grid and resets the count; count() shows the total, and buy() sends the request from
 * the payment's callback. The dialog itself adds nothing to the player's items: ShopCommand hears
 * the server's reply, and bought() books them. onSale() hands out pointers into the rule
 * dictionary, and items are compared by address.
 */
#include "features/shop/Shop.h"

#include <algorithm>

#include "game/core/CClog.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/view/Registry.h"

namespace game {
namespace {

constexpr int NOT_IN_SHOP = 500;  // nPropKind

std::vector<const Rule_prop*> onSale() {
    std::vector<const Rule_prop*> goods;
    for (const Rule_prop& item : Ini_Rules::rulePropDict())
        if (item.nCanBuy == 1 && item.nPropKind != NOT_IN_SHOP) goods.push_back(&item);
    // Stable, so items with the same nOrder keep the dictionary's order.
    std::ranges::stable_sort(goods, {}, &Rule_prop::nOrder);
    return goods;
}

void bought(const Value& reply) {
    const int type = reply["ptype"].integer(), count = reply["pnum"].integer();
    CClog("shop", "ShopCommand", "{0} × {1}", type, count);
    PropDictMode::propIncrease(type, count);
    say("shop_buy_end", count, Ini_Rules::rulePropDict().nameOf(type));
}

}  // namespace

void Shop::construct() {
    lay();
    goods_ = sheet_.grid<const Rule_prop*>("goods", [this](const Rule_prop* const& item) {
        Value card = ItemCard::ofType(item->nType);
        card.set("fact", std::to_string(item->nMoney) + Language::msg("town_money"));
        card.set("factColour", "price");
        // Depends on chosen_, so choose() must set that before it hands the items to the grid
        // again.
        card.set("ground", item == chosen_ ? "SHOP:shopItem" : "SHOP:shopItem_down");
        return card;
    });
    goods_->onTap([this](const Rule_prop* item) { choose(item); });
    // Turning a page may leave the chosen item out of sight.
    goods_->on(kit::Event::SCROLL_COMPLETE, scope(), [this](const kit::Event&) { chooseHere(); });
    sheet_.on("previous", [this] { goods_->turnTo(goods_->page() - 1, 0.5); });
    sheet_.on("next", [this] { goods_->turnTo(goods_->page() + 1, 0.5); });
    sheet_.on("count", [this](int number) { count(number); });
    sheet_.on("buy", [this] { buy(); });
    hear(notify::RESOURCE_UPDATA, [this](const Notification&) { count(count_); });  // what he can pay has changed
    // Comes last, as it needs goods_. At least one item must be on sale, since front() on an empty
    // vector is undefined.
    choose(onSale().front());
}

// What can't be seen is not bought.
void Shop::chooseHere() {
    const auto onPage = goods_->shown();
    // A chosen item still in view stays, and with it the count.
    if (!onPage.empty() && std::ranges::find(onPage, chosen_) == onPage.end()) choose(onPage.front());
}

void Shop::choose(const Rule_prop* item) {
    chosen_ = item;
    goods_->setItems(onSale());  // the one that is lit has changed
    count(1);
}

void Shop::count(int number) {
    count_ = number;
    // Three at 40 make 120: with 100 the total is coloured as missing, with exactly 120 it is not.
    const int total = count_ * chosen_->nMoney;
    sheet_.fill({{"name", chosen_->strName},
                 {"text", chosen_->strIntro},
                 {"count", count_},
                 {"total", std::to_string(total)},
                 {"totalColour", total > UserInfoModel::money ? "missing" : "price"}});
}

std::string Shop::whyNot(const Rule_prop& item, int count) {
    if (count * item.nMoney > UserInfoModel::money) return Language::msg("shop_buy_noGlod");
    // Other items need the money alone. This one is sold singly, and not to a player who has it or
    // for whom isFireRocker is set.
    if (item.nType != ConstantGlobal::PROP_LYHJ) return {};
    if (PropDictMode::count(item.nType) > 0 || UserInfoModel::isFireRocker)
        return Language::msg("shop_fireRocket_tips", item.strName);
    return count > 1 ? Language::msg("shop_fireRocket_tips1", item.strName) : std::string();
}

void Shop::buy() {
    // Item and count are copied, so price and request still agree when the player picks something
    // else meanwhile. Neither function needs the dialog, since whyNot() is static.
    const auto price = [item = chosen_, count = count_]() -> std::optional<ItemPrice> {
        const std::string refusal = whyNot(*item, count);
        if (!refusal.empty()) return GlobalMessage::showMsg(refusal), std::nullopt;
        return ItemPrice{.count = count,
                         .each = item->nMoney,
                         .asks = ItemPrice::AS_SET,
                         .question = "shop_buy_question",
                         .also = Language::msg("pay_items", count, item->strName)};
    };
    payWith(price, [item = chosen_->nType, count = count_](int) { server().ask(NET_COMM_BUYPROP, {item, count}); });
}

ShopCommand::ShopCommand() {
    // Built once and shared by every ShopCommand.
    static const std::vector<ReplyRow> ANSWERS = {
        {.id = NET_COMM_BUYPROP, .change = bought, .paid = ReplyRow::COINS, .refused = [](int result) {
             CClog("shop", "ShopCommand", "{0}", result);
         }}};
    hear(ANSWERS);
}

void enterShop(Registry& game) {
    game.command<ShopCommand>(ShopCommand::SHOP_COMMAND);
    game.dialog<Shop>({.menu = MenuType::SHOP});
}

}  // namespace game
