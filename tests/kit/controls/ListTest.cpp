#include <gtest/gtest.h>

#include <numeric>

#include "Finger.h"
#include "kit/controls/Button.h"
#include "kit/controls/List.h"
#include "kit/display/Image.h"
#include "kit/display/Picture.h"

using namespace kit;

namespace {

int rowsMade = 0;

struct NumberRow : RowOf<int> {
    int shown = -1;
    std::shared_ptr<Button> button = add<Button>();
    NumberRow() {
        ++rowsMade;
        setSize({200, 50});
        button->x = 150;
        button->setSize({50, 50});
    }
    void show(const int& number) override { shown = number; }
};

}  // namespace

struct ListTest : testing::Test, Finger {
    std::shared_ptr<ListOf<int>> list = stage.add<ListOf<int>>();
    int changes = 0;

    ListTest() {
        rowsMade = 0;
        list->useRow<NumberRow>();
        list->setSize({200, 300});
        fill(100);
        list->on(Event::CHANGE, [this](const Event&) { ++changes; });
    }
    void fill(int count) {
        std::vector<int> numbers(static_cast<std::size_t>(count));
        std::iota(numbers.begin(), numbers.end(), 1000);
        list->setItems(numbers);
    }
    void insert(int index, int number) {
        std::vector<int> numbers = list->items();
        numbers.insert(numbers.begin() + index, number);
        list->renewItems(numbers, std::equal_to<>());
    }
    void remove(int index) {
        std::vector<int> numbers = list->items();
        numbers.erase(numbers.begin() + index);
        list->renewItems(numbers, std::equal_to<>());
    }
    int shownAt(int index) const {
        const auto* row = static_cast<NumberRow*>(list->row(index));
        return row ? row->shown : 0;
    }
};

TEST_F(ListTest, UsesAFewRowsAgainForAllItsEntries) {
    EXPECT_EQ(shownAt(5), 1005);
    EXPECT_EQ(shownAt(6), 0);
    list->scrollToRow(99);
    EXPECT_EQ(shownAt(99), 1099);
    EXPECT_EQ(shownAt(0), 0);
    EXPECT_LE(rowsMade, 8);
}

TEST_F(ListTest, TellsOfASelectionOnlyWhenItChanges) {
    tap(50, 75);
    tap(50, 75);
    EXPECT_EQ(list->selected(), 1);
    EXPECT_EQ(changes, 1);
    tap(170, 125);  // a button in a row is not the row
    EXPECT_EQ(changes, 1);
    fill(3);
    EXPECT_EQ(list->selected(), -1);
    EXPECT_EQ(changes, 2);
    fill(3);
    EXPECT_EQ(changes, 2);
    list->setSelectable(false);
    tap(50, 75);
    EXPECT_EQ(changes, 2);
}

TEST_F(ListTest, KeepsTheSelectionOnItsEntryWhenOthersComeAndGo) {
    list->select(2);
    insert(0, 7);
    EXPECT_EQ(*list->selectedItem(), 1002);
    EXPECT_EQ(shownAt(0), 7);
    remove(1);
    EXPECT_EQ(*list->selectedItem(), 1002);
    list->replace(0, 8);
    EXPECT_EQ(shownAt(0), 8);
    EXPECT_EQ(changes, 1);
    remove(list->selected());
    EXPECT_EQ(list->selectedItem(), nullptr);
    EXPECT_EQ(changes, 2);
}

TEST_F(ListTest, TakesNewsWithoutLosingChoiceAndPlace) {
    list->select(40);
    list->scrollToRow(45);
    const float place = list->position().y;
    std::vector<int> later = list->items();
    later.erase(later.begin(), later.begin() + 3);
    list->renewItems(later, std::equal_to<>());
    EXPECT_EQ(*list->selectedItem(), 1040);
    EXPECT_EQ(list->position().y, place);
    EXPECT_EQ(changes, 1);
    list->renewItems({1, 2}, std::equal_to<>());
    EXPECT_EQ(list->selected(), -1);
    EXPECT_EQ(changes, 2);
}

TEST_F(ListTest, AFingerMeansTheEntryOnWhichItCameDown) {
    std::vector<int> tapped;
    list->onTap([&](const int& number) { tapped.push_back(number); });
    const auto press = [this](auto meanwhile) {
        clock.pass(1000);
        stage.touch(0, TouchPhase::Began, {50, 25});
        meanwhile();
        list->validate();
        stage.touch(0, TouchPhase::Ended, {50, 25});
    };
    const auto nothing = [] {};
    list->setItems({11});
    press(nothing), press(nothing);  // each tap counts, also on what is chosen already
    press([this] { insert(1, 12); });
    EXPECT_EQ(tapped, (std::vector{11, 11, 11}));
    press([this] { list->setItems({99}); });
    press([this] { insert(0, 98); });
    EXPECT_EQ(tapped.size(), 3u);
    EXPECT_EQ(list->selected(), -1);
}

