/*
 * Turns looks written as data into the kit's rectangles, colours and text formats. Colour names
 * live in one table that serves both ways of using them: writtenColour searches it for a single
 * value, and withColours puts its numbers into markup. A name added there works in both.
 * WrittenFormat is the step between a written look and the kit's format, and its format() fills in
 * the colour and alignment when they are missing or unknown.
 */
#include "game/assets/Written.h"

#include <cstdio>

#include "game/assets/QARNTheme.h"
#include "kit/base/Record.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr std::pair<std::string_view, kit::Colour> COLOURS[] = {
    {"heading", SETTING_TITLE_TEXT_COLOR},  // and the name of what is chosen
    {"name", YELLOW_TEXT_COLOR},            // in lists, and words for things
    {"text", PRIMARY_TEXT_COLOR},           // what one reads
    {"bright", kit::WHITE},                 // the same on lit rows
    {"caption", 0xB5A48C},                  // and remarks
    {"price", 0xFFE9A8},                    // sums to pay, values of the next level
    {"gain", GAIN_COLOR},
    {"missing", LACKING_COLOR},
    {"waiting", WAITING_COLOR},
    // of the theme's looks
    {"pale", WHITE_TEXT_COLOR},
    {"light", LIGHT_TEXT_COLOR},
    {"gold", GLOD_TEXT_COLOR},
    {"red", RED_TEXT_COLOR},
    {"hero", HERO_NAME_COLOR},
    {"leather", INPUT_TEXT_COLOR},
    {"ink", DARK_TEXT_COLOR},
    {"faint ink", DARK_DISABLED_TEXT_COLOR},
    {"button", BUTTON_NOR_COLOR},
    {"button pressed", BUTTON_DOWN_COLOR},
    {"button lit", BUTTON_HOVER_COLOR},
    {"tab", TAB_DOWN_COLOR},
    {"general's tab", GEN_TAB_COLOR},
    {"general's other tab", GEN_TAB_DIS_COLOR},
};

}  // namespace

float writtenNumber(const kit::Value& number) {
    return static_cast<float>(number.real());
}

kit::Rect writtenRect(const kit::Value& sides) {
    return {writtenNumber(sides[0]), writtenNumber(sides[1]), writtenNumber(sides[2]), writtenNumber(sides[3])};
}

// Tries a leading '#' first, then the table, then a plain number. Names must match whole and in
// the same case; what fits nothing gives `otherwise`.
kit::Colour writtenColour(const kit::Value& colour, kit::Colour otherwise) {
    const std::string& text = colour.text();
    if (text.starts_with('#')) return kit::readColour(text, otherwise);
    for (const auto& [name, known] : COLOURS)
        if (name == text) return known;
    return colour.isNumber() ? static_cast<kit::Colour>(colour.integer()) : otherwise;
}

bool isColour(std::string_view written) {
    const kit::Value colour(written);
    // Asks twice with different fallbacks. A known name gives its own colour both times, while an
    // unknown word gives black once and white once and so shows itself. Black or white written as
    // such still counts as a colour.
    return writtenColour(colour, kit::BLACK) == writtenColour(colour, kit::WHITE);
}

kit::TextFormat WrittenFormat::format() const {
    // Only "centre" and "right" are known here; any other word, "center" too, aligns left.
    kit::TextFormat format = textFormat(static_cast<float>(size), writtenColour(colour, PRIMARY_TEXT_COLOR),
                                        align == "centre"  ? kit::Align::Centre
                                        : align == "right" ? kit::Align::Right
                                                           : kit::Align::Left);
    // An empty name keeps the font that textFormat chose.
    if (!font.empty()) format.font = font;
    format.bold = bold;
    format.leading = static_cast<float>(leading);
    return format;
}

kit::TextFormat writtenFormat(const kit::Value& look) {
    WrittenFormat written;
    kit::fromValue(look, written);
    return written.format();
}

std::string withColours(std::string html) {
    for (const auto& [name, known] : COLOURS) {
        // Just large enough: 8 characters up to the '#', 6 digits, the closing quote and the final
        // zero make 16. A table colour above 0xFFFFFF would lose its closing quote.
        char number[16];
        std::snprintf(number, sizeof number, "color='#%06X'", known);
        // The quotes are part of the search, so "button" leaves "button pressed" alone.
        // color='price' becomes color='#FFE9A8'; names in double quotes are not found.
        html = kit::replaced(std::move(html), "color='" + std::string(name) + "'", number);
    }
    return html;
}

}  // namespace game
