/*
 * Turns the rows of the theme file and the pictures of the theme atlas into rules that dress
 * controls by type and style name. The constructor enters the rules, then lets the engine watch
 * the stage, and last makes itself the theme that the static dress() uses. Looks are mostly built
 * once, while a rule is entered, and copied into it; rows of the file are held by reference, which
 * works because ThemeFile::instance() lasts until the program ends. Without the atlas the rules
 * are still entered, but have no pictures.
 */
#include "game/assets/QARNTheme.h"

#include "game/assets/CCAssets.h"
#include "game/assets/NumberFonts.h"
#include "game/assets/ThemeFile.h"
#include "game/core/Global.h"
#include "game/core/OwnFile.h"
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
#include "kit/controls/Slider.h"
#include "kit/controls/TabBar.h"
#include "kit/controls/TextInput.h"
#include "kit/controls/ToggleSwitch.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

using kit::Paddings;
using kit::Skin;
using kit::Value;

constexpr kit::Colour MODAL_OVERLAY_COLOR = 0x1A1816, LIST_BACKGROUND_COLOR = 0x383430, CHOSEN_ROW_COLOR = 0xC9782B;

// The middle that stretches, as x, y, width and height: in FIELD_GRID it runs from 10 to 178
// across and from 9 to 52 down, and what lies outside keeps its shape. Text inputs and the
// switch's track share it, so a change reaches both.
constexpr kit::Rect FIELD_GRID = {10, 9, 168, 43}, TRACK_GRID = {10, 14, 560, 8};

Paddings paddings(const Value& written) {  // [above and below, at the sides]
    return Paddings::of(writtenNumber(written[0]), writtenNumber(written[1]));
}

// For each state that is written, what `make` makes of it.
template <class Make>
auto eachState(const Value& written, Make make) {
    // members() calls read with each state and its name. A state that the row leaves out is not
    // passed to make and stays unset, so frames with only normal and pressed fill just those two.
    kit::PerState<std::invoke_result_t<Make, const Value&>> all;
    const auto read = [&](std::string_view state, auto& value) {
        if (!written[state].isNull()) value = make(written[state]);
    };
    all.members(read);
    return all;
}

// The theme made last, not owned. A destructor clears this only if it still points to that theme,
// so an older one that goes later doesn't take the newer one from dress().
const QARNTheme* youngest = nullptr;

}  // namespace

const ThemeFile& ThemeFile::instance() {
    static const ThemeFile looks = readOwnFile<ThemeFile>("theme.json");
    return looks;
}

kit::TextFormat textFormat(float size, kit::Colour colour, kit::Align align) {
    return {.font = std::string(Global::FONT_NAME), .size = size, .colour = colour, .align = align};
}

// Sets the format before each measurement, so the label bears the size last tried. From 20, a text
// that stays too high goes to 19 and 18 and then stops, even if it still doesn't fit; a size of 18
// or less is not reduced.
void fitHeight(kit::Label& label, kit::TextFormat format, float height) {
    constexpr float LEAST = 18;
    for (label.setFormat(format); label.height() > height && format.size > LEAST; label.setFormat(format))
        format.size -= 1;
}

// The atlas must be loaded by now, as its textures are taken here. The rules come before watch(),
// so a control that joins the stage finds them complete, and youngest is set last, so dress()
// can't use an unfinished theme.
QARNTheme::QARNTheme(kit::Stage& stage) : atlas_(CCAssets::instance().getAtlas(CCpath(AssetsConstant::THEME))) {
    registerNumberFonts();
    stage.colour = kit::BLACK;
    kit::PopUps::backdrop = Skin::colour(MODAL_OVERLAY_COLOR, 0.75f);
    kit::Callout::stageMargin = Paddings::all(16);
    kit::TextRow::selectedBackground = Skin::colour(CHOSEN_ROW_COLOR, 0.5f);
    kit::TextRow::opensMoreIcon = picture("list-accessory-drill-down-icon");
    dressLabels();
    dressButtons();
    dressChecksAndGroups();
    dressInputs();
    dressValues();
    dressScrollers();
    dressLists();
    dressPanels();
    engine_.watch(stage);
    youngest = this;
}

QARNTheme::~QARNTheme() {
    if (youngest == this) youngest = nullptr;
}

void QARNTheme::dress(kit::Control& control) {
    if (youngest) youngest->engine_.apply(control);
}

Skin QARNTheme::picture(std::string_view frame) const {
    return atlas_ ? Skin(atlas_->texture(frame)) : Skin();
}

Skin QARNTheme::sliced(std::string_view frame, const kit::Rect& grid) const {
    return atlas_ ? Skin(atlas_->texture(frame), grid) : Skin();
}

void QARNTheme::dressLabels() {
    // The format is made once; the row is read whenever a label is dressed. Wrap and outline are
    // set only where the row asks for them and are otherwise left as the label has them.
    for (const auto& [style, row] : ThemeFile::instance().labels)
        engine_.dress<kit::Label>(style, [format = row.format(), &row](kit::Label& label) {
            label.setFormat(format);
            if (row.wrap) label.setWrap(true);
            if (row.outline > 0) label.setOutline(kit::BLACK, static_cast<float>(row.outline));
        });
}

