#include "game/assets/QARNTheme.h"

#include "game/assets/CCAssets.h"
#include "game/assets/NumberFonts.h"
#include "game/assets/ThemeTables.h"
#include "game/core/Global.h"
#include "game/core/StringUtil.h"
#include "kit/controls/Alert.h"
#include "kit/controls/ButtonGroup.h"
#include "kit/controls/Callout.h"
#include "kit/controls/GroupedList.h"
#include "kit/controls/Label.h"
#include "kit/controls/NumericStepper.h"
#include "kit/controls/PageIndicator.h"
#include "kit/controls/Panel.h"
#include "kit/controls/PickerList.h"
#include "kit/controls/PopUps.h"
#include "kit/controls/ScrollText.h"
#include "kit/controls/Slider.h"
#include "kit/controls/TabBar.h"
#include "kit/controls/TextInput.h"
#include "kit/controls/ToggleSwitch.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

using kit::Paddings;
using kit::Skin;

constexpr kit::Colour MODAL_OVERLAY_COLOR = 0x1A1816, LIST_BACKGROUND_COLOR = 0x383430, GROUP_LINE_COLOR = 0x2E2A26,
                      CHOSEN_ROW_COLOR = 0xC9782B;

kit::TextFormat written(const Ink& ink) {
    kit::TextFormat format = textFormat(ink.size, ink.colour, ink.align);
    format.bold = ink.bold;
    format.leading = ink.leading;
    return format;
}

// The same states, each value made into another.
template <class From, class Make>
auto eachState(const kit::PerState<From>& from, Make make) {
    using To = std::invoke_result_t<Make, const From&>;
    const auto one = [&](const std::optional<From>& value) {
        return value ? std::optional<To>(make(*value)) : std::nullopt;
    };
    return kit::PerState<To>{.normal = one(from.normal),
                             .pressed = one(from.pressed),
                             .hover = one(from.hover),
                             .disabled = one(from.disabled),
                             .selected = one(from.selected),
                             .selectedNormal = one(from.selectedNormal),
                             .selectedPressed = one(from.selectedPressed),
                             .selectedHover = one(from.selectedHover),
                             .selectedDisabled = one(from.selectedDisabled)};
}

}  // namespace

kit::TextFormat textFormat(float size, kit::Colour colour, kit::Align align) {
    return {.font = std::string(Global::FONT_NAME), .size = size, .colour = colour, .align = align};
}

QARNTheme::QARNTheme(kit::Stage& stage) : atlas_(CCAssets::instance().getAtlas(CCpath(AssetsConstant::THEME))) {
    registerNumberFonts();
    stage.colour = kit::BLACK;
    kit::PopUps::backdrop = Skin::colour(MODAL_OVERLAY_COLOR, 0.75f);
    kit::Callout::stageMargin = Paddings::all(16);
    kit::TextRow::selectedBackground = Skin::colour(CHOSEN_ROW_COLOR, 0.5f);
    kit::TextRow::opensMoreIcon = picture("list-accessory-drill-down-icon");
    dressLabels();
    dressButtons();
    dressInputs();
    dressScrollers();
    dressLists();
    dressPanels();
    engine_.watch(stage);
}

Skin QARNTheme::picture(std::string_view frame) const {
    return atlas_ ? Skin(atlas_->texture(frame)) : Skin();
}

Skin QARNTheme::sliced(std::string_view frame, const kit::Rect& grid) const {
    return atlas_ ? Skin(atlas_->texture(frame), grid) : Skin();
}

void QARNTheme::dressLabels() {
    for (const LabelRow& row : LABELS)
        engine_.dress<kit::Label>(row.style, [format = written(row.ink), &row](kit::Label& label) {
            label.setFormat(format);
            if (row.wrap) label.setWrap(true);
            if (row.outline > 0) label.setOutline(kit::BLACK, row.outline);
        });
}

