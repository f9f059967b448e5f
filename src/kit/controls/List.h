#pragma once

#include <map>

#include "kit/controls/ListRow.h"
#include "kit/controls/Scroller.h"

namespace kit {

// Many rows or tiles, of which one may be selected. It sends CHANGE only when the selection changes.
class List : public Scroller {
public:
    static constexpr std::string_view KIND = "list";
    std::string_view kind() const override { return KIND; }

    List();

    const Layout& layout() const { return layout_; }
    void setLayout(const Layout& layout);
    void setBuildsAll(bool all);  // also rows that can't be seen; they may differ in size then
    void setSelectable(bool selectable);
    void setMultiple(bool multiple);  // a tap adds a row to the selection or takes it away

    int size() const { return size_; }
    int selected() const { return selection_.empty() ? -1 : selection_.front(); }  // -1: none
    const std::vector<int>& selection() const { return selection_; }
    void select(int index);
    void setSelection(std::vector<int> indexes);

    ListRow* row(int index) const;  // null when it is not built just now
    void scrollToRow(int index, double seconds = 0);

protected:
    struct Rows {
        std::function<std::shared_ptr<ListRow>()> make;
        std::function<void(ListRow&, int index)> fill;
    };
    void setRows(Rows rows);

    // The entries have changed.
    void reset(int size);  // all new: nothing is selected, and the first page shows
    void refresh(int index);
    void inserted(int index);
    void removed(int index);

    Size layContents(const Given& view) override;
    void onScroll() override;

private:
    friend ListRow;
    void chosen(int index);
    std::shared_ptr<ListRow> takeRow();
    void fill(ListRow& row, int index);
    void release(std::map<int, std::shared_ptr<ListRow>>::iterator used);
    void releaseAll();
    void markSelected();
    std::vector<Size> rowSizes(const Given& view);

    Rows rows_;
    Layout layout_ = {.kind = Layout::Kind::Column};
    int size_ = 0;
    std::vector<int> selection_;  // in the order of selecting
    std::vector<Rect> places_;
    std::map<int, std::shared_ptr<ListRow>> used_;
    std::vector<std::shared_ptr<ListRow>> spare_;
    bool buildsAll_ = false, selectable_ = true, multiple_ = false;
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
    void useRow(std::function<std::shared_ptr<RowOf<Entry>>()> make) {
        setRows({.make = std::move(make), .fill = [this](ListRow& row, int index) {
                     static_cast<RowOf<Entry>&>(row).show(items_[static_cast<std::size_t>(index)]);
                 }});
    }

    const std::vector<Entry>& items() const { return items_; }
    void setItems(std::vector<Entry> items) {
        items_ = std::move(items);
        reset(static_cast<int>(items_.size()));
    }
    void replace(int index, Entry entry) {
        items_.at(static_cast<std::size_t>(index)) = std::move(entry);
        refresh(index);
    }
    void insertItem(int index, Entry entry) {
        items_.insert(items_.begin() + index, std::move(entry));
        inserted(index);
    }
    void removeItem(int index) {
        items_.erase(items_.begin() + index);
        removed(index);
    }

    const Entry* selectedItem() const {
        return selected() < 0 ? nullptr : &items_[static_cast<std::size_t>(selected())];
    }
    void onChoose(std::function<void(const Entry&)> call) {  // not when the selection is cleared
        on(Event::CHANGE, [this, call = std::move(call)](const Event&) {
            if (selectedItem()) call(Entry(*selectedItem()));  // a copy: the call may bring new items
        });
    }

private:
    std::vector<Entry> items_;
};

}  // namespace kit
