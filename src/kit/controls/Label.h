#pragma once

#include "kit/controls/Control.h"

namespace kit {

// A line of text, or several, as large as the text unless it is given a size.
class Label : public Control {
public:
    explicit Label(std::string text = {});

    const std::string& text() const { return text_; }
    void setText(std::string text);
    void setHtml(std::string html);
    const TextFormat& format() const { return format_; }
    void setFormat(const TextFormat& format);
    void setWrap(bool wrap) { change(wrap_, wrap); }              // within the width that the label was given
    void setShrinks(bool shrinks) { change(shrinks_, shrinks); }  // a line too long for that width is written smaller
    void setOutline(Colour colour, float width);                  // 0: none
    TextField& field() { return *field_; }

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    void shrink(float room);

    std::string text_;
    std::shared_ptr<TextField> field_;
    TextFormat format_;
    bool wrap_ = false, shrinks_ = false;
};

}  // namespace kit
