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
    dress(icon_, entry.opensMore ? opensMoreIcon : Skin(), count());
}

void TextRow::onSelected() {
    setBackground(selected() ? selectedBackground : Skin());
}

Size TextRow::measured(const Given&) {
    const float end = accessory_->width() + (icon_.picture ? icon_.size.width + GAP : 0);
    return {text_->width() + end + GAP + 2 * SIDE, std::max(LEAST_HEIGHT, text_->height())};
}

void TextRow::arrange(Size size) {
    const auto middle = [&](DisplayObject& part) { part.y = (size.height - part.height()) / 2; };
    text_->x = SIDE;
    middle(*text_);
    float right = size.width - SIDE;
    if (icon_.picture) {
        icon_.picture->x = right - icon_.size.width;
        right = icon_.picture->x - GAP;
        middle(*icon_.picture);
    }
    accessory_->x = right - accessory_->width();
    middle(*accessory_);
}

}  // namespace kit
