/*
 * Computes places for items from their sizes alone and moves nothing itself. The entry point,
 * arranged, picks either a single line or a grid of equal cells; the grid is worked out first,
 * then each index is turned into page, column and row. Both ways use aligned to share out spare
 * room, and both return one place per item in the order given, along with the size of the whole.
 */
#include "kit/controls/Layout.h"

#include <algorithm>
#include <cmath>

namespace kit {
namespace {

// One line of things. A column is a row lying on its side.
Arrangement lined(const Layout& layout, const std::vector<Size>& items, const Given& view) {
    const bool row = layout.kind == Layout::Kind::Row;
    const Paddings& padding = layout.padding;
    const float gap = row ? layout.gapX : layout.gapY;
    // An empty list is handled apart, as size() - 1 would wrap round to a huge unsigned number.
    float length = items.empty() ? 0 : gap * static_cast<float>(items.size() - 1), thickness = 0;
    for (const Size& item : items) {
        length += row ? item.width : item.height;
        thickness = std::max(thickness, row ? item.height : item.width);
    }

    const Size needed = row ? Size{length, thickness} : Size{thickness, length};
    // The room is never less than the items need, so with an open or too narrow view the line
    // starts at the padding instead of before it.
    const float roomX = std::max(view.width.value_or(0) - padding.across(), needed.width);
    const float roomY = std::max(view.height.value_or(0) - padding.upright(), needed.height);
    Arrangement result{.places = {}, .size = {needed.width + padding.across(), needed.height + padding.upright()}};
    // Two items 40 and 60 wide with a gap of 10 make a length of 110; centred in a room of 200
    // they start at 45 and 95.
    float along = row ? aligned(layout.alignX, roomX, length) : aligned(layout.alignY, roomY, length);
    for (const Size& item : items) {
        const float x = row ? along : aligned(layout.alignX, roomX, item.width);
        const float y = row ? aligned(layout.alignY, roomY, item.height) : along;
        result.places.push_back({padding.left + x, padding.top + y, item.width, item.height});
        along += (row ? item.width : item.height) + gap;
    }
    return result;
}

// How many cells fit; one at least.
int fitting(float room, float cell, float gap) {
    // The last cell has no gap after it, so one gap is added to the room: cells of 100 with gaps
    // of 10 fit three times into 320, as 330 / 110. The small extra keeps an exact fit from being
    // lost to rounding, and the divisor's limit guards against zero or negative steps.
    return std::max(1, static_cast<int>(std::floor((room + gap + 0.01f) / std::max(cell + gap, 1.f))));
}

struct Grid {
    Size cell, step;
    int columns, rows;  // of a page, or of everything
    int pages;

    // Steps count from cell start to cell start, so the block ends with its last cell and not with
    // a gap.
    Size block() const {
        return {cell.width + step.width * static_cast<float>(columns - 1),
                cell.height + step.height * static_cast<float>(rows - 1)};
    }
};

Grid gridFor(const Layout& layout, const std::vector<Size>& items, const Given& view) {
    const int count = std::max(1, static_cast<int>(items.size()));
    // A side left open keeps room for all items in one line; an empty list still counts as one,
    // which keeps the divisors below above zero.
    Grid grid{.cell = {}, .step = {}, .columns = count, .rows = count, .pages = 1};
    for (const Size& item : items) grid.cell = grid.cell.atLeast(item);
    grid.step = {grid.cell.width + layout.gapX, grid.cell.height + layout.gapY};

    if (view.width) grid.columns = fitting(*view.width - layout.padding.across(), grid.cell.width, layout.gapX);
    if (view.height) grid.rows = fitting(*view.height - layout.padding.upright(), grid.cell.height, layout.gapY);
    // Divides rounding up: 7 items at 3 per line need 3 lines.
    const auto needed = [count](int perLine) { return (count + perLine - 1) / perLine; };
    // Without paging the rows follow from the number of items, and the view's height does not
    // limit them.
    if (layout.paging == Layout::Paging::None)
        grid.rows = needed(grid.columns);
    else
        grid.pages = needed(grid.columns * grid.rows);
    return grid;
}

Arrangement tiled(const Layout& layout, const std::vector<Size>& items, const Given& view) {
    const Grid grid = gridFor(layout, items, view);
    const Paddings& padding = layout.padding;
    const Size block = grid.block();
    // A page fills the view, but grows beyond it when even its one block of cells is larger.
    const Size page = {std::max(view.width.value_or(0), block.width + padding.across()),
                       std::max(view.height.value_or(0), block.height + padding.upright())};
    const float left = padding.left + aligned(layout.alignX, page.width - padding.across(), block.width);
    const float top = padding.top + aligned(layout.alignY, page.height - padding.upright(), block.height);
    const bool sideways = layout.paging == Layout::Paging::Sideways;

    Arrangement result;
    for (int i = 0; i < static_cast<int>(items.size()); ++i) {
        // With 3 columns and 2 rows, item 8 is on page 1 at place 2, thus column 2 and row 0.
        // Without paging there are rows enough for everything, so the page stays 0.
        const int onPage = i % (grid.columns * grid.rows);
        const auto turned = static_cast<float>(i / (grid.columns * grid.rows)),
                   column = static_cast<float>(onPage % grid.columns), row = static_cast<float>(onPage / grid.columns);
        const Size& item = items[static_cast<std::size_t>(i)];
        const float x = left + (sideways ? page.width * turned : 0) + grid.step.width * column;
        const float y = top + (sideways ? 0 : page.height * turned) + grid.step.height * row;
        // An item smaller than its cell is centred in it and keeps its own size.
        result.places.push_back({x + aligned(Align::Centre, grid.cell.width, item.width),
                                 y + aligned(VerticalAlign::Middle, grid.cell.height, item.height), item.width,
                                 item.height});
    }
    const auto pages = static_cast<float>(grid.pages);
    if (layout.paging == Layout::Paging::None)
        result.size = {block.width + padding.across(), block.height + padding.upright()};
    else
        result.size = sideways ? Size{page.width * pages, page.height} : Size{page.width, page.height * pages};
    return result;
}

}  // namespace

float aligned(Align align, float room, float length) {
    // When the length exceeds the room the result is negative: 120 in 100 starts at -10 centred
    // and at -20 on the right.
    return align == Align::Left ? 0 : (room - length) / (align == Align::Centre ? 2.f : 1.f);
}

float aligned(VerticalAlign align, float room, float length) {
    return align == VerticalAlign::Top ? 0 : (room - length) / (align == VerticalAlign::Middle ? 2.f : 1.f);
}

Arrangement arranged(const Layout& layout, const std::vector<Size>& items, const Given& view) {
    if (layout.kind == Layout::Kind::Free) return {};
    return layout.kind == Layout::Kind::TiledRows ? tiled(layout, items, view) : lined(layout, items, view);
}

}  // namespace kit