// Takes the row as a Value so that eachState can look up its frames, icons and colours by state
// name; buttons and checks both pass through here. One grid serves all frames and icons of a row,
// and without it they aren't sliced. The letters share the row's size, and each colour gives the
// format of one state.
kit::Button::Look QARNTheme::buttonLook(const Value& row) const {
    const auto skin = [&](const Value& frame) {
        return row["grid"].isNull() ? picture(frame.text()) : sliced(frame.text(), writtenRect(row["grid"]));
    };
    const auto format = [size = writtenNumber(row["size"])](const Value& colour) {
        return textFormat(size, writtenColour(colour, kit::WHITE));
    };
    return {.skins = eachState(row["frames"], skin),
            .icons = eachState(row["icons"], skin),
            .formats = eachState(row["colours"], format),
            .padding = paddings(row["padding"]),
            .gap = writtenNumber(row["gap"]),
            .labelLower = writtenNumber(row["labelLower"])};
}

void QARNTheme::dressButtons() {
    for (const auto& [style, row] : ThemeFile::instance().buttons)
        engine_.dress<kit::Button>(style, [look = buttonLook(kit::toValue(row)), &row](kit::Button& button) {
            button.restyle() = look;
            button.setMinSize(writtenNumber(row.least[0]), writtenNumber(row.least[1]));
            button.setMinTouch(writtenNumber(row.leastTouch[0]), writtenNumber(row.leastTouch[1]));
        });
    // One that a screen has given its own pictures.
    engine_.dress<kit::Button>("", [](kit::Button& button) {
        // Only fills a gap: a normal format that the button already has stays.
        if (!button.look().formats.normal)
            button.restyle().formats.normal = textFormat(Global::FONT_SIZE, BUTTON_NOR_COLOR, kit::Align::Centre);
    });
}

void QARNTheme::dressChecksAndGroups() {
    kit::Button::Look box = buttonLook(kit::toValue(ThemeFile::instance().check));
    box.align = kit::Align::Left;
    engine_.dress<kit::Check>("", [box](kit::Check& check) { check.restyle() = box; });
    engine_.dress<kit::ButtonGroup>("", [](kit::ButtonGroup& group) {
        group.setMinSize(560, 0);
        group.setLayout({.kind = kit::Layout::Kind::Column, .gapY = 18});
    });
    engine_.dress<kit::ButtonGroup>(kit::Alert::BUTTONS,
                                    [](kit::ButtonGroup& group) { group.setButtonStyle(BUTTON_NAME_BLUE); });
}

void QARNTheme::dressInputs() {
    for (const auto& [style, row] : ThemeFile::instance().inputs) {
        const kit::TextInput::Look look = {
            .background = row.background.empty() ? Skin() : sliced(row.background, FIELD_GRID),
            .format = row.text.format(),
            .promptFormat = row.prompt.format(),
            .padding = paddings(row.padding)};
        engine_.dress<kit::TextInput>(style, [look, digits = row.digits](kit::TextInput& input) {
            input.restyle() = look;
            input.setMinSize(22, 22);
            // Zero sets neither limit; 6 would allow at most six characters, each from 0 to 9.
            if (digits == 0) return;
            input.setLongest(static_cast<std::size_t>(digits));
            input.setAllowed([](std::string_view text) { return StringUtil::restrict(text, "0-9"); });
        });
    }
}

// These looks are fixed here rather than read from the theme file. The slider has a rule only
// under its style name, while the switch, stepper and page dots are dressed without one. The
// slider and the switch share one thumb picture.
void QARNTheme::dressValues() {
    const kit::Slider::Look volume = {.thumb = picture("slider-gameset-btn"),
                                      .below = sliced("slider_skin", TRACK_GRID),
                                      .above = sliced("slider-gameset-bg-skin", TRACK_GRID)};
    engine_.dress<kit::Slider>(SLIDER_NAME_GAMESET, [volume](kit::Slider& slider) { slider.restyle() = volume; });

    const kit::ToggleSwitch::Look lever = {.track = sliced("textInput-gray-bg-icon", FIELD_GRID),
                                           .thumb = picture("slider-gameset-btn"),
                                           .onFormat = textFormat(24, SELECTED_TEXT_COLOR),
                                           .offFormat = textFormat(24, LIGHT_TEXT_COLOR),
                                           .padding = Paddings::of(4, 10)};
    engine_.dress<kit::ToggleSwitch>("", [lever](kit::ToggleSwitch& toggle) { toggle.restyle() = lever; });

    const kit::NumericStepper::Look stepper = {.less = {.normal = picture("reduce"), .pressed = picture("reduce_down")},
                                               .more = {.normal = picture("add"), .pressed = picture("add_down")}};
    engine_.dress<kit::NumericStepper>("", [stepper](kit::NumericStepper& control) { control.restyle() = stepper; });

    const kit::PageIndicator::Look dots = {.normal = picture("page-indicator-normal-skin"),
                                           .selected = picture("page-indicator-selected-skin")};
    engine_.dress<kit::PageIndicator>("", [dots](kit::PageIndicator& indicator) {
        indicator.restyle() = dots;
        indicator.setLayout({.kind = kit::Layout::Kind::Row,
                             .gapX = 10,
                             .padding = Paddings::all(6),
                             .alignX = kit::Align::Centre,
                             .alignY = kit::VerticalAlign::Middle});
        indicator.setMinTouch(44, 44);
    });
}

