#pragma once

#include <string>

#include "kit/base/Value.h"
#include "kit/display/TextField.h"

namespace game {

// How things look, as data/ writes it: the theme and the screens say it in the same words.

float writtenNumber(const kit::Value& number);
kit::Rect writtenRect(const kit::Value& sides);                              // [x, y, width, height]
kit::Colour writtenColour(const kit::Value& colour, kit::Colour otherwise);  // "heading", "#F0D490" or a number
bool isColour(std::string_view written);

// {"size": 28, "colour": "heading", "align": "centre", "bold": true, "leading": 10, "font": "num9"}
struct WrittenFormat {
    double size = 24, leading = 0;
    kit::Value colour;
    std::string align, font;
    bool bold = false;

    void members(auto& visit) {
        visit("size", size), visit("leading", leading), visit("colour", colour);
        visit("align", align), visit("font", font), visit("bold", bold);
    }
    kit::TextFormat format() const;
};
kit::TextFormat writtenFormat(const kit::Value& look);

// <font color='caption'> names a colour, too.
std::string withColours(std::string html);

}  // namespace game
