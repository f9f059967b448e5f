#include "features/town/TownEquipShopDialog.h"

#include <algorithm>
#include <tuple>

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

void buy(const Value& offer, const std::shared_ptr<Dialog>& from) {
    const EquipmentData piece = TownEquipShopDialog::pieceOf(offer);
    const int price = TownEquipShopDialog::priceOf(offer);
    payWith({.each = price,
             .words = Language::msg("town_mess_Equip") + "\n" + ItemCard::of(piece)["name"].text() + " " +
                      std::to_string(price) + Language::msg("town_money"),
             .title = "Prompt",
             .poor = "town_lbl_resTradeItem5"},
            [id = offer["tradeid"].integer(), from = std::weak_ptr(from)](int) {
                MusicPlayer::playEffect("gold");
                server().ask(NET_COMM_EQUIP_TRADE_BUY, {id});
                endDeal(from);
            });
}

void takeBack(const Value& offer, const std::shared_ptr<Dialog>& from) {
    const auto deed = [id = offer["tradeid"].integer(), isInFull = from != nullptr] {
        if (isInFull) MusicPlayer::playEffect("gold");
        server().ask(NET_COMM_EQUIP_SELL_CANCEL, {id});
    };
    confirmDeal(Language::msg("town_lbl_resTradeItem2"), deed, from);
}

