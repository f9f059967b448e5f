#pragma once

#include <string_view>

#include "game/assets/ThemeNames.h"
#include "kit/controls/Layout.h"
#include "kit/controls/Skin.h"

namespace game {

// What the theme's looks are made of. Frames are pictures of the theme's atlas; a grid is the part of them that
// stretches. An empty style is how a control looks that names none.

struct Ink {
    float size;
    kit::Colour colour;
    kit::Align align = kit::Align::Left;
    bool bold = false;
    float leading = 0;
};

struct LabelRow {
    std::string_view style;
    Ink ink;
    bool wrap = false;
    float outline = 0;  // black, around each character
};

struct ButtonRow {
    std::string_view style;
    kit::Rect grid = {};  // none: the picture as it is
    kit::PerState<std::string_view> frames = {};
    kit::PerState<Ink> labels = {};
    kit::Size least = {}, leastTouch = {};
    kit::Paddings padding = {};
    float gap = 0;  // between icon and label
    float labelLower = 0;
};

struct InputRow {
    std::string_view style;
    Ink text, prompt;
    kit::Paddings padding = {};
    std::string_view background = {};
    std::size_t digits = 0;  // takes only so many digits; 0: any text
};

struct GroupLineRow {
    std::string_view style;
    Ink ink;
    bool inset = false;
};

extern const std::vector<LabelRow> LABELS;
extern const std::vector<ButtonRow> BUTTONS;
extern const std::vector<InputRow> INPUTS;
extern const std::vector<GroupLineRow> GROUP_LINES;

}  // namespace game
