#include "features/bag/Prop.h"

#include <algorithm>

#include "features/bag/PieceDialog.h"
#include "features/bag/PropInfoDialog.h"
#include "game/core/Notifications.h"

namespace game {
namespace {

constexpr std::string_view IN_TUTORIAL = "com.drovask.qarn.mvc.views.scene.PropMediator";

// As the tabs stand on the screen.
constexpr BagTab TABS[] = {BagTab::Items,  BagTab::Equipment, BagTab::Skills,
                           BagTab::Horses, BagTab::Pets,      BagTab::Gems};

}  // namespace

void Prop::construct() {
    lay();
    things_ = sheet_.grid<BagEntry>("things", BagPages::card);
    things_->onTap([this](const BagEntry& entry) { open(entry); });
    sheet_.on("kinds", [this](int tab) { show(TABS[tab]); });
    sheet_.on("shop", [] { openDialog("Shop"); });
    show(BagTab::Items);
}

void Prop::show(BagTab tab) {
    const bool isOther = tab_ != tab;
    tab_ = tab;
    sheet_.change({{"tab", static_cast<int>(std::find(std::begin(TABS), std::end(TABS), tab) - TABS)}});
    things_->setItems(BagPages::entries(tab));
    if (isOther) things_->turnTo(0, 0);
}

void Prop::open(const BagEntry& entry) {
    if (entry.tab == BagTab::Items || entry.tab == BagTab::Gems)
        openDialog(std::make_shared<PropInfoDialog>(entry));
    else if (entry.tab == BagTab::Horses || entry.tab == BagTab::Pets)
        openDialog("EquipmentInfo",
                   {{"kind", entry.tab == BagTab::Horses ? "horse" : "pet"}, {"id", entry.id}, {"gid", 0}});
    else
        openDialog(std::make_shared<PieceDialog>(entry));
}

// Lessons that point at the bag end with it.
void Prop::onClose() {
    for (const auto& [trigId, tip] : NewerArrModel::getNewerData(IN_TUTORIAL))
        if (!tip["tarName"].text().empty()) NewerArrModel::report(IN_TUTORIAL, tip["tarName"].text());
    SheetDialog::onClose();
}

PropMediator::PropMediator() : Mediator(NAME) {
    on(notify::PROP_UPDATALIST, [](const Notification& news) {
        tellDialog<Prop>([tab = news.body.integer()](Prop& bag) {
            const bool isNamed = tab > 0 && tab < static_cast<int>(std::size(TABS));
            isNamed ? bag.show(static_cast<BagTab>(tab)) : bag.refresh();
        });
    });
}

}  // namespace game
