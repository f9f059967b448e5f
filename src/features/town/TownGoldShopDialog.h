#pragma once

#include "features/town/Market.h"

namespace game {

// Players who want silver from others, for ingots. Silver comes in parcels of 100,000.
class TownGoldShopDialog : public Market {
public:
    static constexpr std::string_view ID = "TownGoldShopDialog";
    static constexpr int PARCEL = 100'000;

    TownGoldShopDialog() : Market(SILVER) {}

private:
    static const Kind SILVER;

    Value wordsOf(const Value& order) const override;
    void open(const Value& order, bool isOwn) override;
    void deal(const Value& order) override;
    void withdraw(const Value& order) override;
    void offer() override;
};

class TownGoldShopItemDialog : public OfferDialog {
public:
    static constexpr std::string_view ID = "TownGoldShopItemDialog";

    TownGoldShopItemDialog(Value order, bool isOwn);

protected:
    void construct() override;

private:
    Value order_;
    bool isOwn_;
};

// What somebody writes who wants silver himself.
class SilverWantedDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = TownGoldShopItemDialog::ID;  // one of both

    SilverWantedDialog() : SheetDialog(ID, "town/silver-wanted") {}

    static constexpr int LEAST = 10, MOST = 1000;  // in 10,000 of silver
    static int roundOff(int tenThousands);         // to whole parcels that may be ordered

protected:
    void construct() override;

private:
    int number(std::string_view field) const;
    void tidy();
    void order();
};

}  // namespace game
