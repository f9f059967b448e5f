#include <gtest/gtest.h>

#include "kit/controls/Finger.h"
#include "launcher/ShellAlert.h"

namespace launcher {
namespace {

struct ShellAlertTest : testing::Test, Finger {
    std::string answers;

    void ask(const std::string& question) {
        ShellAlert::show(
            stage, question, {}, [this, question] { answers += question + "! "; }, [] {});
    }
    std::vector<kit::Button*> buttons() {
        std::vector<kit::Button*> all;
        for (const auto& alert : stage.children())
            for (const auto& child : static_cast<kit::Sprite&>(*alert).children())
                if (auto* button = dynamic_cast<kit::Button*>(child.get())) all.push_back(button);
        return all;
    }
};

}  // namespace

TEST_F(ShellAlertTest, AsksOneQuestionAtATimeUnderTheLabelsSetForIt) {
    ShellAlert::okLabel = "更新";
    ask("update");
    ask("leave");
    ASSERT_EQ(buttons().size(), 2u);
    EXPECT_EQ(buttons().front()->label(), "更新");
    buttons().front()->trigger();
    EXPECT_EQ(answers, "leave! ");
    EXPECT_TRUE(buttons().empty());
    ShellAlert::show(stage, "hint");
    ASSERT_EQ(buttons().size(), 1u);
    EXPECT_EQ(buttons().front()->label(), "确定");
}

TEST_F(ShellAlertTest, EscapeAsksWhetherToLeaveAndDisturbsNoOtherQuestion) {
    const auto press = [this](kit::WindowEvent key) { ShellAlert::onKey(key, stage, [this] { answers += "left! "; }); };
    const kit::WindowEvent escape{.kind = kit::WindowEvent::Kind::Back};
    const kit::WindowEvent enter{.kind = kit::WindowEvent::Kind::Key, .key = kit::WindowEvent::Key::Enter};
    ShellAlert::okLabel = "更新";
    ask("update");
    press(escape), press(enter);
    ASSERT_EQ(buttons().size(), 2u);
    EXPECT_EQ(buttons().front()->label(), "更新");
    buttons().front()->trigger();
    EXPECT_EQ(answers, "update! ");

    press(escape);
    ASSERT_EQ(buttons().size(), 2u);
    EXPECT_EQ(buttons().front()->label(), "确定");
    press(escape);
    EXPECT_TRUE(buttons().empty());
    press(enter);
    press(escape), press(enter);
    EXPECT_EQ(answers, "update! left! ");
}

}  // namespace launcher
