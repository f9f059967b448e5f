#include "kit/controls/TextRow.h"

#include <algorithm>

#include "kit/controls/Label.h"

namespace kit {
namespace {

constexpr float SIDE = 16, LEAST_HEIGHT = 52, GAP = 12;

}  // namespace

TextRow::TextRow() : text_(add<Label>()), accessory_(add<Label>()) {
    accessory_->addStyle(ACCESSORY);
}

void TextRow::show(const TextEntry& entry) {
    text_->setText(entry.text);
    accessory_->setText(entry.accessory);
    if (icon_) remove(*icon_);
    icon_ = entry.opensMore ? opensMoreIcon.make() : nullptr;
    if (icon_) add(icon_);
}

void TextRow::onSelected() {
    setBackground(selected() ? selectedBackground : Skin());
}

Size TextRow::measured(const Given&) {
    const float end = accessory_->width() + (icon_ ? icon_->width() + GAP : 0);
    return {text_->width() + end + GAP + 2 * SIDE, std::max(LEAST_HEIGHT, text_->height())};
}

void TextRow::arrange(Size size) {
    const auto middle = [&](DisplayObject& part) { part.y = (size.height - part.height()) / 2; };
    text_->x = SIDE;
    middle(*text_);
    float right = size.width - SIDE;
    if (icon_) {
        icon_->x = right - icon_->width();
        right = icon_->x - GAP;
        middle(*icon_);
    }
    accessory_->x = right - accessory_->width();
    middle(*accessory_);
}

}  // namespace kit
