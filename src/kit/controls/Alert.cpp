/*
 * Stacks a header, a message and a row of buttons, and makes each button close the alert.
 * `measured` adds up what the parts need, and `arrange` places them in the size that results.
 */
#include "kit/controls/Alert.h"

#include <algorithm>

#include "kit/controls/PopUps.h"

namespace kit {
namespace {

constexpr float BETWEEN_BUTTONS = 24;

}  // namespace

Alert::Alert(std::string message, std::string title, std::vector<ButtonGroup::Item> buttons)
    : header_(add<Header>(std::move(title))), message_(add<Label>(std::move(message))), buttons_(add<ButtonGroup>()) {
    header_->addStyle(HEADER);
    buttons_->addStyle(BUTTONS);
    buttons_->setLayout({.kind = Layout::Kind::Row, .gapX = BETWEEN_BUTTONS, .alignX = Align::Centre});
    for (ButtonGroup::Item& item : buttons)
        item.onTriggered = [this, call = std::move(item.onTriggered)] {
            // Closes first, so the button's own handler runs after the alert was told to go. A
            // button without a handler just closes.
            PopUps::close(*this);
            if (call) call();
        };
    buttons_->setItems(buttons);
}

// Otherwise `measured` would take the width set by `arrange` for the header's own need, and the
// alert could not get narrower.
void Alert::prepare() {
    header_->setSize({});  // it was as wide as the alert
}

Size Alert::measured(const Given&) {
    const float widest = std::max({header_->width(), message_->width(), buttons_->width()});
    return {widest + look_.padding.across(),
            header_->height() + message_->height() + buttons_->height() + 2 * look_.gap + look_.padding.upright()};
}

void Alert::arrange(Size size) {
    header_->y = look_.padding.top;
    header_->setWidth(size.width);
    buttons_->x = (size.width - buttons_->width()) / 2;
    buttons_->y = size.height - look_.padding.bottom - buttons_->height();
    const float top = header_->y + header_->height();
    message_->x = (size.width - message_->width()) / 2;
    // Centres the message in what is left. At the measured size that is `gap` on both sides; 40
    // more in height add 20 to each.
    message_->y = top + (buttons_->y - top - message_->height()) / 2;
}

}  // namespace kit
