#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Button.h"
#include "kit/controls/TabBar.h"
#include "kit/display/Image.h"

using namespace kit;

TEST(PerState, FallsBackToTheSelectedAndThenToTheNormalValue) {
    const PerState<int> tab = {.normal = 1, .pressed = 2, .disabled = 4, .selected = 5, .selectedHover = 6};
    struct {
        ButtonState state;
        bool selected;
        int expected;
    } const cases[] = {
        {ButtonState::Normal, false, 1},   {ButtonState::Pressed, false, 2}, {ButtonState::Hover, false, 1},
        {ButtonState::Disabled, false, 4}, {ButtonState::Normal, true, 5},   {ButtonState::Hover, true, 6},
        {ButtonState::Disabled, true, 5},  // not the disabled one: selected comes first
    };
    for (const auto& [state, selected, expected] : cases) EXPECT_EQ(*tab.at(state, selected), expected);
    EXPECT_EQ(PerState<int>{}.at(ButtonState::Normal, true), nullptr);
}

struct ButtonTest : testing::Test, Finger {
    std::shared_ptr<Button> button = stage.add<Button>("购买");
    int triggered = 0;

    ButtonTest() {
        button->x = button->y = 100;
        button->setSize({158, 60});
        button->on(Event::TRIGGERED, [this](const Event&) { ++triggered; });
    }
};

TEST_F(ButtonTest, IsTriggeredByATapThatEndsOnIt) {
    tap(150, 130);
    EXPECT_EQ(triggered, 1);
    drag({150, 130}, {600, 600}, 200);
    EXPECT_EQ(triggered, 1);
    button->trigger();
    EXPECT_EQ(triggered, 2);
}

TEST_F(ButtonTest, StaysSilentButInTheWayWhileDisabled) {
    auto behind = std::make_shared<Button>();
    behind->setSize({960, 640});
    behind->on(Event::TRIGGERED, [this](const Event&) { ++triggered; });
    stage.insert(behind, 0);
    button->setEnabled(false);
    tap(150, 130);
    button->trigger();
    EXPECT_EQ(triggered, 0);
}

TEST_F(ButtonTest, MayEndInItsOwnHandler) {
    button->on(Event::TRIGGERED, [this](const Event&) { std::exchange(button, nullptr)->removeFromParent(); });
    button->setToggle(true);
    tap(150, 130);
    pass(20);
    EXPECT_EQ(triggered, 1);
    EXPECT_EQ(stage.count(), 0u);
}

TEST_F(ButtonTest, TakesNoTapForAMomentWhenItsMeaningChanges) {
    const auto click = [this] {
        stage.touch(0, TouchPhase::Began, {150, 130});
        clock.pass(50);
        stage.touch(0, TouchPhase::Ended, {150, 130});
        clock.pass(150);
    };
    button->setMeaning("upgrade");
    button->on(Event::TRIGGERED, [this](const Event&) { button->setMeaning("hurry"); });
    click(), click();
    EXPECT_EQ(triggered, 1);
    clock.pass(200);
    click(), click();  // it goes on to mean the same
    EXPECT_EQ(triggered, 3);

    stage.touch(0, TouchPhase::Began, {150, 130});
    button->setMeaning("finish");
    clock.pass(1000);
    stage.touch(0, TouchPhase::Ended, {150, 130});
    EXPECT_EQ(triggered, 3);
}

TEST_F(ButtonTest, TakesTouchesAroundASmallPicture) {
    button->setSize({20, 20});
    tap(95, 110);
    EXPECT_EQ(triggered, 0);
    button->setMinTouch(88, 88);
    tap(95, 110);
    EXPECT_EQ(triggered, 1);
}

TEST_F(ButtonTest, ShowsTheSkinOfItsState) {
    const auto picture = [](float width) { return Skin(std::make_shared<Quad>(width, 60.f)); };
    const Skin normal = picture(1), pressed = picture(2), gray = picture(3);
    button->restyle().skins = {.normal = normal, .pressed = pressed, .disabled = gray};
    const auto shows = [&](const Skin& skin) {
        button->validate();
        return button->background() == skin.make().get();
    };
    EXPECT_TRUE(shows(normal));
    stage.touch(0, TouchPhase::Began, {150, 130});
    EXPECT_TRUE(shows(pressed));
    stage.touch(0, TouchPhase::Moved, {600, 130});
    EXPECT_TRUE(shows(normal));
    stage.touch(0, TouchPhase::Ended, {600, 130});
    button->setEnabled(false);
    EXPECT_TRUE(shows(gray));
}

TEST(TabBar, TellsOfAnotherTabOnlyWhenAsked) {
    Finger finger;
    auto tabs = finger.stage.add<TabBar>();
    tabs->restyle().tabSize = {100, 50};
    tabs->restyle().gap = -20;
    tabs->setTabs({"信息", "装备", "其他"});
    int changes = 0;
    tabs->on(Event::CHANGE, [&](const Event&) { ++changes; });
    EXPECT_EQ(tabs->selected(), 0);

    finger.tap(130, 20);
    finger.tap(130, 20);
    EXPECT_EQ(tabs->selected(), 1);
    EXPECT_EQ(changes, 1);
    finger.tap(90, 20);  // where both are, the selected one lies on top
    EXPECT_EQ(changes, 1);

    tabs->selectSilently(2);
    EXPECT_EQ(changes, 1);
    tabs->select(-1);
    EXPECT_EQ(changes, 2);
    EXPECT_FALSE(tabs->tab(2).selected());
}
