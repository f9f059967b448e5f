/*
 * Fills a grid with the things of one kind of merging, by tab, and opens the merge dialog with the
 * tapped one's id. A change of tab and both notifications lead through refresh(), which asks the
 * model anew.
 */
#include "game/crafting/MergeShelf.h"

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Dialog.h"

namespace game {

MergeShelf::MergeShelf(kit::Sprite& holder, const Merging& kind, std::string_view sheet, std::function<void()> goBack)
    : kind_(kind), sheet_(holder, SheetFile::items(sheet)) {
    things_ = sheet_.grid<MergeItem>("things", kind_.card);
    things_->onTap([this](const MergeItem& item) {
        openDialog(kind_.dialog, {{std::string(kind_.id), item.id}});
        if (onOpen) onOpen();
    });
    sheet_.on("kinds", [this](int tab) {
        tab_ = tab;
        refresh();
        // The new tab may have fewer pages than the old one.
        things_->turnTo(0, 0);
    });
    sheet_.on("back", std::move(goBack));
    for (const std::string_view news : {notify::PROP_UPDATALIST, notify::REDRAW_DIALOGS})
        AppFacade::getInstance().hear(news, holder.life(), [this](const Notification&) { refresh(); });
    refresh();
}

void MergeShelf::refresh() {
    things_->setItems(kind_.onTab(tab_));
}

}  // namespace game
