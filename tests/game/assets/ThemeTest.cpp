/*
 * Tests how the theme, the shared atlas and UIFactory dress controls. The fixture writes two small
 * atlases, loads them through the CCAssets singleton and then puts a QARNTheme on the stage, so
 * that controls made by a test find their pictures. Looks are checked by going back from a
 * control's texture to its frame name. One test does without the fixture and compares theme.json
 * with the description of the drawn atlas.
 */
#include <gtest/gtest.h>

#include "Package.h"
#include "game/assets/CCAssets.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "kit/base/Json.h"
#include "kit/base/Resource.h"
#include "kit/base/Scheduler.h"
#include "kit/controls/Slider.h"
#include "kit/controls/TabBar.h"
#include "kit/display/Stage.h"
#include "kit/platform/Files.h"

using namespace game;
using kit::ButtonState;

// A game whose theme and shared atlas hold small white pictures of the right names.
struct ThemeTest : testing::Test {
    kit::ManualClock clock;
    // It takes the clock, so the clock has to be declared first.
    kit::Scheduler scheduler{clock};
    Package package;
    kit::Stage stage{960, 640};
    std::unique_ptr<QARNTheme> theme;

    ThemeTest() {
        package.writeAtlas("/assets/images/theme/theme.ccax",
                           {"green_nor", "green_down", "green_hover", "green_select", "gray", "bule_nor", "bule_down",
                            "bule_hover", "long_back_nor", "general_tab_disabled", "general_tab_select", "message",
                            "message_down", "check_gameset_nor", "check_gameset_down"});
        package.writeAtlas("/assets/images/ui/ui.ccax", {"gold", "money", "blackBG", "star_1", "star_10", "star_2"});
        CCAssets& assets = CCAssets::instance();
        bool there = false;
        // The callback comes while the scheduler advances, so the loop drives it until both
        // atlases are there. Only then is the theme made.
        assets.loadAssets({CCpath(AssetsConstant::THEME), CCpath(AssetsConstant::UI)}, [&] { there = true; });
        while (!there) scheduler.advance();
        theme = std::make_unique<QARNTheme>(stage);
    }
    ~ThemeTest() override {
        // The asset store is a singleton and outlives the fixture, so it is emptied here before
        // the next test loads its own package.
        CCAssets& assets = CCAssets::instance();
        for (int i = 0; i < 50; ++i) assets.disposeAssets({CCpath(AssetsConstant::THEME), CCpath(AssetsConstant::UI)});
        assets.clean(true);
    }

    // Goes through the atlas's names until one has the very texture that the image shows. The
    // answer is empty for a null object, for something that is no image, and for a texture from
    // elsewhere.
    std::string frameOf(const kit::DisplayObject* object) const {
        const auto* image = dynamic_cast<const kit::Image*>(object);
        const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::THEME));
        for (const std::string& name : atlas->names())
            if (image && image->texture() == atlas->texture(name)) return name;
        return "";
    }
};

TEST(Theme, NamesOnlyPicturesThatAreDrawn) {
    const std::optional<std::string> drawn = kit::readFile("art/atlases/theme/theme.toml");
    ASSERT_TRUE(drawn);
    const auto expectDrawn = [&](const kit::Value& frame) {
        EXPECT_NE(drawn->find("\"" + frame.text() + "\""), std::string::npos) << frame.text();
    };
    const kit::Value theme = kit::json::read(kit::resource("theme.json")).value();
    for (const auto& [style, look] : theme["buttons"].fields())
        for (const auto& [state, frame] : look["frames"].fields()) expectDrawn(frame);
    for (const auto& [state, frame] : theme["check"]["icons"].fields()) expectDrawn(frame);
    // An input style may do without a background, so a missing one is no error.
    for (const auto& [style, look] : theme["inputs"].fields())
        if (look.has("background")) expectDrawn(look["background"]);
}

TEST_F(ThemeTest, DressesButtonsForTheirStates) {
    // Disabled wins over selected: a disabled green button is gray, and a selected but disabled
    // GEN_TAB looks like an unselected one. A style without a picture of its own for selected,
    // such as green, keeps the normal one, while blue shows bule_down.
    struct {
        std::string_view style;
        bool selected, enabled;
        const char* frame;
        kit::Colour letters;
    } const cases[] = {
        {BUTTON_NAME_GREEN, false, true, "green_nor", 0xDDDDDD},
        {BUTTON_NAME_GREEN, false, false, "gray", 0xDDDDDD},
        {BUTTON_NAME_GREEN, true, true, "green_nor", 0xDDDDDD},
        {BUTTON_NAME_BLUE, true, true, "bule_down", 0xDDDDDD},
        {BUTTON_NAME_LBACK, false, false, "long_back_nor", 0xDDDDDD},
        {kit::TabBar::TAB, true, true, "green_select", 0x002400},
        {GEN_TAB, false, true, "general_tab_disabled", 0x6D6D6D},
        {GEN_TAB, true, true, "general_tab_select", 0xFFFFFF},
        {GEN_TAB, true, false, "general_tab_disabled", 0x6D6D6D},
        {GEN_EQUIP_TAB, false, true, "", 0xDDDDDD},  // it has no look: the screen gives the pictures
    };
    for (const auto& [style, selected, enabled, frame, letters] : cases) {
        const auto button = UIFactory::button(&stage, {.label = "升级", .theme = style});
        button->setSelectedSilently(selected);
        button->setEnabled(enabled);
        button->validate();
        EXPECT_EQ(frameOf(button->background()), frame) << style;
        const kit::TextFormat* format = button->look().formats.at(button->state(), selected);
        // A missing format counts as colour 0, which no case expects, so it fails the test.
        EXPECT_EQ(format ? format->colour : 0, letters) << style;
    }
}

