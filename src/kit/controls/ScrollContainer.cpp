#include "kit/controls/ScrollContainer.h"

namespace kit {

ScrollContainer::ScrollContainer() : contents_(canvas().add<LayoutGroup>()) {}

Size ScrollContainer::layContents(const Given& view) {
    contents_->setWithin(view);
    return {contents_->width(), contents_->height()};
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
