/*
 * Holds the looks as plain rows, read once through instance() and shared by reference. Each
 * members() gives a visitor the fields with their keys, so a key there must match the file, and a
 * field that isn't visited isn't filled from it. Rows lie in maps by style name, while the check
 * has a single look.
 */
#pragma once

#include <map>
#include <string>

#include "game/assets/Written.h"
#include "kit/controls/Skin.h"

namespace game {

// How controls look that bear a style name, as data/theme.json writes it; "" is how they look without one.
struct ThemeFile {
    struct Label : WrittenFormat {
        bool wrap = false;
        double outline = 0;

        // The base takes the same visitor, so its keys stand beside wrap and outline and not in an
        // object of their own.
        void members(auto& visit) { WrittenFormat::members(visit), visit("wrap", wrap), visit("outline", outline); }
    };
    struct Button {
        kit::PerState<std::string> frames, icons, colours;
        // Kept as they are written; the theme turns them into numbers and rectangles later, and a
        // null grid means that the frames aren't sliced.
        kit::Value grid, padding, least, leastTouch;
        double size = 0, gap = 0, labelLower = 0;

        void members(auto& visit) {
            visit("frames", frames), visit("icons", icons), visit("colours", colours);
            visit("grid", grid), visit("padding", padding), visit("least", least), visit("leastTouch", leastTouch);
            visit("size", size), visit("gap", gap), visit("labelLower", labelLower);
        }
    };
    struct Input {
        WrittenFormat text, prompt;
        std::string background;
        kit::Value padding;
        int digits = 0;  // that fit; 0: it takes any text

        void members(auto& visit) {
            visit("text", text), visit("prompt", prompt), visit("background", background);
            visit("padding", padding), visit("digits", digits);
        }
    };
    struct GroupLine : WrittenFormat {
        std::string ground;
        kit::Value padding;
        double leastHeight = 0;

        void members(auto& visit) {
            WrittenFormat::members(visit), visit("ground", ground);
            visit("padding", padding), visit("leastHeight", leastHeight);
        }
    };
    template <class Look>
    using Styles = std::map<std::string, Look, std::less<>>;

    Styles<Label> labels;
    Styles<Button> buttons;
    Styles<Input> inputs;
    Styles<GroupLine> groupLines;
    Button check;

    void members(auto& visit) {
        visit("labels", labels), visit("buttons", buttons), visit("inputs", inputs);
        visit("groupLines", groupLines), visit("check", check);
    }
    static const ThemeFile& instance();
    // The comparison chosen in Styles lets contains() take a view without making a string. Styles
    // of group lines aren't looked up.
    bool knows(std::string_view style) const {
        return labels.contains(style) || buttons.contains(style) || inputs.contains(style);
    }
};

}  // namespace game
