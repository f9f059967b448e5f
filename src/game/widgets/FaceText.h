#pragma once

#include <string>
#include <vector>

#include "game/widgets/XQtextField.h"
#include "kit/display/Sprite.h"

namespace game {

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

}  // namespace game