// Gives a scroller the theme's bars. Five pixels at each end of a thumb keep their shape.
std::function<void(kit::Scroller&)> QARNTheme::bars(bool alsoLying) const {
    // The upright grid starts at x 0 and is 10 wide, so it keeps only the ends along y, above 5
    // and below 19; the lying one is the same with the axes swapped.
    const Skin upright = sliced("vertical-scroll-bar-thumb-skin", {0, 5, 10, 14});
    const Skin lying = alsoLying ? sliced("horizontal-scroll-bar-thumb-skin", {5, 0, 14, 10}) : Skin();
    return [upright, lying](kit::Scroller& scroller) {
        kit::Scroller::Look& look = scroller.restyle();
        look.verticalThumb = upright;
        look.horizontalThumb = lying;
        look.barPadding = Paddings::all(4);
    };
}

void QARNTheme::dressScrollers() {
    engine_.dress<kit::ScrollContainer>("", bars());
    engine_.dress<kit::ScrollContainer>(SCROLLERCONTAINER_DIALOG, [](kit::ScrollContainer&) {});  // no bars
    // The rule for "" is for containers without a style, so this one adds the bars itself before
    // its layout and ground.
    engine_.dress<kit::ScrollContainer>(
        kit::ScrollContainer::TOOLBAR, [addBars = bars(), ground = headerGround()](kit::ScrollContainer& bar) {
            addBars(bar);
            bar.setLayout({.kind = kit::Layout::Kind::Row, .gapX = 8, .padding = Paddings::all(14)});
            bar.setMinSize(88, 88);
            bar.setBackground(ground);
        });
    engine_.dress<kit::ScrollText>("", [addBars = bars()](kit::ScrollText& text) {
        addBars(text);
        text.setFormat(textFormat(Global::FONT_SIZE, PRIMARY_TEXT_COLOR));
        text.restyle().padding = Paddings::all(8);
        text.restyle().bars = kit::Scroller::Bars::Fixed;
    });
}

void QARNTheme::dressLists() {
    // Covers the classes derived from List as well. The false leaves the lying thumb an empty
    // skin.
    engine_.dressWithSubclasses<kit::List>("", bars(false));
    engine_.dressWithSubclasses<kit::List>(kit::PickerList::LIST, [addBars = bars(false)](kit::List& list) {
        addBars(list);
        list.setLayout({.kind = kit::Layout::Kind::TiledRows});
    });
    engine_.dress<kit::GroupedList>("", [addBars = bars()](kit::GroupedList& list) {
        addBars(list);
        list.setBackground(Skin::colour(LIST_BACKGROUND_COLOR));
    });
    // A row without a ground sets no background, and the least width of 0 leaves only the height
    // bounded.
    for (const auto& [style, row] : ThemeFile::instance().groupLines)
        engine_.dress<kit::GroupLine>(style, [&row](kit::GroupLine& line) {
            if (!row.ground.empty()) line.setBackground(Skin::colour(writtenColour(row.ground, kit::WHITE)));
            line.setFormat(row.format(), paddings(row.padding));
            line.setMinSize(0, static_cast<float>(row.leastHeight));
        });
}

Skin QARNTheme::headerGround() const {
    return Skin::tiled(atlas_ ? atlas_->texture("header-background-skin") : nullptr);
}

void QARNTheme::dressPanels() {
    const kit::TextFormat title = textFormat(Global::FONT_SIZE_TITLE, PRIMARY_TEXT_COLOR);
    // The ordinary header has the tiled ground; the plain one below, for panels and alerts, sets
    // neither a ground nor gaps.
    const kit::Header::Look header = {
        .padding = Paddings::all(14), .gap = 8, .titleGap = 12, .format = title, .background = headerGround()};
    const kit::Header::Look plain = {.padding = Paddings::of(14, 18), .format = title};
    // Each rule copies its look, since the locals header and plain are gone when a control is
    // dressed.
    const auto dress = [this](std::string_view style, const kit::Header::Look& look) {
        engine_.dress<kit::Header>(style, [look](kit::Header& control) {
            control.restyle() = look;
            control.setMinSize(88, 88);
        });
    };
    dress("", header);
    dress(kit::Panel::HEADER, plain);
    dress(kit::Alert::HEADER, plain);

    engine_.dressWithSubclasses<kit::Screen>("", [](kit::Screen& screen) { screen.originalDPI = originalDPI; });
    engine_.dressWithSubclasses<kit::PanelScreen>("",
                                                  [](kit::PanelScreen& screen) { screen.originalDPI = originalDPI; });
}

}  // namespace game
