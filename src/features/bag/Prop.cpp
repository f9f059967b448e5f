#include "features/bag/BagPages.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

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

void Prop::construct() {
    lay();
    things_ = sheet_.grid<BagEntry>("things", BagPages::card);
    things_->onTap([this](const BagEntry& entry) { open(entry); });
    sheet_.on("kinds", [this](int tab) { show(static_cast<BagTab>(tab)); });
    sheet_.on("shop", [] { openDialog("Shop"); });
    show(BagTab::Items);
}

void Prop::show(BagTab tab) {
    const bool isOther = tab_ != tab;
    tab_ = tab;
    const std::vector<BagEntry> entries = BagPages::entries(tab);
    sheet_.change({{"tab", static_cast<int>(tab)}, {"isEmpty", entries.empty()}});
    things_->setItems(entries);
    if (isOther) things_->turnTo(0, 0);
}

void Prop::open(const BagEntry& entry) {
    if (entry.tab == BagTab::Items || entry.tab == BagTab::Gems)
        openDialog(itemDialog(entry));
    else if (entry.tab == BagTab::Horses || entry.tab == BagTab::Pets)
        openDialog("EquipmentInfo",
                   {{"kind", entry.tab == BagTab::Horses ? "horse" : "pet"}, {"id", entry.id}, {"gid", 0}});
    else
        openDialog(pieceDialog(entry));
}

// Lessons that point at the bag end with it.
void Prop::onClose() {
    constexpr std::string_view IN_TUTORIAL = "com.drovask.qarn.mvc.views.scene.PropMediator";
    for (const auto& [trigId, tip] : NewerArrModel::getNewerData(IN_TUTORIAL))
        NewerArrModel::report(tip["tarName"].text());
    SheetDialog::onClose();
}

// Hears of everything that comes into the bag or leaves it.
class PropMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "PropMediator";

    PropMediator() : Mediator(NAME) {
        on(notify::PROP_UPDATALIST, [](const Notification& news) {
            tellDialog<Prop>([tab = news.body.integer()](Prop& bag) {
                const bool isNamed = tab > 0 && tab <= static_cast<int>(BagTab::Gems);
                if (isNamed)
                    bag.show(static_cast<BagTab>(tab));
                else
                    bag.refresh();
            });
        });
    }
};

void enterBagPages(Registry& game) {
    game.mediator<PropMediator>();
    game.dialog<Prop>({.menu = MenuType::PROP});
}

}  // namespace game
