#include "kit/controls/List.h"

#include <algorithm>

#include "kit/display/Stage.h"

namespace kit {

void List::setSelectable(bool selectable) {
    selectable_ = selectable;
    if (!selectable) select(-1);
}

void List::select(int index) {
    setSelection(index < 0 || index >= size_ ? std::vector<int>() : std::vector<int>{index});
}

void List::setSelection(std::vector<int> indexes) {
    if (indexes == selection_) return;
    const std::vector<int> before = std::exchange(selection_, std::move(indexes));
    for (const auto& [index, row] : used_) {
        const bool was = std::ranges::find(before, index) != before.end();
        if (was != row->selected()) row->onSelected();
    }
    dispatch(Event::CHANGE);
}

void List::tapped(int index) {
    if (!selectable_) return;
    if (!multiple_) return select(index);
    std::vector<int> chosen = selection_;
    if (std::erase(chosen, index) == 0) chosen.push_back(index);
    setSelection(std::move(chosen));
}

ListRow* List::row(int index) const {
    validate();
    const auto found = used_.find(index);
    return found == used_.end() ? nullptr : found->second.get();
}

void List::scrollToRow(int index, double seconds) {
    validate();
    if (index < 0 || index >= static_cast<int>(places_.size())) return;
    const Rect& place = places_[static_cast<std::size_t>(index)];
    const Size view = viewSize();
    if (look().paged && view.width > 0 && view.height > 0)
        return scrollToPage(static_cast<int>(place.x / view.width), static_cast<int>(place.y / view.height), seconds);
    const auto shown = [](float position, float from, float to, float length) {
        return std::max(std::min(position, from), to - length);
    };
    const Point now = position();
    scrollTo({shown(now.x, place.x, place.right(), view.width), shown(now.y, place.y, place.bottom(), view.height)},
             seconds);
}

void List::reset(int size) {
    size_ = size;
    for (const auto& [index, row] : std::exchange(used_, {})) release(row);
    rewind();
    select(-1);
}

void List::renew(int size, const std::function<int(int before)>& now) {
    size_ = size;
    if (!canvasBefore_ && !used_.empty()) canvasBefore_ = {canvas().x, canvas().y};
    for (int& selected : selection_) selected = now(selected);
    const bool isLost = std::erase(selection_, -1) > 0;
    for (const auto& [before, row] : std::exchange(used_, {})) {
        const int index = now(before);
        if (index < 0) {
            release(row);
            continue;
        }
        used_[index] = row;
        fill(*row, index);
    }
    invalidate();
    if (isLost) dispatch(Event::CHANGE);
}

// That shows an entry: from now on, if none did.
ListRow& List::rowFor(int index) {
    std::shared_ptr<ListRow>& row = used_[index];
    if (!row) {
        row = takeRow();
        fill(*row, index);
    }
    return *row;
}

std::shared_ptr<ListRow> List::takeRow() {
    if (spare_.empty()) {
        auto row = makeRow();
        row->list_ = this;
        return canvas().add(row);
    }
    auto row = std::move(spare_.back());
    spare_.pop_back();
    row->visible = true;
    return row;
}

void List::fill(ListRow& row, int index) {
    row.index_ = index;
    if (!name.empty()) row.name = name + std::to_string(index);
    show(index, row);
    row.onSelected();
}

// The next entry that it shows is not the one that a finger has come down on.
void List::release(std::shared_ptr<ListRow> row) {
    if (stage()) stage()->letGo(*row);
    row->visible = false;
    spare_.push_back(std::move(row));
}

// Rows are alike, so the first one tells the size of all.
Size List::rowSize(const Given& view) {
    ListRow& first = rowFor(0);
    if (layout_.kind == Layout::Kind::Column && !first.given().width && view.width)
        first.setWidth(*view.width - layout_.padding.across());
    return {first.width(), first.height()};
}

Size List::layContents(const Given& view) {
    std::vector<Size> sizes;
    if (size_ > 0) sizes.assign(static_cast<std::size_t>(size_), rowSize(view));
    Arrangement all = arranged(layout_, sizes, view);
    places_ = std::move(all.places);
    return all.size;
}

void List::onScroll() {
    if (places_.size() != static_cast<std::size_t>(size_)) return;  // they are about to be laid
    const Rect seen = {-canvas().x, -canvas().y, viewSize().width, viewSize().height};
    const auto needed = [&](int index) {
        return index < size_ && !places_[static_cast<std::size_t>(index)].intersected(seen).isEmpty();
    };
    std::erase_if(used_, [&](const auto& used) {
        if (needed(used.first)) return false;
        release(used.second);
        return true;
    });
    const std::optional<Point> before = std::exchange(canvasBefore_, std::nullopt);
    for (int i = 0; i < static_cast<int>(places_.size()); ++i) {
        if (!needed(i)) continue;
        ListRow& row = rowFor(i);
        const Rect& place = places_[static_cast<std::size_t>(i)];
        const bool stands = !before || (row.x + before->x == place.x - seen.x && row.y + before->y == place.y - seen.y);
        if (!stands && stage()) stage()->letGo(row);
        row.x = place.x;
        row.y = place.y;
        if (layout_.kind == Layout::Kind::Column && place.width > 0) row.setWidth(place.width);
    }
}

}  // namespace kit
