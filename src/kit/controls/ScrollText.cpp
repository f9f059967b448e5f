#include "kit/controls/ScrollText.h"

namespace kit {

ScrollText::ScrollText(std::string text) : field_(canvas().add<TextField>(std::move(text))) {}

void ScrollText::setText(std::string text) {
    field_->setText(std::move(text));
    invalidate();
}

void ScrollText::setHtml(std::string html) {
    field_->setHtml(std::move(html));
    invalidate();
}

void ScrollText::setFormat(const TextFormat& format) {
    field_->setFormat(format);
    invalidate();
}

Size ScrollText::layContents(const Given& view) {
    field_->setWrap(view.width);
    field_->setBox(view.width, std::nullopt);
    const Rect written = field_->textBounds();
    return {written.right(), written.bottom()};
}

}  // namespace kit
