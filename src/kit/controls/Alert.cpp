#include "kit/controls/Alert.h"

#include <algorithm>

#include "kit/controls/PopUps.h"
#include "kit/display/Stage.h"

namespace kit {
namespace {

constexpr float MARGIN = 24;

}  // namespace

std::shared_ptr<Alert> Alert::show(Stage& stage, std::string message, std::string title,
                                   std::vector<ButtonGroup::Item> buttons) {
    auto alert = std::make_shared<Alert>(std::move(message), std::move(title), std::move(buttons));
    PopUps::show(stage, alert);
    return alert;
}

Alert::Alert(std::string message, std::string title, std::vector<ButtonGroup::Item> buttons)
    : header_(add<Header>(std::move(title))), message_(add<Label>(std::move(message))), buttons_(add<ButtonGroup>()) {
    header_->addStyle(HEADER);
    buttons_->addStyle(BUTTONS);
    buttons_->setLayout({.kind = Layout::Kind::Row, .gapX = MARGIN, .alignX = Align::Centre});
    for (ButtonGroup::Item& item : buttons)
        item.onTriggered = [this, call = std::move(item.onTriggered)] {
            PopUps::close(*this);
            if (call) call();
        };
    buttons_->setItems(buttons);
}

Size Alert::measured(const Given&) {
    const float widest = std::max({header_->width(), message_->width(), buttons_->width()});
    return {widest + 2 * MARGIN, header_->height() + message_->height() + buttons_->height() + 2 * MARGIN};
}

void Alert::arrange(Size size) {
    header_->setWidth(size.width);
    message_->x = (size.width - message_->width()) / 2;
    message_->y = header_->height();
    buttons_->x = (size.width - buttons_->width()) / 2;
    buttons_->y = size.height - buttons_->height() - MARGIN;
}

}  // namespace kit
