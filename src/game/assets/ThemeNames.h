/*
 * Gives one spelling to the style names and colours that theme rules and tables share. A style
 * name works by its text: a control bears it, and the rule entered under the same text dresses it.
 * The texts follow no single pattern, with hyphens in "label-big", underscores in "label_hero_lv"
 * and "lable" in some, so use the constants, and change a text only together with its key in the
 * theme file.
 */
#pragma once

#include <string_view>

#include "kit/display/Geometry.h"

namespace game {

// The looks that a screen gives its controls.
// clang-format off
inline constexpr std::string_view  // labels
    LABEL_NAME_WHITE            = "label-name-white",
    LABEL_NAME_YELLOW           = "label-name-yellow",
    LABEL_NAME_SMALLYELLOW      = "lable-name-smallYellow",
    LABEL_NAME_GLOD             = "label_name_glod",
    LABEL_NAME_BIG              = "label-big",
    LABEL_NAME_SUPER_BIG        = "label-super-big",
    LABEL_NAME_SUPER_BIG_CENTER = "label-super-big-center",
    LABEL_NAME_BUTTON_BIG       = "label-button-big",
    LABEL_NAME_NEWER            = "label-newer",
    LABEL_CENTER_BIG            = "label-center",
    LABLE_BULE_CENTER           = "lable-blue-center",
    LABEL_YELLOW_CENTER         = "lable-yellow-center",
    LABEL_RIGHT_YELLOW          = "label-right-yellow",
    LABEL_NAME_RED              = "label-red",
    LABEL_NAME_WORDWRAP         = "label_wordWrap",
    LABEL_CHAT_ICON             = "label-chat-icon",
    LABEL_NAME_SETTING_TITLE    = "label-setting-title",
    LABEL_HERO_NAME             = "label_hero_name",
    LABEL_HERO_LV               = "label_hero_lv",
    EQUIP_ICON_NAME             = "equip_icon_name",
    EQUIPMENTINFO_NAME          = "equipmentinfo_name",
    EQUIPMENTINFO_POP           = "equipmentinfo_pop",
    EQUIPMENTINFO_NEED_LV       = "equipmentinfo_dress_lv",
    EQUIPMENTINFO_HOLD          = "equipmentinfo_hold";

// The texts don't always echo the constant: BUTTON_NAME_CLOSE is "button-yellow-close" and
// BUTTON_NAME_LGREEN "button-long-green". BUTTON_NAME_BLUE is also what the theme gives to the
// buttons of alerts.
inline constexpr std::string_view  // buttons; the last two are for the tabs of a tab bar
    BUTTON_NAME_GREEN     = "button-green",
    BUTTON_NAME_LGREEN    = "button-long-green",
    BUTTON_NAME_RED       = "button-red",
    BUTTON_NAME_BIGRED    = "button-big-red",
    BUTTON_NAME_ORANGE    = "button-orange",
    BUTTON_NAME_BIGORANGE = "button-big-orange",
    BUTTON_NAME_BLUE      = "button-blue",
    BUTTON_NAME_BIGBLUE   = "button-big-blue",
    BUTTON_NAME_LBACK     = "button-longBack",
    BUTTON_NAME_BTN1      = "button-btn1",
    BUTTON_NAME_TOWER     = "button-tower",
    BUTTON_NAME_TOWNSHOP  = "button-townshop",
    BUTTON_NAME_CREATE    = "button-create",
    BUTTON_NAME_RETURN    = "button-return",
    BUTTON_NAME_CLOSE     = "button-yellow-close",
    BUTTON_NAME_MESSAGE   = "button-message",
    BUTTON_NAME_TRIANGLE  = "button-triangle",
    GEN_TAB               = "gen_tab",
    GEN_EQUIP_TAB         = "gen_equip_tab";

// For text inputs, scroll containers and sliders. The dialog container's rule does nothing, which
// keeps the theme's bars off it; a slider gets the theme's look only under SLIDER_NAME_GAMESET.
inline constexpr std::string_view
    TEXTINPUT_NAME_GRAY      = "textinput-gray",
    CHATINPUT                = "textinput-chat",
    SCROLLERCONTAINER_DIALOG = "scroller-container-dialog",
    SLIDER_NAME_GAMESET      = "slider-gameset";

// Written as 0xRRGGBB: 0xFF9900 is full red, 0x99 of green and no blue. Equal values under two
// names stay separate, such as 0xDDDDDD in PRIMARY_TEXT_COLOR and BUTTON_NOR_COLOR, so changing
// one leaves the other as it was. QARNTheme uses some of them directly, such as
// SELECTED_TEXT_COLOR for a switch that is on.
inline constexpr kit::Colour
    PRIMARY_TEXT_COLOR       = 0xDDDDDD,
    WHITE_TEXT_COLOR         = 0xC8D0D3,
    YELLOW_TEXT_COLOR        = 0xE1C97C,
    GLOD_TEXT_COLOR          = 0xFFFF33,
    RED_TEXT_COLOR           = 0xFF0000,
    DISABLED_TEXT_COLOR      = 0x5B6770,
    INPUT_TEXT_COLOR         = 0xA07854,
    SETTING_TITLE_TEXT_COLOR = 0xF0D490,
    DARK_TEXT_COLOR          = 0x1A1816,
    LIGHT_TEXT_COLOR         = 0xE5E5E5,
    SELECTED_TEXT_COLOR      = 0xFF9900,
    DARK_DISABLED_TEXT_COLOR = 0x383430,
    HERO_NAME_COLOR          = 0xE1BF6D,
    BUTTON_NOR_COLOR         = 0xDDDDDD,
    BUTTON_DOWN_COLOR        = 0x969696,
    BUTTON_HOVER_COLOR       = 0xFFFFFF,
    TAB_DOWN_COLOR           = 0x002400,
    GEN_TAB_COLOR            = 0xFFFFFF,
    GEN_TAB_DIS_COLOR        = 0x6D6D6D,
    GAIN_COLOR               = 0x7FE08A,
    LACKING_COLOR            = 0xFF5A48,  // what the player has too little of
    WAITING_COLOR            = 0x8C857C;  // a price that nobody may pay now
// clang-format on

}  // namespace game
