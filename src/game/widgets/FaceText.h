#pragma once

#include <string>

#include "kit/display/Sprite.h"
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

// What players say. A code of two backslashes, two digits and one backslash is a face of the chat's atlas, which
// whoever shows the text holds. A line has no more than five; the others stay written.
//
//     add<FaceText>(XQtextField::Options{.text = "多谢\\\\32\\", .width = 640, .colour = 0xC1AB77, .bold = true});
class FaceText : public kit::Sprite {
public:
    explicit FaceText(XQtextField::Options options);

    kit::Rect written() const { return words_->textBounds(); }

    static std::string asWritten(const std::string& text);  // it travels as markup, and is drawn as it was written
    static std::string code(int face);                      // 0 to 39
    static std::string frame(int face);

private:
    std::shared_ptr<XQtextField> words_;
};

// The chat's forty faces by their keys, from "f00".
namespace IconProvider {

constexpr int FACES = 40;

std::string getMessage(std::string_view key);  // its name: 囧; empty when there is no such face
std::string getId(std::string_view name);      // the key of that name; empty when no face has it
std::string keyOf(int face);

}  // namespace IconProvider

}  // namespace game