void QARNTheme::dressButtons() {
    for (const ButtonRow& row : BUTTONS) {
        kit::Button::Look look;
        look.skins = eachState(row.frames, [&](std::string_view frame) {
            return row.grid.isEmpty() ? picture(frame) : sliced(frame, row.grid);
        });
        look.formats = eachState(row.labels, written);
        look.padding = row.padding;
        look.gap = row.gap;
        look.labelOffset = {0, row.labelLower};
        engine_.dress<kit::Button>(row.style, [look, &row](kit::Button& button) {
            button.restyle() = look;
            button.setMinSize(row.least.width, row.least.height);
            button.setMinTouch(row.leastTouch.width, row.leastTouch.height);
        });
    }

    kit::Button::Look box;
    box.icons = {.normal = picture("check_gameset_nor"),
                 .pressed = picture("check_gameset_down"),
                 .selected = picture("check_gameset_down"),
                 .selectedPressed = picture("check_gameset_nor")};
    box.formats = {.normal = textFormat(30, 0xC4A77E)};
    box.gap = 4;
    box.alignX = kit::Align::Left;
    engine_.dress<kit::Check>("", [box](kit::Check& check) { check.restyle() = box; });

    engine_.dress<kit::ButtonGroup>("", [](kit::ButtonGroup& group) {
        group.setMinSize(560, 0);
        group.setLayout({.kind = kit::Layout::Kind::Column, .gapY = 18});
    });
    engine_.dress<kit::ButtonGroup>(kit::Alert::BUTTONS,
                                    [](kit::ButtonGroup& group) { group.setButtonStyle(BUTTON_NAME_BLUE); });
}

void QARNTheme::dressInputs() {
    for (const InputRow& row : INPUTS) {
        kit::TextInput::Look look = {
            .format = written(row.text), .promptFormat = written(row.prompt), .padding = row.padding};
        if (!row.background.empty()) look.background = sliced(row.background, {10, 9, 168, 43});
        engine_.dress<kit::TextInput>(row.style, [look, &row](kit::TextInput& input) {
            input.restyle() = look;
            input.setMinSize(22, 22);
            if (row.digits == 0) return;
            input.setLongest(row.digits);
            input.setAllowed([](std::string_view text) { return StringUtil::restrict(text, "0-9"); });
        });
    }

    const kit::Slider::Look volume = {.thumb = picture("slider-gameset-btn"),
                                      .below = sliced("slider_skin", {10, 14, 560, 8}),
                                      .above = sliced("slider-gameset-bg-skin", {10, 14, 560, 8})};
    engine_.dress<kit::Slider>(SLIDER_NAME_GAMESET, [volume](kit::Slider& slider) { slider.restyle() = volume; });

    const kit::ToggleSwitch::Look lever = {.track = sliced("textInput-gray-bg-icon", {10, 9, 168, 43}),
                                           .thumb = picture("slider-gameset-btn"),
                                           .onFormat = textFormat(24, SELECTED_TEXT_COLOR),
                                           .offFormat = textFormat(24, LIGHT_TEXT_COLOR),
                                           .padding = Paddings::of(4, 10)};
    engine_.dress<kit::ToggleSwitch>("", [lever](kit::ToggleSwitch& toggle) { toggle.restyle() = lever; });

    const kit::NumericStepper::Look stepper = {.less = {.normal = picture("reduce"), .pressed = picture("reduce_down")},
                                               .more = {.normal = picture("add"), .pressed = picture("add_down")}};
    engine_.dress<kit::NumericStepper>("", [stepper](kit::NumericStepper& control) { control.restyle() = stepper; });
}

