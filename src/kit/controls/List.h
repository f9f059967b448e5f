#pragma once

#include <algorithm>
#include <map>

#include "kit/controls/ListRow.h"
#include "kit/controls/Scroller.h"

namespace kit {

// Many rows or tiles, of which one may be selected. It sends CHANGE only when the selection changes. Where it has a
// name, each row bears it with its number: "letters0".
class List : public Scroller {
public:
    const Layout& layout() const { return layout_; }
    void setLayout(const Layout& layout) { change(layout_, layout); }
    void setSelectable(bool selectable);
    void setMultiple(bool multiple) { multiple_ = multiple; }  // a tap adds a row to the selection or takes it away

    int size() const { return size_; }
    int selected() const { return selection_.empty() ? -1 : selection_.front(); }  // -1: none
    const std::vector<int>& selection() const { return selection_; }               // in the order of selecting
    void select(int index);

    ListRow* row(int index) const;  // null when it is not built just now
    void scrollToRow(int index, double seconds = 0);

protected:
    virtual std::shared_ptr<ListRow> makeRow() const = 0;
    virtual void show(int index, ListRow& row) const = 0;

    // The entries have changed.
    void reset(int size);  // all new: nothing is selected, and the first page shows
    // Rows and the selection go with their entries. `now` tells where each stands, -1: it has left. A finger that was
    // on its way to one that now stands elsewhere touches none.
    void renew(int size, const std::function<int(int before)>& now);

    virtual void tapped(int index);

    Size layContents(const Given& view) override;
    void onScroll() override;

private:
    friend ListRow;
    ListRow& rowFor(int index);
    std::shared_ptr<ListRow> takeRow();
    void fill(ListRow& row, int index);
    void release(std::shared_ptr<ListRow> row);
    Size rowSize(const Given& view);
    void setSelection(std::vector<int> indexes);

    Layout layout_ = {.kind = Layout::Kind::Column};
    int size_ = 0;
    std::vector<int> selection_;
    std::vector<Rect> places_;
    std::optional<Point> canvasBefore_;  // where it stood when news came, until they are laid
    std::map<int, std::shared_ptr<ListRow>> used_;
    std::vector<std::shared_ptr<ListRow>> spare_;
    bool selectable_ = true, multiple_ = false;
};

// A list of entries of one type:
//
//     auto bag = UIFactory::list<Prop, PropRow>(this, {.width = 680, .height = 440});
//     bag->setItems(props);
//     bag->onChoose([this](const Prop& prop) { open(prop); });
template <class Entry>
class ListOf : public List {
public:
    template <class Row>
    void useRow() {
        useRow([] { return std::make_shared<Row>(); });
    }
    void useRow(std::function<std::shared_ptr<RowOf<Entry>>()> make) { makeRow_ = std::move(make); }

    const std::vector<Entry>& items() const { return items_; }
    void setItems(std::vector<Entry> items) {
        items_ = std::move(items);
        reset(static_cast<int>(items_.size()));
    }
    // News of things that are shown already: the choice and the place in the list stay. `same` knows an entry again.
    void renewItems(std::vector<Entry> items, const std::function<bool(const Entry&, const Entry&)>& same) {
        const std::vector<Entry> before = std::exchange(items_, std::move(items));
        std::vector<bool> isFound(items_.size());  // two of them never become one
        std::vector<int> now;
        for (const Entry& entry : before) {
            std::size_t at = 0;
            while (at < items_.size() && (isFound[at] || !same(entry, items_[at]))) ++at;
            now.push_back(at < items_.size() ? static_cast<int>(at) : -1);
            if (at < items_.size()) isFound[at] = true;
        }
        renew(static_cast<int>(items_.size()), [&](int index) { return now[static_cast<std::size_t>(index)]; });
    }
    void replace(int index, Entry entry) {  // news of the same thing
        items_.at(static_cast<std::size_t>(index)) = std::move(entry);
        renew(size(), [](int before) { return before; });
    }

    const Entry* selectedItem() const {
        return selected() < 0 ? nullptr : &items_[static_cast<std::size_t>(selected())];
    }
    void onTap(std::function<void(const Entry&)> call) { onTap_ = std::move(call); }  // also on what is chosen already
    void onChoose(std::function<void(const Entry&)> call) {  // not when the selection is cleared
        on(Event::CHANGE, [this, call = std::move(call)](const Event&) {
            if (selectedItem()) call(Entry(*selectedItem()));  // a copy: the call may bring new items
        });
    }

protected:
    std::shared_ptr<ListRow> makeRow() const override { return makeRow_(); }
    void show(int index, ListRow& row) const override {
        static_cast<RowOf<Entry>&>(row).show(items_[static_cast<std::size_t>(index)]);
    }
    void tapped(int index) override {
        const Entry entry = items_[static_cast<std::size_t>(index)];  // a copy: the choice may bring new items
        List::tapped(index);
        if (onTap_) onTap_(entry);
    }

private:
    std::function<std::shared_ptr<RowOf<Entry>>()> makeRow_;
    std::vector<Entry> items_;
    std::function<void(const Entry&)> onTap_;
};

}  // namespace kit
