#pragma once

#include <span>

#include "game/model/EquipmentDictMode.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {

// What the two markets of the town share: all offers in pages of the server, those of the player, and what he may offer
// himself. It remembers its page for as long as an account plays.
class Market : public SheetDialog {
public:
    void onOpen() override;
    void update(const Value&) override { askAnew(tab_ == OWN); }

    void showPage(const Value& reply);
    void showOwn(const Value& reply);
    virtual void showGoods() {}  // what he may offer has changed
    void refresh();              // something of the player's was sold
    void askAnew(bool forOwn);   // he has traded himself

    Value wordsOf(const Value& offer, bool isOwn) const;
    virtual void deal(const Value& offer, bool isOwn) = 0;  // he takes his own one back

protected:
    struct Kind {
        std::string_view id, sheet;
        int pageMessage, ownMessage;
        int ownOnOnePage;
        bool countsOnePage;                    // of the player's own; else it shows no number
        bool returnsToFirstPage;               // after a sale
        std::string_view dealHead, dealLabel;  // texts
    };
    enum Tab { ALL, OWN, OFFER };

    explicit Market(const Kind& kind) : SheetDialog(kind.id, kind.sheet), kind_(kind) {}

    void construct() override;
    void choose(Tab tab, int page = 1);
    void showRows();
    void showNumber();

    virtual Value describe(const Value& offer) const = 0;  // with its price as "money"
    virtual void open(const Value& offer, bool isOwn) = 0;
    virtual void offer() = 0;  // the third tab was chosen

    std::shared_ptr<PagedGrid<int>> goods_;  // that the player may offer, by id

private:
    void askForPage(int page);
    void askForOwn();
    std::span<const Value> shown() const;
    int pagesOfOwn() const;
    void turn(int pages);

    const Kind& kind_;
    Tab tab_ = ALL;
    int page_ = 1, total_ = 1;  // as the server counts
    int ownPage_ = 0;
    std::vector<Value> all_, own_;
};

// One offer, or order. Its time runs out while the player looks at it.
class OfferDialog : public SheetDialog {
public:
    OfferDialog(std::string_view id, std::string_view sheet, Market& market, Value offer, bool isOwn)
        : SheetDialog(id, sheet), market_(market), offer_(std::move(offer)), isOwn_(isOwn) {}

protected:
    void construct() override;

private:
    void showTime();

    Market& market_;
    const Value offer_;
    const bool isOwn_;
    double timeNum_ = 0;
};

// Players who want silver from others, for ingots. It comes in parcels of 100,000.
inline constexpr std::string_view SILVER_MARKET = "TownGoldShopDialog";
inline constexpr int PARCEL = 100'000, LEAST_ORDER = 10, MOST_ORDER = 1000;  // an order in 10,000 of silver
int wholeParcels(int tenThousands);                                          // that may be ordered

// Equipment that players offer each other for ingots.
inline constexpr std::string_view EQUIPMENT_MARKET = "TownEquipShopDialog";
EquipmentData pieceOf(const Value& offer, std::string_view type = "typeId");  // without its gems
int priceOf(const Value& offer);                                              // with the fee, which the buyer pays

}  // namespace game
