#include "features/town/TownGoldShopDialog.h"

#include <algorithm>

#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/Say.h"
#include "kit/controls/TextInput.h"

namespace game {
namespace {

constexpr int IN_PARCEL = 10;  // times 万

std::string amount(const Value& order) {
    return std::to_string(std::int64_t{IN_PARCEL} * order["gold"].integer()) + Language::msg("town_lbl_gold1");
}

void sell(const Value& order, const std::shared_ptr<Dialog>& from) {
    const int parcels = order["gold"].integer();
    if (UserInfoModel::gold / TownGoldShopDialog::PARCEL < parcels) return say("town_lbl_resTradeItem4");
    confirmDeal(
        Language::msg("town_lbl_resTradeItem1", parcels * IN_PARCEL, order["money"].integer()),
        [id = order["tradeid"].integer()] { server().ask(NET_COMM_RESOURCE_SELL, {id}); }, from);
}

void cancel(const Value& order, const std::shared_ptr<Dialog>& from) {
    confirmDeal(
        Language::msg("town_lbl_resTradeItem2"),
        [id = order["tradeid"].integer()] { server().ask(NET_COMM_RESOURCE_BUY_CANCEL, {id}); }, from);
}

}  // namespace

const Market::Kind TownGoldShopDialog::SILVER = {.id = ID,
                                                 .sheet = "town/silver-market",
                                                 .pageMessage = NET_COMM_RESOURCE_TRADE_INFO,
                                                 .ownMessage = NET_COMM_SELF_RESOURCE_TRADE_INFO,
                                                 .ownOnOnePage = 5,
                                                 .countsOnePage = false,
                                                 .returnsToFirstPage = false,
                                                 .dealHead = "town_btn_resTrade_ok",
                                                 .dealLabel = "prop_btn_2",
                                                 .withdrawHead = "town_btn_resTrade_cancel"};

Value TownGoldShopDialog::wordsOf(const Value& order) const {
    return Value{{"n", amount(order)}, {"money", order["money"].asText()}};
}

void TownGoldShopDialog::open(const Value& order, bool isOwn) {
    openDialog(std::make_shared<TownGoldShopItemDialog>(order, isOwn));
}

void TownGoldShopDialog::deal(const Value& order) {
    sell(order, nullptr);
}

void TownGoldShopDialog::withdraw(const Value& order) {
    cancel(order, nullptr);
}

void TownGoldShopDialog::offer() {
    choose(ALL);
    openDialog(std::make_shared<SilverWantedDialog>());
}

TownGoldShopItemDialog::TownGoldShopItemDialog(Value order, bool isOwn)
    : OfferDialog(ID, "town/silver-order"), order_(std::move(order)), isOwn_(isOwn) {}

void TownGoldShopItemDialog::construct() {
    lay();
    sheet_.fill({{"n", amount(order_)},
                 {"price", Language::msg("town_lbl_money", order_["money"].integer())},
                 {"deal", Language::msg(isOwn_ ? "town_btn_cancel" : "prop_btn_2")},
                 {"mayDeal", isOwn_ || order_["isself"].integer() != 1}});
    sheet_.on("deal", [this] {
        const auto self = std::static_pointer_cast<Dialog>(shared_from_this());
        isOwn_ ? cancel(order_, self) : sell(order_, self);
    });
    countDown(order_["stime"].real());
}

// ---- a new order

int SilverWantedDialog::roundOff(int tenThousands) {
    return std::clamp(tenThousands / IN_PARCEL * IN_PARCEL, LEAST, MOST);
}

void SilverWantedDialog::construct() {
    constexpr std::size_t SILVER_DIGITS = 4;
    lay();
    const auto silver = sheet_.find<kit::TextInput>("silver");
    silver->setLongest(SILVER_DIGITS);
    silver->on(kit::Event::FOCUS_OUT, [this](const kit::Event&) { tidy(); });
    sheet_.on("ok", [this] { order(); });
}

int SilverWantedDialog::number(std::string_view field) const {
    return Value(sheet_.find<kit::TextInput>(field)->text()).integer();
}

void SilverWantedDialog::tidy() {
    const int written = number("silver"), rounded = roundOff(written);
    if (written > MOST) say("town_lbl_resTradeItem8");
    if (written < LEAST) say("town_lbl_resTradeItem9");
    if (rounded != written) sheet_.find<kit::TextInput>("silver")->setText(std::to_string(rounded));
}

void SilverWantedDialog::order() {
    constexpr int RICHEST = 2'000'000'000;
    tidy();
    const int silver = number("silver"), ingots = number("ingots"), parcels = silver / IN_PARCEL;
    const ItemPrice price = {.each = MathUtils::sum(parcels, ingots),
                             .words = Language::msg("town_lbl_resTradeItem3", ingots, silver, parcels),
                             .title = "Prompt",
                             .poor = "town_lbl_resTradeItem5"};
    if (price.isWithinReach() && UserInfoModel::gold >= RICHEST) return say("town_lbl_resTradeItem10");
    if (price.isWithinReach() && ingots <= 0) return say("town_lbl_resTradeItem6");
    payWith(price, scope().guard([this, parcels, ingots](int) {
        server().ask(NET_COMM_RESOURCE_BUY, {parcels, ingots});
        onClose();
    }));
}

}  // namespace game
