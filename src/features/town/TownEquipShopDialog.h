#pragma once

#include "features/town/Market.h"
#include "game/model/EquipmentDictMode.h"

namespace game {

// Equipment that players offer each other for ingots.
class TownEquipShopDialog : public Market {
public:
    static constexpr std::string_view ID = "TownEquipShopDialog";

    TownEquipShopDialog() : Market(EQUIPMENT) {}

    void showOwnGoods();  // what nobody wears

    static EquipmentData pieceOf(const Value& offer, std::string_view type = "typeId");  // without its gems
    static int priceOf(const Value& offer);  // with the fee, which the buyer pays

private:
    static const Kind EQUIPMENT;

    void layOwnGoods() override;
    Value wordsOf(const Value& offer) const override;
    void open(const Value& offer, bool isOwn) override;
    void deal(const Value& offer) override;
    void withdraw(const Value& offer) override;
    void offer() override { showRows(), showOwnGoods(); }
    void turnOwnGoods(int pages) override;
    std::string pageOfOwnGoods() const override;

    std::shared_ptr<PagedGrid<int>> pieces_;  // by id
};

// One piece in full: to buy, to take back, or to offer at a price.
class TownEquipShopItemDialog : public OfferDialog {
public:
    static constexpr std::string_view ID = "TownEquipShopItemDialog";

    TownEquipShopItemDialog(Value offer, bool isOwn);
    explicit TownEquipShopItemDialog(const EquipmentData& piece);  // the player's own, to be sold

protected:
    void construct() override;

private:
    void describe(Value& words) const;
    Value gems() const;
    void sell();

    Value offer_;  // null: the piece is to be sold
    bool isOwn_ = false;
    EquipmentData piece_;
};

}  // namespace game
