/*
 * Lays out the looks of labels, buttons, inputs and group lines as tables with a row for each
 * style name; "" is the row for controls without a style, which the buttons don't have. Rows name
 * frames and give numbers, but build no skins. Letters, grids and frame sets that several rows use
 * stand above them as constants, so a change to one reaches all its rows. The vectors are filled
 * during static initialisation, so static initialisers in other files can't rely on them.
 */
#include "game/assets/ThemeTables.h"

#include "kit/controls/GroupedList.h"
#include "kit/controls/NumericStepper.h"
#include "kit/controls/TabBar.h"
#include "kit/controls/TextRow.h"

namespace game {
namespace {

using enum kit::Align;

// The disabled state repeats the normal colour, so on the green, red, orange and blue buttons only
// the gray frame shows it. Pressed letters darken from 0xDDDDDD to 0x969696, and hovered ones go
// to 0xFFFFFF.
constexpr kit::PerState<Ink> LETTERS_30 = {.normal = Ink{30, BUTTON_NOR_COLOR},
                                           .pressed = Ink{30, BUTTON_DOWN_COLOR},
                                           .hover = Ink{30, BUTTON_HOVER_COLOR},
                                           .disabled = Ink{30, BUTTON_NOR_COLOR}};
// The colours of LETTERS_30, larger. The big red and big orange buttons differ from the red and
// orange ones in this alone, so keep both sets alike.
constexpr kit::PerState<Ink> LETTERS_38 = {.normal = Ink{38, BUTTON_NOR_COLOR},
                                           .pressed = Ink{38, BUTTON_DOWN_COLOR},
                                           .hover = Ink{38, BUTTON_HOVER_COLOR},
                                           .disabled = Ink{38, BUTTON_NOR_COLOR}};
constexpr kit::PerState<Ink> PLAIN_LETTERS = {.normal = Ink{30, BUTTON_NOR_COLOR}};
constexpr kit::PerState<Ink> DARK_LETTERS = {.normal = Ink{24, DARK_TEXT_COLOR},
                                             .disabled = Ink{24, DARK_DISABLED_TEXT_COLOR},
                                             .selectedDisabled = Ink{24, DARK_DISABLED_TEXT_COLOR}};

// Works on its own copy, so the shared letters stay as they are. With LETTERS_30 and {30,
// TAB_DOWN_COLOR}, normal keeps 0xDDDDDD while selectedNormal and selectedHover become 0x002400;
// pressed and disabled come through unchanged.
constexpr kit::PerState<Ink> withSelected(kit::PerState<Ink> letters, const Ink& ink) {
    letters.selectedNormal = letters.selectedHover = ink;
    return letters;
}

// The stretching middle of the dyed frames: 15 to 143 across and 13 to 47 down. A row has one grid
// for all its states, so the coloured frames and "gray" must have borders of the same size.
constexpr kit::Rect DYED_GRID = {15, 13, 128, 34};
constexpr kit::Size SMALL = {12, 12};

using Frames = kit::PerState<std::string_view>;
// Green, red, orange and blue all name the one frame "gray" when disabled, so a change to that
// picture shows in each.
constexpr Frames GREEN = {.normal = "green_nor", .pressed = "green_down", .hover = "green_hover", .disabled = "gray"};
constexpr Frames RED = {.normal = "red_nor", .pressed = "red_down", .hover = "red_hover", .disabled = "gray"};
constexpr Frames ORANGE = {
    .normal = "orange_nor", .pressed = "orange_down", .hover = "orange_hover", .disabled = "gray"};

// Only the selected frame varies: the blue button uses "bule_down", the tab "green_select". The
// result keeps views, not copies, so pass text that lives as long as the tables, such as a
// literal.
constexpr Frames blue(std::string_view selected) {
    return {
        .normal = "bule_nor", .pressed = "bule_down", .hover = "bule_hover", .disabled = "gray", .selected = selected};
}
// For buttons with two pictures; hover, disabled and selected name no frame.
constexpr Frames pair(std::string_view normal, std::string_view pressed) {
    return {.normal = normal, .pressed = pressed};
}

}  // namespace

// clang-format off
const std::vector<LabelRow> LABELS = {
    {"",                          {28, PRIMARY_TEXT_COLOR}},
    {LABEL_NAME_WHITE,            {28, WHITE_TEXT_COLOR, Left, false, 10}},
    {LABEL_NAME_YELLOW,           {28, YELLOW_TEXT_COLOR}},
    {LABEL_NAME_SMALLYELLOW,      {22, YELLOW_TEXT_COLOR, Centre}},
    {LABEL_NAME_GLOD,             {24, GLOD_TEXT_COLOR}, true},
    {LABEL_NAME_BIG,              {30, WHITE_TEXT_COLOR}},
    {LABEL_NAME_SUPER_BIG,        {45, WHITE_TEXT_COLOR}},
    {LABEL_NAME_SUPER_BIG_CENTER, {45, WHITE_TEXT_COLOR, Centre}},
    {LABEL_NAME_BUTTON_BIG,       {38, BUTTON_NOR_COLOR}, false, 2},
    {LABEL_NAME_NEWER,            {32, PRIMARY_TEXT_COLOR}},
    {LABEL_CENTER_BIG,            {28, WHITE_TEXT_COLOR, Centre}},
    {LABLE_BULE_CENTER,           {28, PRIMARY_TEXT_COLOR, Centre}},
    {LABEL_YELLOW_CENTER,         {28, YELLOW_TEXT_COLOR, Centre}},
    {LABEL_RIGHT_YELLOW,          {30, SETTING_TITLE_TEXT_COLOR, Right}},
    {LABEL_NAME_RED,              {28, RED_TEXT_COLOR}},
    {LABEL_NAME_WORDWRAP,         {28, PRIMARY_TEXT_COLOR}, true},
    {LABEL_CHAT_ICON,             {20, WHITE_TEXT_COLOR, Centre}},
    {LABEL_NAME_SETTING_TITLE,    {30, SETTING_TITLE_TEXT_COLOR, Centre, true}},
    {LABEL_HERO_NAME,             {35, HERO_NAME_COLOR}},
    {LABEL_HERO_LV,               {35, GEN_TAB_COLOR, Centre}},
    {EQUIP_ICON_NAME,             {22, GEN_TAB_COLOR, Centre}},
    {EQUIPMENTINFO_NAME,          {32, 0xC1AB77, Centre}},
    {EQUIPMENTINFO_POP,           {28, 0x606A60}},
    {EQUIPMENTINFO_NEED_LV,       {28, 0x00FF00}},
    {EQUIPMENTINFO_HOLD,          {25, 0xE68010}},
    {kit::TextRow::ACCESSORY,     {28, PRIMARY_TEXT_COLOR}},
};

// Fields are named and must come in the order in which ButtonRow declares them; those left out
// keep its defaults. The return and close buttons may be as small as 60 by 60 but take touches
// over at least 88 by 88. GEN_TAB shows one frame for normal, disabled and selectedDisabled.
const std::vector<ButtonRow> BUTTONS = {
    {.style = BUTTON_NAME_GREEN,     .grid = DYED_GRID, .frames = GREEN,  .labels = LETTERS_30},
    {.style = BUTTON_NAME_RED,       .grid = DYED_GRID, .frames = RED,    .labels = LETTERS_30},
    {.style = BUTTON_NAME_BIGRED,    .grid = DYED_GRID, .frames = RED,    .labels = LETTERS_38},
    {.style = BUTTON_NAME_ORANGE,    .grid = DYED_GRID, .frames = ORANGE, .labels = LETTERS_30},
    {.style = BUTTON_NAME_BIGORANGE, .grid = DYED_GRID, .frames = ORANGE, .labels = LETTERS_38},
    {.style = BUTTON_NAME_BLUE,      .grid = DYED_GRID, .frames = blue("bule_down"), .labels = LETTERS_30},
    {.style = kit::TabBar::TAB,      .grid = DYED_GRID, .frames = blue("green_select"),
     .labels = withSelected(LETTERS_30, {30, TAB_DOWN_COLOR}), .least = SMALL},

    {.style = BUTTON_NAME_BTN1,      .grid = {4, 4, 125, 50},   .frames = pair("button_btn1_up", "button_btn1_down"),
     .labels = PLAIN_LETTERS, .least = SMALL},
    {.style = BUTTON_NAME_TOWER,     .grid = {10, 10, 405, 75}, .frames = pair("button_tower_nor", "button_tower_down"),
     .labels = PLAIN_LETTERS, .least = SMALL},
    {.style = BUTTON_NAME_TOWNSHOP,  .grid = {12, 12, 60, 60},  .frames = pair("button_townshop_nor", "button_townshop_down"),
     .labels = PLAIN_LETTERS, .least = SMALL},
    {.style = BUTTON_NAME_CREATE,    .grid = {22, 0, 238, 66},  .frames = pair("button_Create_nor", "button_Create_down"),
     .labels = PLAIN_LETTERS, .least = SMALL},

    {.style = BUTTON_NAME_BIGBLUE,   .grid = {22, 22, 250, 80},
     .frames = {.normal = "bigbule_nor", .pressed = "bigbule_down", .selected = "bigbule_down"},
     .labels = withSelected(LETTERS_30, {30, TAB_DOWN_COLOR}), .least = SMALL},
    {.style = BUTTON_NAME_LBACK,     .grid = {14, 12, 72, 36},
     .frames = {.normal = "long_back_nor", .pressed = "long_back_down", .hover = "long_back_hover"},
     .labels = LETTERS_30},
    {.style = BUTTON_NAME_LGREEN,    .grid = {12, 14, 207, 38}, .frames = pair("long_green_nor", "long_green_down"),
     .labels = {.normal = Ink{28, BUTTON_NOR_COLOR}, .pressed = Ink{28, 0x181818}}},
    {.style = GEN_TAB,               .grid = {19, 50, 50, 10},
     .frames = {.normal = "general_tab_disabled", .pressed = "general_tab_select", .disabled = "general_tab_disabled",
                .selected = "general_tab_select", .selectedDisabled = "general_tab_disabled"},
     .labels = withSelected({.normal = Ink{25, GEN_TAB_DIS_COLOR}}, {25, GEN_TAB_COLOR}),
     .padding = kit::Paddings::of(2, 0), .labelLower = 10},

    {.style = BUTTON_NAME_MESSAGE,   .frames = pair("message", "message_down")},
    {.style = BUTTON_NAME_TRIANGLE,  .frames = pair("triangle", "triangle_down")},
    {.style = BUTTON_NAME_RETURN,    .frames = pair("button_return_nor", "button_return_down"), .labels = DARK_LETTERS,
     .least = {60, 60}, .leastTouch = {88, 88}, .padding = kit::Paddings::of(8, 16), .gap = 12},
    {.style = BUTTON_NAME_CLOSE,     .frames = pair("button_close_yellow", "button_close_yellow_down"),
     .labels = DARK_LETTERS, .least = {60, 60}, .leastTouch = {88, 88}, .padding = kit::Paddings::of(8, 16), .gap = 12},
};

// Fields go by position: two inks, padding, a background frame and a number. Only the gray input
// goes on to the last two. Paddings::of takes above and below first, so the stepper's input has 16
// there and 40 at the sides.
const std::vector<InputRow> INPUTS = {
    {"",                         {28, PRIMARY_TEXT_COLOR}, {28, INPUT_TEXT_COLOR}},
    {CHATINPUT,                  {28, 0xE1C9A0},           {28, INPUT_TEXT_COLOR}},
    {TEXTINPUT_NAME_GRAY,        {28, PRIMARY_TEXT_COLOR}, {28, 0x586659},
     kit::Paddings::of(6, 9), "textInput-gray-bg-icon", 6},
    {kit::NumericStepper::INPUT, {28, INPUT_TEXT_COLOR},   {28, INPUT_TEXT_COLOR}, kit::Paddings::of(16, 40)},
};

// The inset header and footer repeat the inks of the plain ones and differ only in the last flag,
// so change them in pairs.
const std::vector<GroupLineRow> GROUP_LINES = {
    {"",                           {24, LIGHT_TEXT_COLOR}},
    {kit::GroupLine::FOOTER,       {28, PRIMARY_TEXT_COLOR, Centre}},
    {kit::GroupLine::INSET_HEADER, {24, LIGHT_TEXT_COLOR}, true},
    {kit::GroupLine::INSET_FOOTER, {28, PRIMARY_TEXT_COLOR, Centre}, true},
};
// clang-format on

}  // namespace game
