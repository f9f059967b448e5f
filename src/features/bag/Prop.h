#pragma once

#include "features/bag/BagPages.h"
#include "game/core/AppFacade.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The bag: what the player owns and nobody uses, on a tab for each kind of thing.
class Prop : public SheetDialog {
public:
    static constexpr std::string_view ID = "Prop";

    Prop() : SheetDialog(ID, "town/bag") {}

    void show(BagTab tab);
    void refresh() { show(tab_); }
    void update(const Value&) override { refresh(); }
    void onClose() override;

protected:
    void construct() override;

private:
    void open(const BagEntry& entry);

    BagTab tab_ = BagTab::Items;
    std::shared_ptr<PagedGrid<BagEntry>> things_;
};

// Hears of everything that comes into the bag or leaves it.
class PropMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "PropMediator";

    PropMediator();
};

}  // namespace game
