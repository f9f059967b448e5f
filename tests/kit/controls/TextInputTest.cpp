#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/base/Utf8.h"
#include "kit/controls/PopUps.h"
#include "kit/controls/TextInput.h"

using namespace kit;
using Kind = WindowEvent::Kind;
using Key = WindowEvent::Key;

struct TextInputTest : testing::Test, Finger {
    std::shared_ptr<TextInput> input = stage.add<TextInput>();
    int changes = 0;

    TextInputTest() {
        input->setSize({300, 40});
        input->on(Event::CHANGE, [this](const Event&) { ++changes; });
        input->focus();
    }
    void write(const char* text) { input->take({.kind = Kind::Text, .text = text}); }
    void press(Key key, bool shift = false) { input->take({.kind = Kind::Key, .key = key, .shift = shift}); }
};

TEST_F(TextInputTest, CountsItsLengthAfterTheInputMethodHasCommitted) {
    input->setLongest(4);
    write("赵");
    input->take({.kind = Kind::Composing, .text = "zhaoyun"});
    EXPECT_EQ(input->text(), "赵");
    write("云子龙将军");
    EXPECT_EQ(input->text(), "赵云子龙");
    write("x");
    EXPECT_EQ(changes, 2);
    press(Key::Backspace);
    write("😀");  // two units, but one is left
    EXPECT_EQ(input->text(), "赵云子");
}

TEST_F(TextInputTest, WhatIsStillBeingComposedCountsWhenTheFieldIsLeft) {
    input->setLongest(3);
    write("赵");
    input->take({.kind = Kind::Composing, .text = "云子龙"});
    stage.focus(nullptr);
    EXPECT_EQ(input->text(), "赵云子");
}

TEST_F(TextInputTest, ScrollsBackWhenItsTextGetsShorter) {
    for (int i = 0; i < 20; ++i) write("七进七出");
    for (int i = 0; i < 77; ++i) {
        press(Key::Backspace);
        input->validate();
    }
    tap(1, 20);  // on what is seen there
    write("在长坂坡");
    EXPECT_EQ(input->text(), "在长坂坡七进七");
}

TEST_F(TextInputTest, AQuestionTakesTheKeys) {
    PopUps::show(stage, std::make_shared<Control>());
    EXPECT_FALSE(input->isFocused());
}

TEST_F(TextInputTest, TakesOnlyWhatIsAllowed) {
    input->setAllowed([](std::string_view text) {
        std::string digits(text);
        std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
        return digits;
    });
    write("a1b2\n");
    EXPECT_EQ(input->text(), "12");
    write("３四");  // from a Chinese keyboard
    EXPECT_EQ(input->text(), "123");
    input->setText("code may write anything");
    EXPECT_EQ(changes, 3);
}

TEST_F(TextInputTest, ATextFromElsewhereLeavesBehindWhatNobodySees) {
    const char* const copied = "\uFEFF\u202E三更\t造饭\r\n四更\u200B出发\x1B";
    write(copied);
    EXPECT_EQ(input->text(), "三更造饭四更出发");
    press(Key::SelectAll);
    input->setSeveralLines(true);
    write(copied);
    EXPECT_EQ(input->text(), "三更造饭\n四更出发");
}

TEST_F(TextInputTest, NeverCutsACharacterInHalf) {
    write("a😀b");
    press(Key::Left);
    press(Key::Backspace);
    EXPECT_EQ(input->text(), "ab");
    press(Key::Home);
    press(Key::Right, true);
    write("😀");
    press(Key::Left);
    press(Key::Delete);
    EXPECT_EQ(input->text(), "b");
}

TEST_F(TextInputTest, HomeAndEndStayInTheLine) {
    input->setSeveralLines(true);
    input->setSize({200, 200});
    const std::string first = "七进七出在长坂坡七进七出在长坂坡", second = "赵云";  // the first is broken into three
    write((first + "\n" + second).c_str());
    const auto caret = [this] { return input->caretOnStage(); };
    const float last = caret().y;
    press(Key::Home);
    EXPECT_EQ(caret().y, last);
    EXPECT_EQ(caret().x, 0);
    press(Key::Top);
    EXPECT_EQ(caret().y, 0);
    press(Key::End);
    EXPECT_EQ(caret().y, 0) << "where the line is broken, not before the next one";
    EXPECT_GT(caret().x, 150);
    press(Key::End), press(Key::Home);
    EXPECT_EQ(caret().x, 0);
    EXPECT_EQ(caret().y, 0);
    press(Key::End), press(Key::Down), press(Key::Backspace);
    press(Key::Bottom), write("x"), press(Key::Home), press(Key::End, true), write("y");
    EXPECT_TRUE(input->text().ends_with("\ny"));
    EXPECT_EQ(utf16Length(input->text()), utf16Length(first) + 1);
}

TEST_F(TextInputTest, TabLeadsToTheNextFieldThatCanBeReached) {
    const auto form = stage.add<Sprite>();
    const auto field = [&](float y) {
        const auto one = form->add<TextInput>();
        one->setSize({300, 40});
        one->y = y;
        return one;
    };
    const auto second = field(50), hidden = field(100), locked = field(150), last = field(200);
    hidden->visible = false;
    locked->setEnabled(false);
    for (const auto& next : {second, last, input}) {
        dynamic_cast<TextInput&>(*stage.focused()).take({.kind = Kind::Key, .key = Key::Tab});
        EXPECT_EQ(stage.focused(), next);
    }
    press(Key::Tab, true);
    EXPECT_EQ(stage.focused(), last);
    EXPECT_EQ(input->text() + last->text(), "");
}

TEST_F(TextInputTest, LosesTheKeyboardToATapElsewhere) {
    int left = 0;
    input->on(Event::FOCUS_OUT, [&](const Event&) { ++left; });
    EXPECT_TRUE(input->isFocused());
    stage.add<Control>()->setSize({10, 10});
    auto other = stage.add<TextInput>();
    other->y = 100;
    other->setSize({300, 40});
    tap(20, 110);
    EXPECT_EQ(left, 1);
    EXPECT_TRUE(other->isFocused());
    other->removeFromParent();
    EXPECT_EQ(stage.focused(), nullptr);
}
