#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Alert.h"
#include "kit/controls/Callout.h"
#include "kit/controls/GroupedList.h"
#include "kit/controls/NumericStepper.h"
#include "kit/controls/PageIndicator.h"
#include "kit/controls/PickerList.h"
#include "kit/controls/PlayerInput.h"
#include "kit/controls/PopUps.h"
#include "kit/controls/Slider.h"
#include "kit/controls/TextInput.h"
#include "kit/controls/ToggleSwitch.h"
#include "kit/display/Image.h"

using namespace kit;

struct ValueControls : testing::Test, Finger {
    int changes = 0;

    template <class T, class... Arguments>
    std::shared_ptr<T> add(Arguments&&... arguments) {
        auto control = stage.add<T>(std::forward<Arguments>(arguments)...);
        control->on(Event::CHANGE, [this](const Event&) { ++changes; });
        return control;
    }
    std::shared_ptr<Alert> ask(const char* message, std::vector<ButtonGroup::Item> buttons) {
        auto alert = std::make_shared<Alert>(message, "提示", std::move(buttons));
        PopUps::show(stage, alert);
        return alert;
    }
    static Skin square(float side) {
        return Skin(Skin::Recipe([side] { return std::make_shared<Quad>(side, side); }));
    }
};

TEST_F(ValueControls, SliderFollowsTheFingerAlongItsTrack) {
    const auto slider = add<Slider>(0, 100, 0);
    slider->restyle() = {.thumb = square(20), .below = square(20), .above = square(20)};
    slider->setWidth(220);
    drag({15, 10}, {115, 10}, 100);  // held beside its middle, the thumb does not jump
    EXPECT_NEAR(slider->value(), 50, 0.01);
    EXPECT_EQ(changes, 10);
    tap(202, 10);
    EXPECT_NEAR(slider->value(), 96, 0.01);
    slider->setValue(1000);
    EXPECT_EQ(slider->value(), 100);
    EXPECT_EQ(changes, 12);
}

TEST_F(ValueControls, StepperStaysWithinItsEndsAlsoWhenItIsTyped) {
    const auto stepper = add<NumericStepper>(1, 10, 9);
    stepper->restyle() = {.less = {.normal = square(50)}, .more = {.normal = square(50)}};
    stepper->setSize({200, 50});
    tap(190, 25);
    tap(190, 25);
    EXPECT_EQ(stepper->value(), 10);
    EXPECT_EQ(changes, 1);
    tap(100, 25);
    const auto input = std::dynamic_pointer_cast<TextInput>(stage.focused());
    ASSERT_TRUE(input);
    for (const auto& [typed, taken] : {std::pair{"-3", 1}, {"99999999999999", 10}, {"-99999999999999", 1}, {"", 1}}) {
        input->setText(typed);
        input->take({.kind = WindowEvent::Kind::Key, .key = WindowEvent::Key::Enter});
        EXPECT_EQ(stepper->value(), taken) << typed;
        EXPECT_EQ(input->text(), std::to_string(taken));
    }
}

TEST_F(ValueControls, PickerShowsWhatWasPickedInItsList) {
    const auto picker = add<PickerList>();
    picker->setTexts({"魏", "蜀", "吴"});
    picker->setSize({100, 40});
    tap(10, 10);
    tap(900, 600);  // elsewhere: closes it
    EXPECT_EQ(stage.count(), 1u);
    tap(10, 10);
    tap(30, 40 + 52 + 10);
    EXPECT_EQ(picker->label(), "蜀");
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(stage.count(), 1u);
}

TEST_F(ValueControls, AlertCoversTheStageUntilAButtonIsTapped) {
    int behind = 0;
    const auto button = stage.add<Button>();
    button->setSize({960, 640});
    button->on(Event::TRIGGERED, [&](const Event&) { ++behind; });
    std::string answer;
    const auto alert = ask("要离开吗？", {{"是", [&] { answer = "yes"; }}, {"否"}});
    tap(5, 5);
    EXPECT_EQ(behind, 0);
    const Rect yes = alert->buttons().button(0).boundsIn(stage);
    tap(yes.x + yes.width / 2, yes.y + yes.height / 2);
    EXPECT_EQ(answer, "yes");
    tap(5, 5);
    EXPECT_EQ(behind, 1);
}

TEST_F(ValueControls, AlertShrinksWithAMessageThatIsBrokenIntoLines) {
    const auto alert = ask("粮草只够三日，援军还在路上，城里的百姓已经开始收拾行装", {{"是"}});
    const float before = alert->width();
    alert->message().setWidth(before / 3);
    alert->message().setWrap(true);
    EXPECT_LT(alert->width(), before / 2);
}

TEST_F(ValueControls, PageIndicatorTurnsAPageForATapBesideTheCurrentDot) {
    const auto pages = add<PageIndicator>();
    pages->restyle() = {.normal = square(20), .selected = square(20)};
    pages->setLayout({.kind = Layout::Kind::Row, .gapX = 10});
    pages->setPages(3);
    tap(70, 10);
    tap(70, 10);
    tap(70, 10);
    EXPECT_EQ(pages->page(), 2);
    tap(5, 10);
    EXPECT_EQ(pages->page(), 1);
    pages->setPages(1);
    EXPECT_EQ(pages->page(), 0);
    EXPECT_EQ(changes, 3);
}

TEST_F(ValueControls, GroupedListTellsTheGroupAndTheRow) {
    const auto list = add<GroupedList>();
    list->setSize({300, 400});
    list->setGroups({{"魏", {{"曹操"}, {"张辽"}}}, {"吴", {{"孙权"}, {"周瑜"}}}});
    list->validate();
    const Rect row = list->contents().children()[5]->boundsIn(stage);
    tap(row.x + 10, row.y + 10);
    EXPECT_EQ(list->selected(), (GroupedList::Place{1, 1}));
    EXPECT_EQ(changes, 1);
}

TEST_F(ValueControls, HeadersOfGroupsMayShowAPicture) {
    const auto flag = Texture::fromPixels(1, 80, std::string(1 * 80 * 4, '\xFF'));
    const auto list = add<GroupedList>();
    list->setGroups({{.header = "蜀", .rows = {}, .headerPicture = flag}, {.header = "", .rows = {}}});
    list->validate();
    ASSERT_EQ(list->contents().children().size(), 1u);
    EXPECT_EQ(list->contents().children()[0]->height(), 80);
}
