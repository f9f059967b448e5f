#include "kit/controls/PageIndicator.h"

#include <algorithm>

namespace kit {

PageIndicator::PageIndicator() {
    solid = true;
    setLayout({.kind = Layout::Kind::Row, .alignX = Align::Centre, .alignY = VerticalAlign::Middle});
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
}

void PageIndicator::setPages(int pages) {
    pages_ = std::max(pages, 0);
    page_ = std::clamp(page_, 0, std::max(pages_ - 1, 0));
    invalidate();
}

void PageIndicator::setPage(int page) {
    page = std::clamp(page, 0, std::max(pages_ - 1, 0));
    if (page == page_) return;
    page_ = page;
    invalidate();
    dispatch(Event::CHANGE);
}

void PageIndicator::touched(const Touch& touch) {
    if (!enabled() || touch.taps == 0 || count() == 0) return;
    const DisplayObject& dot = *children()[static_cast<std::size_t>(page_)];
    const float tapped = touch.at(*this).x;
    if (tapped < dot.x) setPage(page_ - 1);
    if (tapped > dot.x + dot.width()) setPage(page_ + 1);
}

void PageIndicator::prepare() {
    removeAll();
    for (int i = 0; i < pages_; ++i)
        if (const auto dot = (i == page_ ? look_.selected : look_.normal).make()) add(dot)->touchable = false;
}

}  // namespace kit
