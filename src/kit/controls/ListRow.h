#pragma once

#include "kit/controls/Control.h"
#include "kit/controls/Tap.h"

namespace kit {

class List;

// One row or tile of a list. Rows are used again for other entries while the player scrolls.
class ListRow : public Control {
public:
    ListRow();

    int index() const { return index_; }
    bool selected() const;
    void choose();  // as if tapped. A tap on a button in the row does not choose it by itself

protected:
    virtual void onSelected() {}  // `selected()` or the entry has changed

private:
    friend List;
    void touched(const Touch& touch);

    List* list_ = nullptr;
    Tap tap_;
    int index_ = -1;
};

// A row that shows entries of one type.
template <class Entry>
class RowOf : public ListRow {
public:
    virtual void show(const Entry& entry) = 0;
};

}  // namespace kit
