#include "kit/controls/ListRow.h"

#include "kit/controls/Button.h"
#include "kit/controls/List.h"

namespace kit {

ListRow::ListRow() {
    solid = true;
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
}

bool ListRow::selected() const {
    return list_ && std::ranges::find(list_->selection(), index_) != list_->selection().end();
}

void ListRow::choose() {
    if (list_ && list_->enabled()) list_->tapped(index_);
}

void ListRow::touched(const Touch& touch) {
    if (!tap_.ended(touch, *this) || !enabled()) return;
    for (DisplayObject* at = touch.target.get(); at && at != this; at = at->parent())
        if (dynamic_cast<Button*>(at)) return;
    choose();
}

}  // namespace kit