void QARNTheme::dressScrollers() {
    // Five pixels at each end of a thumb keep their shape.
    const Skin upright = sliced("vertical-scroll-bar-thumb-skin", {0, 5, 10, 14});
    const Skin lying = sliced("horizontal-scroll-bar-thumb-skin", {5, 0, 14, 10});
    const auto bars = [upright, lying](kit::Scroller& scroller) {
        scroller.restyle().verticalThumb = upright;
        scroller.restyle().horizontalThumb = lying;
        scroller.restyle().barPadding = Paddings::all(4);
    };
    engine_.dress<kit::ScrollContainer>("", bars);
    engine_.dress<kit::ScrollContainer>(SCROLLERCONTAINER_DIALOG, [](kit::ScrollContainer&) {});  // no bars
    engine_.dress<kit::ScrollContainer>(
        kit::ScrollContainer::TOOLBAR, [bars, ground = Skin::tiled(atlas_ ? atlas_->texture("header-background-skin")
                                                                          : nullptr)](kit::ScrollContainer& bar) {
            bars(bar);
            bar.setLayout({.kind = kit::Layout::Kind::Row, .gapX = 8, .padding = Paddings::all(14)});
            bar.setMinSize(88, 88);
            bar.setBackground(ground);
        });
    engine_.dress<kit::ScrollText>("", [bars](kit::ScrollText& text) {
        bars(text);
        text.setFormat(textFormat(Global::FONT_SIZE, PRIMARY_TEXT_COLOR));
        text.restyle().padding = Paddings::all(8);
        text.restyle().bars = kit::Scroller::Bars::Fixed;
    });

    const auto listBar = [upright](kit::List& list) {
        list.restyle().verticalThumb = upright;
        list.restyle().barPadding = Paddings::all(4);
    };
    engine_.dress<kit::List>("", listBar);
    engine_.dress<kit::List>(kit::PickerList::LIST, [listBar](kit::List& list) {
        listBar(list);
        list.setLayout({.kind = kit::Layout::Kind::TiledRows});
    });
    engine_.dress<kit::GroupedList>("", [bars](kit::GroupedList& list) {
        bars(list);
        list.setBackground(Skin::colour(LIST_BACKGROUND_COLOR));
    });
}

void QARNTheme::dressLists() {
    for (const GroupLineRow& row : GROUP_LINES)
        engine_.dress<kit::GroupLine>(row.style, [&row](kit::GroupLine& line) {
            line.restyle() = {.background = row.inset ? Skin() : Skin::colour(GROUP_LINE_COLOR),
                              .format = written(row.ink),
                              .padding = Paddings::of(4, row.inset ? 32 : 16)};
            line.setMinSize(0, row.inset ? 66 : 44);
        });

    const kit::PageIndicator::Look dots = {.normal = picture("page-indicator-normal-skin"),
                                           .selected = picture("page-indicator-selected-skin"),
                                           .gap = 10,
                                           .padding = Paddings::all(6)};
    engine_.dress<kit::PageIndicator>("", [dots](kit::PageIndicator& indicator) {
        indicator.restyle() = dots;
        indicator.setMinTouch(44, 44);
    });
}

void QARNTheme::dressPanels() {
    const kit::TextFormat title = textFormat(Global::FONT_SIZE_TITLE, PRIMARY_TEXT_COLOR);
    const kit::Header::Look header = {
        .padding = Paddings::all(14),
        .gap = 8,
        .titleGap = 12,
        .format = title,
        .background = Skin::tiled(atlas_ ? atlas_->texture("header-background-skin") : nullptr)};
    const kit::Header::Look plain = {.padding = Paddings::of(14, 18), .format = title};
    const auto dress = [this](std::string_view style, const kit::Header::Look& look) {
        engine_.dress<kit::Header>(style, [look](kit::Header& control) {
            control.restyle() = look;
            control.setMinSize(88, 88);
        });
    };
    dress("", header);
    dress(kit::Panel::HEADER, plain);
    dress(kit::Alert::HEADER, plain);

    engine_.dressWithSubkinds<kit::Screen>([](kit::Screen& screen) { screen.originalDPI = originalDPI; });
    engine_.dressWithSubkinds<kit::PanelScreen>([](kit::PanelScreen& screen) { screen.originalDPI = originalDPI; });
}

}  // namespace game
