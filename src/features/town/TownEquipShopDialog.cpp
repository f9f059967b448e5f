#include <algorithm>

#include "features/town/Market.h"
#include "game/core/Prompts.h"
#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/ItemCard.h"
#include "game/view/MusicPlayer.h"
#include "kit/controls/TextInput.h"

namespace game {
namespace {

// In a row there is little room: 武+231(武力+18).
std::string briefly(int kind, int value) {
    constexpr std::string_view NAMES[] = {"addAttack1", "miniAttack", "addPower1", "addDef1", "addSpeed1"};
    return Language::msg(NAMES[kind - 1]) + "+" + std::to_string(value);
}

// Its gems come with an offer; those of the player's own piece lie in the model.
Value socketsOf(const EquipmentData& piece, const Value& offered) {
    Value sockets = Value::list();
    const StatKind* kind = statKind(piece.nKind);
    for (int i = 0; i < piece.stone_hole; ++i) {
        const StoneData* own = StoneDictModel::find(piece.nStoreArr[static_cast<std::size_t>(i)]);
        const bool isFilled = kind && (own || offered[i]["stone_type"].integer() > 0);
        const int value = own ? own->attr : offered[i]["attr"].integer();
        sockets.add({{"p", isFilled ? "TOWNSHOP:ston" + std::to_string(piece.nKind) : "TOWNSHOP:stonBg"},
                     {"t", isFilled ? Language::msg(kind->gemGives, value) : ""}});
    }
    return sockets;
}

// All that a row and a window tell of it.
Value describe(const EquipmentData& piece, const Value& gems = {}) {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(piece.typeId);
    const Rule_prop* item = Ini_Rules::rulePropDict().find(piece.typeId);
    const StatKind* kind = statKind(piece.nKind);
    std::string gives = kind ? briefly(piece.nKind, piece.mainValue()) : "";
    if (statKind(piece.extra_kind)) gives += "(" + briefly(piece.extra_kind, piece.extra_attr) + ")";
    Value words = ItemCard::of(piece);
    words.set("lv", rule ? std::to_string(rule->nLevel) : "");
    words.set("gives", gives);
    words.set("text", item ? item->strIntro : "");
    words.set("plus", Language::msg("town_lbl_EquipTradeItem2") + std::to_string(piece.artificeNum));
    words.set("extra", Language::msg("equip_extra") + ItemCard::extraOf(piece));
    words.set("gems", socketsOf(piece, gems));
    if (!kind) return words;
    const bool isBow = piece.nKind == 2, isWeapon = piece.nKind <= 2;
    const std::string slot = Language::msg(isBow ? "weapon1" : kind->slot);
    words.set("part", Language::msg("equipStyle") + slot);
    words.set("main", (isBow ? slot : "") + Language::msg(isWeapon ? "general_Att" : kind->given) +
                          std::to_string(piece.mainValue()));
    return words;
}

// What nobody wears, the best of each kind first.
std::vector<int> unworn() {
    const auto& pieces = EquipmentDictMode::dictEquipment;
    std::vector<int> ids;
    for (const auto& [id, piece] : pieces)
        if (piece.gid < 0) ids.push_back(id);
    std::ranges::stable_sort(
        ids, {}, [&](int id) { return std::pair(pieces.at(id).nKind, -std::int64_t{pieces.at(id).mainValue()}); });
    return ids;
}

// A tile of one's own piece, with what it gives.
Value tileOf(int id) {
    const EquipmentData* piece = EquipmentDictMode::find(id);
    const StatKind* kind = piece ? statKind(piece->nKind) : nullptr;
    if (!kind) return Value{{"blank", true}};
    Value card = ItemCard::of(*piece);
    card.set("ground", "TOWNSHOP:propItem");
    card.set("fact", Language::msg(kind->extra) + "+" + std::to_string(piece->mainValue()));
    card.set("factColour", "text");
    if (const StatKind* extra = statKind(piece->extra_kind))
        card.set("second", Language::msg(extra->extra) + "+" + std::to_string(piece->extra_attr));
    return card;
}

}  // namespace

EquipmentData pieceOf(const Value& offer, std::string_view type) {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(offer[type].integer());
    EquipmentData piece = {.nId = offer["equipid"].integer(),
                           .typeId = offer[type].integer(),
                           .nKind = rule ? rule->nKind : 0,
                           .artificeNum = offer["artificeNum"].integer(),
                           .extra_kind = offer["extra_kind"].integer(),
                           .extra_attr = offer["extra_attr"].integer(),
                           .stone_hole = std::clamp(offer["hole_num"].integer(), 1, 3)};
    piece.mainValue() = offer["attr"].integer();
    return piece;
}

int priceOf(const Value& offer) {
    constexpr int POINTS_FOR_ONE = 5;
    return MathUtils::sum(offer["money"].integer(),
                          MathUtils::sum(offer["attr"].integer(), POINTS_FOR_ONE - 1) / POINTS_FOR_ONE);
}

class TownEquipShopItemDialog : public OfferDialog {
public:
    static constexpr std::string_view ID = "TownEquipShopItemDialog", SHEET = "town/piece-for-trade";

