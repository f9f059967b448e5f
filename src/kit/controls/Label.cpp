#include "kit/controls/Label.h"

#include <algorithm>
#include <cmath>

namespace kit {

Label::Label(std::string text) : text_(std::move(text)), field_(add<TextField>(text_)), format_(field_->format()) {}

void Label::setText(std::string text) {
    text_ = std::move(text);
    field_->setText(text_);
    invalidate();
}

void Label::setHtml(std::string html) {
    text_ = std::move(html);
    field_->setHtml(text_);
    invalidate();
}

void Label::setFormat(const TextFormat& format) {
    format_ = format;
    field_->setFormat(format);
    invalidate();
}

void Label::setOutline(Colour colour, float width) {
    field_->setOutline(colour, width);
    invalidate();
}

// Smaller as long as it can be read, then narrower; and in the middle of the line that it would have filled.
void Label::shrink(float room) {
    constexpr float LEAST = 0.6F;  // of its size, to be read
    field_->setFormat(format_);
    field_->scaleX = 1, field_->y = 0;
    const Rect whole = field_->textBounds();
    if (whole.width <= room) return;
    TextFormat smaller = format_;
    smaller.size = std::max(std::floor(format_.size * room / whole.width), format_.size * LEAST);
    field_->setFormat(smaller);
    const Rect written = field_->textBounds();
    field_->scaleX = std::min(1.F, room / written.width);
    field_->y = (whole.height - written.height) / 2;
}

void Label::prepare() {
    if (shrinks_ && !wrap_ && given().width) shrink(*given().width);
}

Size Label::measured(const Given& given) {
    field_->setWrap(wrap_ ? given.width : std::nullopt);
    const Rect written = field_->textBounds();
    return {written.right(), 2 * field_->y + written.bottom()};
}

void Label::arrange(Size size) {
    field_->setWrap(wrap_ && given().width ? given().width : std::nullopt);
    // A text that is too long for its label runs over the edges, as its alignment has it, and is not cut.
    const float width = std::max(size.width, field_->textBounds().width * field_->scaleX);
    field_->setBox(width / field_->scaleX, std::nullopt);
    field_->x = aligned(format().align, size.width, width);
}

}  // namespace kit
