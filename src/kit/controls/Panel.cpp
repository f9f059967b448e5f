#include "kit/controls/Panel.h"

#include <algorithm>

namespace kit {

Panel::Panel(std::string title) : header_(add<Header>(std::move(title))), body_(add<ScrollContainer>()) {
    header_->addStyle(HEADER);
}

Size Panel::measured(const Given& given) {
    const float header = header_->height();
    body_->setSize({given.width, given.height ? std::optional(*given.height - header) : std::nullopt});
    return {std::max(header_->width(), body_->width()), header + body_->height()};
}

void Panel::arrange(Size size) {
    header_->setWidth(size.width);
    body_->y = header_->height();
    body_->setSize({size.width, size.height - header_->height()});
}

}  // namespace kit
