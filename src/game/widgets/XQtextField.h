#pragma once

#include "kit/display/TextField.h"

namespace game {

// A longer text, as of a chat or a description: always in the game's own font, size and spacing, and as high as it
// runs.
//
//     add<XQtextField>(XQtextField::Options{.text = general.strIntro, .width = 600, .colour = 0xE1BF6D});
class XQtextField : public kit::TextField {
public:
    struct Options {
        std::string text = {};
        float width = 0;  // at which its lines break
        kit::Colour colour = kit::BLACK;
        bool bold = false;
        kit::Align align = kit::Align::Left;
    };

    explicit XQtextField(Options options);
};

}  // namespace game