TEST_F(ListTest, AFingerOnItsWayTouchesNoEntryThatHasMovedThere) {
    std::vector<int> tapped;
    list->onTap([&](const int& number) { tapped.push_back(number); });
    const auto after = [&](auto change) {
        tapped.clear();
        clock.pass(1000);
        change();
        list->validate();
        tap(50, 125);
        return tapped;
    };
    EXPECT_EQ(after([&] { insert(3, 7); }), std::vector{1002});  // below it
    EXPECT_EQ(after([&] { remove(0); }), std::vector<int>());
    EXPECT_EQ(after([&] { list->replace(2, 8); }), std::vector{8});
    list->scrollToRow(99);
    const int seen = list->size() - 4;
    EXPECT_EQ(after([] {}), std::vector{list->items()[static_cast<std::size_t>(seen)]});
    EXPECT_EQ(after([&] { remove(99); }), std::vector<int>()) << "the others have moved down";
}

// Two that look the same to whoever compares them, such as players without a team.
TEST_F(ListTest, TwoEntriesNeverBecomeOne) {
    list->setItems({5, 5, 5, 6});
    list->validate();
    list->renewItems({5, 6}, std::equal_to<>());
    std::vector<int> tapped;
    list->onTap([&](const int& number) { tapped.push_back(number); });
    clock.pass(1000);
    list->validate();
    for (const float y : {25.f, 75.f, 125.f}) tap(50, y);
    EXPECT_EQ(tapped, (std::vector{5, 6}));
}

TEST_F(ListTest, SelectsNothingWhileItIsDragged) {
    drag({50, 250}, {50, 150}, 200, 200);
    pass(1000);
    EXPECT_EQ(list->selected(), -1);
    EXPECT_NEAR(list->position().y, 100, 12);  // less what the finger may tremble

    drag({50, 250}, {50, 50}, 60);
    pass(60);
    tap(50, 75);  // only stops it
    EXPECT_EQ(list->selected(), -1);
    const float stopped = list->position().y;
    pass(500);
    EXPECT_NEAR(list->position().y, stopped, 1);
}

struct ListInSightTest : PictureTest {
    std::shared_ptr<ListOf<int>> list = stage.add<ListOf<int>>();
    std::shared_ptr<Quad> tab = stage.add<Quad>(14.f, 64.f);
    std::vector<int> tapped;

    ListInSightTest() {
        tab->x = 50;
        list->useRow<NumberRow>();
        list->setSize({50, 64});
        list->setItems({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19});
        list->onTap([this](const int& number) { tapped.push_back(number); });
        look(1000);
    }
    void look(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 25) pass(25), draw(), stage.endFrame();
    }
    void touch(TouchPhase phase, float x, float y) { stage.touch(0, phase, {x, y}); }
    void tap(float x, float y) { touch(TouchPhase::Began, x, y), touch(TouchPhase::Ended, x, y); }
};

// Also in a row that was used before, and where he has just tapped another one.
TEST_F(ListInSightTest, WhatThePlayerHasScrolledHeTouchesAtOnce) {
    for (int notch = 0; notch < 4; ++notch) list->wheel(-1), look(100), tap(30, 32);
    EXPECT_EQ(tapped, (std::vector{1, 3, 4, 5}));

    touch(TouchPhase::Began, 30, 60), look(25);
    for (float y = 50; y > 0; y -= 10) touch(TouchPhase::Moved, 30, y), look(25);
    touch(TouchPhase::Ended, 30, 0);
    look(1000);  // it runs on, and has almost come to rest
    const int last = static_cast<int>(list->position().y + 60) / 50;
    tap(30, 60);
    EXPECT_EQ(tapped.back(), last);
}

TEST_F(ListInSightTest, WhatNewsHaveBroughtFeelsNoFingerOnItsWay) {
    const auto renewed = [this](std::vector<int> now) {
        return [=, this] { list->renewItems(now, std::equal_to<>()); };
    };
    const auto filled = [this] { list->setItems({30, 31, 32}); };
    tab->onTap(tab->life(), filled);
    const struct {
        const char* what;
        std::function<void()> happens;
        std::vector<int> tapped;
    } cases[] = {
        {"one leaves below", renewed({0, 1, 3}), {1}},
        {"one leaves above", renewed({1, 2, 3}), {}},
        {"one comes above", renewed({9, 0, 1, 2}), {}},
        {"it is replaced", renewed({0, 9, 2}), {}},
        {"all are others", filled, {}},
        {"he has chosen others", [this] { tap(60, 10); }, {31}},
    };
    for (const auto& [what, happens, expected] : cases) {
        list->setItems({0, 1, 2, 3}), look(1000);
        tapped.clear();
        happens(), look(300), tap(30, 60);
        EXPECT_EQ(tapped, expected) << what;
    }
}

TEST_F(ListTest, ChoosesSeveralWhenItMay) {
    list->setMultiple(true);
    tap(50, 125);
    tap(50, 25);
    EXPECT_EQ(list->selection(), (std::vector{2, 0}));
    tap(50, 125);
    EXPECT_EQ(list->selection(), std::vector{0});
    EXPECT_EQ(changes, 3);
}

TEST_F(ListTest, MayBringNewEntriesInItsOwnEvent) {
    list->onChoose([this](const int& number) {
        fill(2);
        EXPECT_EQ(number, 1001);
    });
    tap(50, 75);
    EXPECT_EQ(list->size(), 2);
}
