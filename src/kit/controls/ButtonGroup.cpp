/*
 * Builds one button per item and stretches them to the column's width before the base class lays
 * them out.
 */
#include "kit/controls/ButtonGroup.h"

namespace kit {

ButtonGroup::ButtonGroup() {
    setLayout({.kind = Layout::Kind::Column});
}

void ButtonGroup::setItems(const std::vector<Item>& items) {
    for (const auto& button : buttons_) remove(*button);
    buttons_.clear();
    for (const Item& item : items) {
        auto button = std::make_shared<Button>(item.label);
        if (!style_.empty()) button->addStyle(style_);
        // The listener holds its own copy of the callback, so the item list need not outlive this
        // call.
        button->on(Event::TRIGGERED, [call = item.onTriggered](const Event&) {
            if (call) call();
        });
        buttons_.push_back(add(button));
    }
}

void ButtonGroup::setButtonStyle(std::string_view style) {
    style_ = style;
    for (const auto& button : buttons_) button->addStyle(style_);
}

void ButtonGroup::arrange(Size size) {
    // Each button's invalidate() stops at this group, which is validating already, so the new
    // widths start no second round.
    if (layout().kind == Layout::Kind::Column)
        for (const auto& button : buttons_) button->setWidth(size.width - layout().padding.across());
    LayoutGroup::arrange(size);
}

}  // namespace kit
