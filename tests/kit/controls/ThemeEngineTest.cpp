#include <gtest/gtest.h>

#include "Finger.h"
#include "kit/controls/Label.h"
#include "kit/controls/Panel.h"
#include "kit/controls/ThemeEngine.h"

using namespace kit;

namespace {

struct LinkLabel : Label {};
struct Shop : Screen {};

}  // namespace

struct ThemeEngineTest : testing::Test, Finger {
    ThemeEngine engine;
    std::string dressed;

    ThemeEngineTest() {
        for (const char* style : {"", "white", "big"})
            engine.dress<Label>(style, [this, style](Label& label) {
                dressed += std::string("[") + style + "]";
                label.setFormat({.size = 28});
            });
        engine.dressWithSubclasses<Screen>("", [this](Screen&) { dressed += "[screen]"; });
        engine.watch(stage);
    }
    std::string add(std::shared_ptr<Control> control, std::initializer_list<const char*> styles = {}) {
        dressed.clear();
        for (const char* style : styles) control->addStyle(style);
        stage.add(control);
        return dressed;
    }
};

TEST_F(ThemeEngineTest, ChoosesByExactClassAndNames) {
    EXPECT_EQ(add(std::make_shared<Label>()), "[]");
    EXPECT_EQ(add(std::make_shared<Label>(), {"white"}), "[white]");
    EXPECT_EQ(add(std::make_shared<Label>(), {"button-green"}), "[]");  // a name of another class's look
    EXPECT_EQ(add(std::make_shared<Label>(), {"white", "big"}), "[white][big]");
    EXPECT_EQ(add(std::make_shared<LinkLabel>(), {"white"}), "");
    EXPECT_EQ(add(std::make_shared<Shop>()), "[screen]");
}

TEST_F(ThemeEngineTest, LeavesAloneWhatAScreenHasSetUntilTheNamesChange) {
    const auto label = std::make_shared<Label>("石");
    add(label, {"white"});
    label->setFormat({.size = 12});
    label->removeFromParent();
    EXPECT_EQ(add(label), "");
    EXPECT_EQ(label->format().size, 12);

    dressed.clear();
    label->addStyle("big");  // on the stage already
    EXPECT_EQ(dressed, "[white][big]");
}
