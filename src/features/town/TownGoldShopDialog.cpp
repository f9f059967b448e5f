#include <algorithm>

#include "features/town/Market.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "kit/controls/TextInput.h"

namespace game {

constexpr int IN_PARCEL = 10;  // times 万

class TownGoldShopItemDialog : public OfferDialog {
public:
    static constexpr std::string_view ID = "TownGoldShopItemDialog";

    TownGoldShopItemDialog(Market& market, const Value& order, bool isOwn)
        : OfferDialog(ID, "town/silver-order", market, order, isOwn) {}
};

// What somebody writes who wants silver himself.
class SilverWantedDialog : public SheetDialog {
public:
    SilverWantedDialog() : SheetDialog(TownGoldShopItemDialog::ID, "town/silver-wanted") {}  // one of both

protected:
    void construct() override;

private:
    int number(std::string_view field) const { return Value(sheet_.find<kit::TextInput>(field)->text()).integer(); }
    void tidy();
    void order();
};

int wholeParcels(int tenThousands) {
    return std::clamp(tenThousands / IN_PARCEL * IN_PARCEL, LEAST_ORDER, MOST_ORDER);
}

void SilverWantedDialog::construct() {
    constexpr std::size_t SILVER_DIGITS = 4;
    lay();
    const auto silver = sheet_.find<kit::TextInput>("silver");
    silver->setLongest(SILVER_DIGITS);
    silver->on(kit::Event::FOCUS_OUT, [this](const kit::Event&) { tidy(); });
    sheet_.on("ok", [this] { order(); });
}

void SilverWantedDialog::tidy() {
    const int written = number("silver"), rounded = wholeParcels(written);
    if (written > MOST_ORDER) say("town_lbl_resTradeItem8");
    if (written < LEAST_ORDER) say("town_lbl_resTradeItem9");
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

class TownGoldShopDialog : public Market {
public:
    static constexpr std::string_view ID = SILVER_MARKET;

    TownGoldShopDialog() : Market(SILVER) {}

    void deal(const Value& order, bool isOwn) override {
        const int parcels = order["gold"].integer();
        if (!isOwn && UserInfoModel::gold / PARCEL < parcels) return say("town_lbl_resTradeItem4");
        const std::string question =
            isOwn ? Language::msg("town_lbl_resTradeItem2")
                  : Language::msg("town_lbl_resTradeItem1", parcels * IN_PARCEL, order["money"].integer());
        const int message = isOwn ? NET_COMM_RESOURCE_BUY_CANCEL : NET_COMM_RESOURCE_SELL;
        const auto agreed = [message, id = order["tradeid"].integer()] {
            server().ask(message, {id});
            closeDialog(TownGoldShopItemDialog::ID);
        };
        GlobalAlert::show(question, Language::msg("Prompt"), agreed, [] {});
    }

private:
    static constexpr Kind SILVER = {.id = SILVER_MARKET,
                                    .sheet = "town/silver-market",
                                    .pageMessage = NET_COMM_RESOURCE_TRADE_INFO,
                                    .ownMessage = NET_COMM_SELF_RESOURCE_TRADE_INFO,
                                    .ownOnOnePage = 5,
                                    .countsOnePage = false,
                                    .returnsToFirstPage = false,
                                    .dealHead = "town_btn_resTrade_ok",
                                    .dealLabel = "prop_btn_2"};

    Value describe(const Value& order) const override {
        const std::int64_t silver = std::int64_t{IN_PARCEL} * order["gold"].integer();
        return Value{{"n", std::to_string(silver) + Language::msg("town_lbl_gold1")},
                     {"money", order["money"].asText()}};
    }
    void open(const Value& order, bool isOwn) override {
        openDialog(std::make_shared<TownGoldShopItemDialog>(*this, order, isOwn));
    }
    void offer() override {
        choose(ALL);
        openDialog(std::make_shared<SilverWantedDialog>());
    }
};

void enterSilverMarket(Registry& game) {
    game.dialog<TownGoldShopDialog>({.isKept = true});
}

}  // namespace game