    TownEquipShopItemDialog(Market& market, const Value& offer, bool isOwn)
        : OfferDialog(ID, SHEET, market, offer, isOwn) {}
};

// One of the player's own, to offer at a price.
class PieceForSaleDialog : public SheetDialog {
public:
    explicit PieceForSaleDialog(const EquipmentData& piece)
        : SheetDialog(TownEquipShopItemDialog::ID, TownEquipShopItemDialog::SHEET), piece_(piece) {}

protected:
    void construct() override {
        lay();
        Value words = describe(piece_);
        words.set("deal", Language::msg("prop_btn_2"));
        words.set("mayDeal", true);
        sheet_.fill(words);
        sheet_.on("deal", [this] { sell(); });
    }

private:
    void sell() {
        constexpr int LAST_KIND = 5;
        const int price = Value(sheet_.find<kit::TextInput>("price")->text()).integer();
        if (price <= 0) return say("town_lbl_resTradeItem6");
        const auto agreed = [id = piece_.nId, isOther = piece_.nKind > LAST_KIND, price] {
            MusicPlayer::playEffect("gold");
            server().ask(NET_COMM_EQUIP_SELL, {id, isOther ? 1 : 0, price});
            closeDialog(TownEquipShopItemDialog::ID);
        };
        GlobalAlert::show(Language::msg("town_mess_Equip1"), Language::msg("Prompt"), agreed, [] {});
    }

    EquipmentData piece_;
};

class TownEquipShopDialog : public Market {
public:
    static constexpr std::string_view ID = EQUIPMENT_MARKET;

    TownEquipShopDialog() : Market(EQUIPMENT) {}

    void deal(const Value& offer, bool isOwn) override { isOwn ? takeBack(offer) : buy(offer); }
    void showGoods() override {
        goods_->setItems(unworn());
        showNumber();
    }

protected:
    void construct() override {
        Market::construct();
        goods_ = sheet_.grid<int>("pieces", tileOf);
        goods_->on(kit::Event::SCROLL_COMPLETE, scope(), [this](const kit::Event&) { showNumber(); });
        goods_->onTap([](int id) {
            if (const EquipmentData* piece = EquipmentDictMode::find(id))
                openDialog(std::make_shared<PieceForSaleDialog>(*piece));
        });
    }

private:
    static constexpr Kind EQUIPMENT = {.id = EQUIPMENT_MARKET,
                                       .sheet = "town/equipment-market",
                                       .pageMessage = NET_COMM_EQUIP_TRADE_INFO,
                                       .ownMessage = NET_COMM_SELF_EQUIP_TRADE_INFO,
                                       .ownOnOnePage = 4,
                                       .countsOnePage = true,
                                       .returnsToFirstPage = true,
                                       .dealHead = "town_btn_EquipTrade_ok",
                                       .dealLabel = "town_btn_buy"};

    Value describe(const Value& offer) const override {
        Value words = game::describe(pieceOf(offer), offer["stoneArr"]);
        words.set("money", std::to_string(priceOf(offer)));
        return words;
    }
    void open(const Value& offer, bool isOwn) override {
        openDialog(std::make_shared<TownEquipShopItemDialog>(*this, offer, isOwn));
    }
    void offer() override { showRows(), showGoods(); }

    static void buy(const Value& offer) {
        const int price = priceOf(offer);
        payWith({.each = price,
                 .words = Language::msg("town_mess_Equip") + "\n" + ItemCard::of(pieceOf(offer))["name"].text() + " " +
                          std::to_string(price) + Language::msg("town_money"),
                 .title = "Prompt",
                 .poor = "town_lbl_resTradeItem5"},
                [id = offer["tradeid"].integer()](int) {
                    MusicPlayer::playEffect("gold");
                    server().ask(NET_COMM_EQUIP_TRADE_BUY, {id});
                    closeDialog(TownEquipShopItemDialog::ID);
                });
    }
    static void takeBack(const Value& offer) {
        const auto agreed = [id = offer["tradeid"].integer()] {
            if (openDialogOf(TownEquipShopItemDialog::ID)) MusicPlayer::playEffect("gold");
            server().ask(NET_COMM_EQUIP_SELL_CANCEL, {id});
            closeDialog(TownEquipShopItemDialog::ID);
        };
        GlobalAlert::show(Language::msg("town_lbl_resTradeItem2"), Language::msg("Prompt"), agreed, [] {});
    }
};

void enterEquipmentMarket(Registry& game) {
    game.dialog<TownEquipShopDialog>({.isKept = true});
}

}  // namespace game