// The letter is dropped and does not count: of 12a345678 the digits 12345678 remain, and the first
// six are kept.
TEST_F(ThemeTest, TakesOnlySixDigitsInTheGreyField) {
    const auto input = UIFactory::textinput(&stage, {.theme = TEXTINPUT_NAME_GRAY});
    input->take({.kind = kit::WindowEvent::Kind::Text, .text = "12a345678"});
    EXPECT_EQ(input->text(), "123456");
}

TEST_F(ThemeTest, WhatAScreenSetsStaysAlsoWhenItIsMadeOffTheStage) {
    const auto row = std::make_shared<kit::Sprite>();
    const auto label = UIFactory::label(row.get(), {.text = "赵云", .textFormat = textFormat(12, 0x123456)});
    const auto input = UIFactory::textinput(
        row.get(), {.theme = TEXTINPUT_NAME_GRAY, .own = [](kit::TextInput& made) { made.setLongest(8); }});
    // An empty set lifts the theme's limit to digits. The letter now passes, and the longest
    // length of 8 set above cuts 12a345678 to 12a34567.
    input->setAllowed({});
    stage.add(row);
    EXPECT_EQ(label->format().colour, 0x123456u);
    // Nobody set the prompt's colour, so this one shows that the theme reached the input as well.
    EXPECT_EQ(input->restyle().promptFormat.colour, 0x586659u);
    input->take({.kind = kit::WindowEvent::Kind::Text, .text = "12a345678"});
    EXPECT_EQ(input->text(), "12a34567");
}

TEST_F(ThemeTest, FactoryLetsTheCallerDecideAboutSizesAndFormats) {
    const auto label = UIFactory::label(&stage, {.text = "赵云",
                                                 .x = 10,
                                                 .width = 100,
                                                 .theme = LABEL_NAME_YELLOW,
                                                 .textFormat = textFormat(12, 0x123456),
                                                 .own = [](kit::Label& made) { made.setWidth(120); }});
    // For a label, own has the last word on the width: 120 replaces the 100 given. The text format
    // given beats the one of the yellow theme.
    EXPECT_EQ(label->width(), 120);
    EXPECT_EQ(label->format().colour, 0x123456u);
    const auto wide = [](kit::LayoutGroup& made) { made.setWidth(120); };
    // For a container the width given wins over own, so 100 stays. With none given it ends at 0
    // although own set 120, and a width of exactly 0 leaves the 120 standing.
    EXPECT_EQ(UIFactory::container(&stage, {.width = 100, .own = wide})->width(), 100);
    EXPECT_EQ(UIFactory::container(&stage, {.own = wide})->width(), 0);
    EXPECT_EQ(UIFactory::container(&stage, {.width = 0, .own = wide})->width(), 120);

    const auto panel = UIFactory::scrollContainer(&stage, {.width = 100, .height = 100});
    const auto inside = UIFactory::quad(panel.get(), {.width = 300, .height = 100});
    panel->scrollTo({50, 0});
    // The content moves against the scrolling, so 50 to the right puts its left edge at -50.
    EXPECT_EQ(inside->boundsIn(stage).x, -50);
}

TEST_F(ThemeTest, SharedPicturesKeepTheirOddSizes) {
    const auto ingot = UIAssets::getMoneyImage();  // 64 × 48, untrimmed
    // The full frame of 64 × 48 counts, not the trimmed 40 × 40: 64 × 1.3 is 83.2 and 48 × 1.625
    // is 78. Half the width is 41.6, and the pivot is cut to 41.
    EXPECT_FLOAT_EQ(ingot->width(), 83.2f);
    EXPECT_FLOAT_EQ(ingot->height(), 78);
    EXPECT_EQ(ingot->pivotX, 41);
    const auto panel = UIAssets::getBlackBgImage(310, 190, &stage);
    // 167.2 is 0.88 of the 190 asked for. Its half, 83.6, becomes a pivot of 83.
    EXPECT_FLOAT_EQ(panel->height(), 167.2f);
    EXPECT_EQ((kit::Point{panel->pivotX, panel->pivotY}), (kit::Point{155, 83}));
    EXPECT_EQ((kit::Point{panel->x, panel->y}), (kit::Point{155, 120}));
    // Names sort as text, so star_10 stands between star_1 and star_2.
    EXPECT_EQ(UIAssets::getTextures("star_").at(1), UIAssets::getTexture("star_10"));
}
