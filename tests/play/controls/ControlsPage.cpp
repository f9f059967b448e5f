#include "ControlsPage.h"

#include "game/assets/HaveHtmlImageLabel.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "kit/controls/Alert.h"
#include "kit/controls/GroupedList.h"
#include "kit/controls/NumericStepper.h"
#include "kit/controls/PageIndicator.h"
#include "kit/controls/Slider.h"
#include "kit/controls/TabBar.h"
#include "kit/controls/TextRow.h"
#include "kit/controls/ToggleSwitch.h"

using namespace game;

namespace {

constexpr float COLUMN = 290;

void caption(kit::Sprite& page, std::string_view text, float x, float y) {
    UIFactory::label(&page, {.text = std::string(text), .x = x, .y = y, .textFormat = textFormat(14, 0xA08A66)});
}

// Shows a button as it is in a state that only a finger could bring about.
void freeze(kit::Button& button, kit::ButtonState state, bool selected) {
    kit::Button::Look& look = button.restyle();
    if (const kit::Skin* skin = look.skins.at(state, selected)) look.skins.normal = kit::Skin(*skin);
    if (const kit::TextFormat* format = look.formats.at(state, selected))
        look.formats.normal = kit::TextFormat(*format);
}

constexpr std::string_view BUTTON_STYLES[] = {
    BUTTON_NAME_GREEN,  BUTTON_NAME_RED,      BUTTON_NAME_ORANGE,  BUTTON_NAME_BLUE,
    BUTTON_NAME_BIGRED, BUTTON_NAME_LGREEN,   BUTTON_NAME_LBACK,   BUTTON_NAME_BTN1,
    BUTTON_NAME_CREATE, BUTTON_NAME_TOWNSHOP, kit::TabBar::TAB,    GEN_TAB,
    BUTTON_NAME_RETURN, BUTTON_NAME_CLOSE,    BUTTON_NAME_MESSAGE, BUTTON_NAME_TRIANGLE};

void buttons(kit::Sprite& page) {
    using enum kit::ButtonState;
    struct {
        const char* name;
        kit::ButtonState state;
        bool selected;
    } const states[] = {{"normal", Normal, false},
                        {"hover", Hover, false},
                        {"pressed", Pressed, false},
                        {"disabled", Disabled, false},
                        {"selected", Normal, true}};
    float x = 150, y = 30;
    for (const auto& [name, state, selected] : states) caption(page, name, std::exchange(x, x + COLUMN), 6);
    for (const std::string_view style : BUTTON_STYLES) {
        caption(page, style, 8, y + 20);
        x = 150;
        const bool wordless = style == BUTTON_NAME_RETURN || style == BUTTON_NAME_CLOSE ||
                              style == BUTTON_NAME_MESSAGE || style == BUTTON_NAME_TRIANGLE;
        float height = 0;
        for (const auto& [name, state, selected] : states) {
            const auto button =
                UIFactory::button(&page, {.label = wordless ? "" : "升级", .x = x, .y = y, .theme = style});
            freeze(*button, state, selected);
            height = std::max(height, button->height());
            x += COLUMN;
        }
        y += height + 8;
    }
}

void wideButtons(kit::Sprite& page) {
    float y = 20;
    for (const std::string_view style : {BUTTON_NAME_TOWER, BUTTON_NAME_BIGBLUE, BUTTON_NAME_BIGORANGE}) {
        for (const bool pressed : {false, true}) {
            const auto button =
                UIFactory::button(&page, {.label = "出征", .x = pressed ? 470.f : 20.f, .y = y, .theme = style});
            if (pressed) freeze(*button, kit::ButtonState::Pressed, false);
        }
        y += 135;
    }
    UIFactory::button(&page, {.label = "拉长的按钮", .x = 20, .y = y, .width = 420, .theme = BUTTON_NAME_GREEN});
    UIFactory::button(&page, {.label = "高按钮", .x = 470, .y = y, .height = 110, .theme = BUTTON_NAME_RED});
    const auto tabs = std::make_shared<kit::TabBar>();
    tabs->restyle() = {.gap = -12, .tabStyle = std::string(GEN_TAB), .tabSize = {.width = 130.f}};
    tabs->setTabs({"信息", "装备", "其他"});
    tabs->select(1);
    tabs->x = 20;
    tabs->y = y + 80;
    page.add(tabs);
}

constexpr std::string_view LABEL_STYLES[] = {"",
                                             LABEL_NAME_WHITE,
                                             LABEL_NAME_YELLOW,
                                             LABEL_NAME_SMALLYELLOW,
                                             LABEL_NAME_GLOD,
                                             LABEL_NAME_BIG,
                                             LABEL_NAME_SUPER_BIG,
                                             LABEL_NAME_SUPER_BIG_CENTER,
                                             LABEL_NAME_BUTTON_BIG,
                                             LABEL_NAME_NEWER,
                                             LABEL_CENTER_BIG,
                                             LABLE_BULE_CENTER,
                                             LABEL_YELLOW_CENTER,
                                             LABEL_RIGHT_YELLOW,
                                             LABEL_NAME_RED,
                                             LABEL_NAME_WORDWRAP,
                                             LABEL_CHAT_ICON,
                                             LABEL_NAME_SETTING_TITLE,
                                             LABEL_HERO_NAME,
                                             LABEL_HERO_LV,
                                             EQUIP_ICON_NAME,
                                             EQUIPMENTINFO_NAME,
                                             EQUIPMENTINFO_POP,
                                             EQUIPMENTINFO_NEED_LV,
                                             EQUIPMENTINFO_HOLD};

void texts(kit::Sprite& page) {
    for (int i = 0; i < static_cast<int>(std::size(LABEL_STYLES)); ++i) {
        const float x = 10 + 235.f * static_cast<float>(i % 4), y = 8 + 72.f * static_cast<float>(i / 4);
        const std::string_view style = LABEL_STYLES[i];
        UIFactory::quad(&page, {.x = x, .y = y, .width = 225, .height = 66, .color = 0x35231A});
        caption(page, style.empty() ? "(none)" : style, x + 4, y + 46);
        UIFactory::label(&page, {.text = "赵云 Lv12", .x = x, .y = y, .width = 225, .theme = style});
    }
    float x = 10;
    for (const char* font : {"num1", "num3", "num4", "num5", "num6", "num7", "num9"}) {
        kit::TextFormat format = textFormat(28, kit::WHITE);
        format.font = font;
        caption(page, font, x, 515);
        UIFactory::label(&page, {.text = "01234", .x = x, .y = 532, .textFormat = format});
        UIFactory::label(&page, {.text = "56789", .x = x, .y = 566, .textFormat = format});
        x += 135;
    }
    const auto speech = std::make_shared<HaveHtmlImageLabel>();
    speech->setFormat(textFormat(24, WHITE_TEXT_COLOR));
    speech->setHtml(
        "主公，<font color='#FFFF33'>貂蝉</font>在<a href='event:winebar'><u>酒馆</u></a>等您，"
        "<font size='32' color='#FF9900'>机不可失</font>。");
    speech->x = 10;
    speech->y = 604;
    page.add(speech);
}

void inputs(kit::Sprite& page) {
    caption(page, "inputs", 20, 6);
    UIFactory::textinput(&page, {.text = "123456", .x = 20, .y = 24, .width = 240, .theme = TEXTINPUT_NAME_GRAY});
    UIFactory::textinput(&page, {.prompt = "请输入", .x = 280, .y = 24, .width = 240, .theme = TEXTINPUT_NAME_GRAY});
    UIFactory::textinput(&page, {.prompt = "请输入昵称", .x = 540, .y = 36, .width = 240});
}

void choices(kit::Sprite& page) {
    caption(page, "check, switch, stepper", 20, 96);
    for (const bool ticked : {false, true}) {
        const auto check = page.add<kit::Check>(ticked ? "音乐" : "音效");
        check->setSelectedSilently(ticked);
        check->x = ticked ? 160 : 20;
        check->y = 116;
        const auto lever = page.add<kit::ToggleSwitch>("开", "关");
        lever->setOn(ticked);
        lever->x = ticked ? 480 : 300;
        lever->y = 112;
    }
    const auto stepper = page.add<kit::NumericStepper>(0, 99, 12);
    stepper->x = 690;
    stepper->y = 108;
}

void sliders(kit::Sprite& page) {
    caption(page, "sliders", 20, 180);
    for (const int value : {0, 35, 100}) {
        const auto slider = page.add<kit::Slider>(0, 100, value);
        slider->addStyle(SLIDER_NAME_GAMESET);
        slider->setWidth(290);
        slider->x = value == 0 ? 20.f : value == 35 ? 330.f : 640.f;
        slider->y = 200;
    }
}

void lists(kit::Sprite& page) {
    caption(page, "list, grouped list, text that scrolls", 20, 262);
    const auto list =
        UIFactory::list<kit::TextEntry, kit::TextRow>(&page, {.x = 20, .y = 282, .width = 280, .height = 240});
    std::vector<kit::TextEntry> entries;
    for (const char* name : {"赵云", "关羽", "张飞", "马超", "黄忠", "诸葛亮", "庞统"})
        entries.push_back({.text = name, .accessory = "蜀", .opensMore = true});
    list->setItems(entries);
    list->select(1);
    list->restyle().bars = kit::Scroller::Bars::Fixed;

    const auto groups = page.add<kit::GroupedList>();
    groups->x = 320;
    groups->y = 282;
    groups->setSize({280, 240});
    groups->setGroups({{"魏国", {{"曹操"}, {"张辽"}}, "两位武将"}, {"吴国", {{"孙权"}, {"周瑜"}}}});

    const auto story = page.add<kit::ScrollText>(
        "滚滚长江东逝水，浪花淘尽英雄。是非成败转头空，青山依旧在，几度夕阳红。白发渔樵江渚上，惯看秋月春风。"
        "一壶浊酒喜相逢，古今多少事，都付笑谈中。");
    story->x = 620;
    story->y = 282;
    story->setSize({320, 240});
}

void others(kit::Sprite& page) {
    inputs(page);
    choices(page);
    sliders(page);
    lists(page);

    const auto dots = page.add<kit::PageIndicator>();
    dots->setPages(5);
    dots->setPage(1);
    dots->x = 400;
    dots->y = 545;

    const auto header = page.add<kit::Header>("标题");
    header->setWidth(340);
    header->y = 550;
    header->x = 20;
    UIFactory::button(&header->right(), {.theme = BUTTON_NAME_CLOSE});
}

}  // namespace

const ControlsPage CONTROLS_PAGES[5] = {
    {"buttons", 1600, 1190, buttons},
    {"wide-buttons", 960, 640, wideButtons},
    {"texts", 960, 640, texts},
    {"others", 960, 640, others},
    {"shared-widgets", 960, 640, sharedWidgets, seeNewLevel},
};
