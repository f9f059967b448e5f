#pragma once

#include <string>

#include "kit/display/TextField.h"

namespace kit {

// One drawn character, in display units from the pen on the line.
struct Glyph {
    TexturePtr picture;  // null: a blank
    Rect place = {};
    float advance = 0;
};

// How many pixels a unit of the game's texts takes on the screen: letters are drawn as sharp as that.
void setTextSharpness(float pixels);
float textSharpness();

// A character in a font, drawn once and kept. With an outline it is as much wider on all sides.
Glyph glyph(char32_t character, const TextFormat& format, float outline = 0);

// A text without what its font can't draw, and without marks that nobody sees.
std::string drawable(std::string_view text, const TextFormat& format = {});

// A white spot beside the letters: plain colours and texts go to the GPU together.
const Texture& plainWhite();

// The height of a line and where the letters stand on it.
struct LineSize {
    float height, baseline;
};
LineSize lineSize(const TextFormat& format);

}  // namespace kit