// The best of each kind first.
std::vector<int> unworn() {
    std::vector<const EquipmentData*> pieces;
    for (const auto& [id, piece] : EquipmentDictMode::dictEquipment)
        if (piece.gid < 0) pieces.push_back(&piece);
    const auto order = [](const EquipmentData* piece) { return std::tuple(piece->nKind, -piece->mainValue()); };
    std::stable_sort(pieces.begin(), pieces.end(),
                     [&](const auto* one, const auto* other) { return order(one) < order(other); });
    std::vector<int> ids;
    for (const EquipmentData* piece : pieces) ids.push_back(piece->nId);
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

const Market::Kind TownEquipShopDialog::EQUIPMENT = {.id = ID,
                                                     .sheet = "town/equipment-market",
                                                     .pageMessage = NET_COMM_EQUIP_TRADE_INFO,
                                                     .ownMessage = NET_COMM_SELF_EQUIP_TRADE_INFO,
                                                     .ownOnOnePage = 4,
                                                     .countsOnePage = true,
                                                     .returnsToFirstPage = true,
                                                     .dealHead = "town_btn_EquipTrade_ok",
                                                     .dealLabel = "town_btn_buy",
                                                     .withdrawHead = "town_btn_resTrade_cancel"};

EquipmentData TownEquipShopDialog::pieceOf(const Value& offer, std::string_view type) {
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

int TownEquipShopDialog::priceOf(const Value& offer) {
    constexpr int POINTS_FOR_ONE = 5;
    return MathUtils::sum(offer["money"].integer(),
                          MathUtils::sum(offer["attr"].integer(), POINTS_FOR_ONE - 1) / POINTS_FOR_ONE);
}

void TownEquipShopDialog::layOwnGoods() {
    pieces_ = sheet_.grid<int>("pieces", tileOf);
    pieces_->on(kit::Event::SCROLL_COMPLETE, scope(), [this](const kit::Event&) { showNumber(); });
    pieces_->onTap([](int id) {
        if (const EquipmentData* piece = EquipmentDictMode::find(id))
            openDialog(std::make_shared<TownEquipShopItemDialog>(*piece));
    });
}

void TownEquipShopDialog::showOwnGoods() {
    pieces_->setItems(unworn());
    showNumber();
}

void TownEquipShopDialog::turnOwnGoods(int pages) {
    pieces_->turnTo(pieces_->page() + pages, 0);
}

std::string TownEquipShopDialog::pageOfOwnGoods() const {
    return pageNumber(pieces_->page() + 1, pieces_->pages());
}

Value TownEquipShopDialog::wordsOf(const Value& offer) const {
    const EquipmentData piece = pieceOf(offer);
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(piece.typeId);
    Value words = ItemCard::of(piece);
    words.set("lv", rule ? std::to_string(rule->nLevel) : "");
    std::string gives = statKind(piece.nKind) ? briefly(piece.nKind, piece.mainValue()) : "";
    if (statKind(piece.extra_kind)) gives += "(" + briefly(piece.extra_kind, piece.extra_attr) + ")";
    words.set("gives", gives);
    words.set("money", std::to_string(priceOf(offer)));
    return words;
}

void TownEquipShopDialog::open(const Value& offer, bool isOwn) {
    openDialog(std::make_shared<TownEquipShopItemDialog>(offer, isOwn));
}

void TownEquipShopDialog::deal(const Value& offer) {
    buy(offer, nullptr);
}

void TownEquipShopDialog::withdraw(const Value& offer) {
    takeBack(offer, nullptr);
}

// ---- one piece

TownEquipShopItemDialog::TownEquipShopItemDialog(Value offer, bool isOwn)
    : OfferDialog(ID, "town/piece-for-trade"),
      offer_(std::move(offer)),
      isOwn_(isOwn),
      piece_(TownEquipShopDialog::pieceOf(offer_)) {}

TownEquipShopItemDialog::TownEquipShopItemDialog(const EquipmentData& piece)
    : OfferDialog(ID, "town/piece-for-trade"), piece_(piece) {}

void TownEquipShopItemDialog::construct() {
    lay();
    const bool isForSale = offer_.isNull();
    Value words = ItemCard::of(piece_);
    describe(words);
    words.set("deal", Language::msg(isForSale ? "prop_btn_2" : isOwn_ ? "town_btn_cancel" : "town_btn_buy"));
    words.set("mayDeal", isOwn_ || offer_["isself"].integer() != 1);
    if (!isForSale) words.set("price", Language::msg("town_lbl_money", TownEquipShopDialog::priceOf(offer_)));
    sheet_.fill(words);
    sheet_.on("deal", [this, isForSale] {
        const auto self = std::static_pointer_cast<Dialog>(shared_from_this());
        isForSale ? sell() : isOwn_ ? takeBack(offer_, self) : buy(offer_, self);
    });
    if (!isForSale) countDown(offer_["stime"].real());
}

void TownEquipShopItemDialog::describe(Value& words) const {
    constexpr std::string_view MAIN[] = {"general_Att", "general_Att", "general_power", "general_defend",
                                         "general_speed"};
    const Rule_prop* item = Ini_Rules::rulePropDict().find(piece_.typeId);
    words.set("text", item ? item->strIntro : "");
    words.set("plus", Language::msg("town_lbl_EquipTradeItem2") + std::to_string(piece_.artificeNum));
    words.set("extra", Language::msg("equip_extra") + ItemCard::extraOf(piece_));
    words.set("gems", gems());
    const StatKind* kind = statKind(piece_.nKind);
    if (!kind) return;
    const bool isBow = piece_.nKind == 2;
    const std::string slot = Language::msg(isBow ? "weapon1" : kind->slot);
    words.set("part", Language::msg("equipStyle") + slot);
    words.set("main", (isBow ? slot : "") + Language::msg(MAIN[piece_.nKind - 1]) + std::to_string(piece_.mainValue()));
}

Value TownEquipShopItemDialog::gems() const {
    Value sockets = Value::list();
    const StatKind* kind = statKind(piece_.nKind);
    for (int i = 0; i < piece_.stone_hole; ++i) {
        const auto socket = static_cast<std::size_t>(i);
        const Value& offered = offer_["stoneArr"][socket];
        const StoneData* own = offer_.isNull() ? StoneDictModel::find(piece_.nStoreArr[socket]) : nullptr;
        const int value = own ? own->attr : offered["stone_type"].integer() > 0 ? offered["attr"].integer() : 0;
        const bool isFilled = kind && (own || offered["stone_type"].integer() > 0);
        sockets.add({{"p", isFilled ? "TOWNSHOP:ston" + std::to_string(piece_.nKind) : std::string("TOWNSHOP:stonBg")},
                     {"t", isFilled ? Language::msg(kind->gemGives, value) : std::string()}});
    }
    return sockets;
}

void TownEquipShopItemDialog::sell() {
    constexpr int LAST_KIND = 5;
    const int price = Value(sheet_.find<kit::TextInput>("price")->text()).integer();
    if (price <= 0) return say("town_lbl_resTradeItem6");
    const auto deed = [id = piece_.nId, isOther = piece_.nKind > LAST_KIND, price] {
        MusicPlayer::playEffect("gold");
        server().ask(NET_COMM_EQUIP_SELL, {id, isOther ? 1 : 0, price});
    };
    confirmDeal(Language::msg("town_mess_Equip1"), deed, std::static_pointer_cast<Dialog>(shared_from_this()));
}

}  // namespace game
