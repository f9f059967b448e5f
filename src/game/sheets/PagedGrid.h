#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "kit/controls/Button.h"
#include "kit/controls/List.h"
#include "kit/controls/PageIndicator.h"
#include "kit/display/Image.h"
#include "kit/display/Stage.h"

namespace game {

// Pages of equal places, turned by a finger, by the buttons at their sides or by the dots below. Tells with
// SCROLL_COMPLETE that a finger has turned them.
class PagedGridBase : public kit::Sprite {
public:
    struct Look {
        int columns = 1, rows = 1;
        int dx = 0, dy = 0;     // from one place to the next
        int lastGap = 0;        // of the last column, beside which a button stands
        bool draggable = true;  // by a finger; the buttons always turn it
        bool blanks = true;     // a page is filled up with empty places
        bool flips = true;      // it has the buttons; else the screen has others
        bool dotted = true;     // dots below tell the page; else the screen does
        int perDot = 0;         // entries that one dot below stands for; 0: a page

        void members(auto& visit) {
            visit("columns", columns), visit("rows", rows), visit("dx", dx), visit("dy", dy);
            visit("lastGap", lastGap), visit("draggable", draggable), visit("blanks", blanks);
            visit("flips", flips), visit("dotted", dotted), visit("perDot", perDot);
        }
    };

    int page() const;
    int pages() const;
    int onOnePage() const { return look_.columns * look_.rows; }
    void turnTo(int page, double seconds = TURN);

    static constexpr double TURN = 0.25;

protected:
    PagedGridBase(const Look& look, std::shared_ptr<kit::List> list);

    // How many places the entries take, with the empty ones of the last page.
    int placesFor(int entries) const;
    void pagesChanged();

private:
    std::shared_ptr<kit::Image> addFlip(float x, int direction);
    int dots() const;

    Look look_;
    std::shared_ptr<kit::List> list_;
    std::shared_ptr<kit::Image> back_, forth_;
    std::shared_ptr<kit::PageIndicator> dots_;
};

// The grid of one type of entries. Whoever changes them keeps the page that the player looks at.
template <class Entry>
class PagedGrid : public PagedGridBase {
public:
    using Place = std::optional<Entry>;
    using MakeRow = std::function<std::shared_ptr<kit::RowOf<Place>>()>;

    PagedGrid(const Look& look, MakeRow makeRow) : PagedGrid(look, std::make_shared<kit::ListOf<Place>>()) {
        places_->useRow(std::move(makeRow));
    }

    void setItems(const std::vector<Entry>& items) {
        std::vector<Place> places(items.begin(), items.end());
        places.resize(static_cast<std::size_t>(placesFor(static_cast<int>(items.size()))));
        if (places.size() == places_->items().size()) {
            for (std::size_t i = 0; i < places.size(); ++i) put(static_cast<int>(i), std::move(places[i]));
            return;
        }
        const int before = page();
        places_->setItems(std::move(places));
        turnTo(before, 0);
        pagesChanged();
    }

    std::vector<Entry> shown() const {  // on this page
        std::vector<Entry> entries;
        const int from = page() * onOnePage(), to = std::min(from + onOnePage(), places_->size());
        for (int i = from; i < to; ++i)
            if (const Place& place = places_->items()[static_cast<std::size_t>(i)]) entries.push_back(*place);
        return entries;
    }

    void onTap(std::function<void(const Entry&)> call) {
        places_->onTap([call = std::move(call)](const Place& place) {
            if (place) call(*place);
        });
    }

    kit::ListOf<Place>& places() { return *places_; }  // for choosing one by code

private:
    PagedGrid(const Look& look, std::shared_ptr<kit::ListOf<Place>> places)
        : PagedGridBase(look, places), places_(std::move(places)) {}

    // Where another thing stands now, a finger has touched nothing.
    void put(int index, Place place) {
        kit::ListRow* row = places_->row(index);
        const bool isOther = places_->items()[static_cast<std::size_t>(index)] != place;
        if (isOther && row && row->stage()) row->stage()->letGo(*row);
        places_->replace(index, std::move(place));
    }

    std::shared_ptr<kit::ListOf<Place>> places_;
};

}  // namespace game
