/*
 * Centres a title on the whole header, with a row of items at either end, and takes its look over
 * anew in each round.
 */
#include "kit/controls/Header.h"

#include <algorithm>

namespace kit {

Header::Header(std::string title)
    : left_(add<LayoutGroup>()), right_(add<LayoutGroup>()), title_(add<TextField>(std::move(title))) {}

void Header::prepare() {
    setBackground(look_.background);
    title_->setFormat(look_.format);
    const Layout beside = {.kind = Layout::Kind::Row, .gapX = look_.gap, .alignY = VerticalAlign::Middle};
    left_->setLayout(beside);
    right_->setLayout(beside);
}

Size Header::measured(const Given&) {
    // The wider side counts twice, because the title stays in the middle. Sides of 30 and 50, a
    // title of 100 and a titleGap of 10 need 100 + 100 + 20 = 220 without paddings.
    const float sides = 2 * std::max(left_->width(), right_->width());
    const float height = std::max({left_->height(), right_->height(), title_->height()});
    return {title_->width() + (sides > 0 ? sides + 2 * look_.titleGap : 0) + look_.padding.across(),
            height + look_.padding.upright()};
}

void Header::arrange(Size size) {
    left_->x = look_.padding.left;
    right_->x = size.width - look_.padding.right - right_->width();
    title_->x = (size.width - title_->width()) / 2;
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{left_.get(), right_.get(), title_.get()})
        part->y = (size.height - part->height()) / 2;
}

}  // namespace kit
