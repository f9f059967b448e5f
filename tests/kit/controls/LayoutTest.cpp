#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Layout.h"
#include "kit/controls/LayoutGroup.h"
#include "kit/display/Image.h"

using namespace kit;

TEST(Layout, FillsPagesWithAsManyTilesAsFit) {
    struct {
        Size view, tile;
        float gapX, gapY;
        int perPage;
    } const cases[] = {
        {{680, 440}, {110, 117}, 0, 10, 18},
        {{505, 400}, {130, 117}, -6, -10, 12},
        {{830, 430}, {780, 20}, 0, 35, 8},
        {{50, 50}, {130, 117}, 0, 0, 1},  // too large to fit, but it must show
    };
    for (const auto& [view, tile, gapX, gapY, perPage] : cases) {
        const Layout layout = {
            .kind = Layout::Kind::TiledRows, .paging = Layout::Paging::Sideways, .gapX = gapX, .gapY = gapY};
        const std::vector<Size> items(static_cast<std::size_t>(perPage + 1), tile);
        const Arrangement all = arranged(layout, items, {view.width, view.height});
        const float page = std::max(view.width, tile.width);
        EXPECT_LT(all.places[static_cast<std::size_t>(perPage - 1)].x, page);
        EXPECT_GE(all.places.back().x, page);
        EXPECT_EQ(all.size.width, 2 * page);
    }
}

TEST(Layout, RunsByRowsWithoutPages) {
    const std::vector<Size> items(5, {100, 50});
    const Layout layout = {.kind = Layout::Kind::TiledRows, .gapX = 10};
    EXPECT_EQ(arranged(layout, items, {.width = 230.f}).places[2], (Rect{0, 50, 100, 50}));
    EXPECT_EQ(arranged(layout, items, {.width = 230.f}).size, (Size{210, 150}));
}

TEST(Layout, AlignsALineInItsRoom) {
    const Layout row = {.kind = Layout::Kind::Row,
                        .gapX = -5,
                        .padding = Paddings::all(10),
                        .alignX = Align::Right,
                        .alignY = VerticalAlign::Middle};
    const Arrangement all = arranged(row, {{50, 20}, {50, 40}}, {200, 100});
    EXPECT_EQ(all.places[0], (Rect{95, 40, 50, 20}));
    EXPECT_EQ(all.places[1], (Rect{140, 30, 50, 40}));
}

TEST(LayoutGroup, GrowsWithWhatItHolds) {
    const auto group = std::make_shared<LayoutGroup>();
    group->setLayout({.kind = Layout::Kind::Column, .gapY = 4});
    const auto outer = std::make_shared<LayoutGroup>();
    outer->add(group);
    group->add<Quad>(30.f, 10.f);
    EXPECT_EQ(outer->height(), 10);
    group->add<Quad>(50.f, 10.f);
    EXPECT_EQ(outer->height(), 24);
    EXPECT_EQ(outer->width(), 50);
    group->remove(*group->children()[0]);
    EXPECT_EQ(outer->height(), 10);
}
