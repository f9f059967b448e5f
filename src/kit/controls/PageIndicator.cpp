#include "kit/controls/PageIndicator.h"

#include <algorithm>

namespace kit {

PageIndicator::PageIndicator() {
    solid = true;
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
    if (!enabled() || touch.phase != TouchPhase::Ended || touch.taps == 0 || dots_.empty()) return;
    const float current = dots_[static_cast<std::size_t>(page_)]->x, tapped = touch.at(*this).x;
    if (tapped < current) setPage(page_ - 1);
    if (tapped > current + dots_[static_cast<std::size_t>(page_)]->width()) setPage(page_ + 1);
}

void PageIndicator::prepare() {
    for (const auto& dot : dots_) remove(*dot);
    dots_.clear();
    for (int i = 0; i < pages_; ++i)
        if (auto dot = (i == page_ ? look_.selected : look_.normal).make()) {
            dot->touchable = false;
            dots_.push_back(add(dot));
        }
}

Arrangement PageIndicator::arrangement(const Given& given) const {
    std::vector<Size> sizes;
    for (const auto& dot : dots_) sizes.push_back({dot->width(), dot->height()});
    const Layout layout = {.kind = Layout::Kind::Row,
                           .gapX = look_.gap,
                           .padding = look_.padding,
                           .alignX = Align::Centre,
                           .alignY = VerticalAlign::Middle};
    return arranged(layout, sizes, given);
}

Size PageIndicator::measured(const Given& given) {
    return arrangement(given).size;
}

void PageIndicator::arrange(Size size) {
    const std::vector<Rect> places = arrangement({size.width, size.height}).places;
    for (std::size_t i = 0; i < dots_.size(); ++i) {
        dots_[i]->x = places[i].x;
        dots_[i]->y = places[i].y;
    }
}

}  // namespace kit
