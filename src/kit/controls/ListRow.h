#pragma once

#include "kit/controls/Control.h"
#include "kit/controls/Tap.h"

namespace kit {

class List;

// One row or tile of a list. Rows are used again for other entries while the player scrolls.
class ListRow : public Control {
public:
    static constexpr std::string_view KIND = "listRow";
    std::string_view kind() const override { return KIND; }

    ListRow();

    int index() const { return index_; }
    bool selected() const { return selected_; }
    void choose();  // as if tapped. A tap on a button in the row does not choose it by itself

protected:
    virtual void onSelected() {}  // `selected()` or the entry has changed

private:
    friend List;
    void touched(const Touch& touch);

    List* list_ = nullptr;
    Tap tap_;
    int index_ = -1;
    bool selected_ = false;
};

// A row that shows entries of one type.
template <class Entry>
class RowOf : public ListRow {
public:
    virtual void show(const Entry& entry) = 0;
};

}  // namespace kit
