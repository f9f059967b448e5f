#include "kit/controls/ToggleSwitch.h"

#include <algorithm>

namespace kit {

ToggleSwitch::ToggleSwitch(std::string onText, std::string offText)
    : texts_{std::move(offText), std::move(onText)}, text_(add<TextField>()) {
    solid = true;
    text_->touchable = false;
    onTouch(life(), [this](const Touch& touch) {
        if (tap_.ended(touch, *this) && enabled()) setOn(!on_);
    });
}

void ToggleSwitch::setOn(bool on) {
    if (on_ == on) return;
    on_ = on;
    invalidate();
    dispatch(Event::CHANGE);
}

void ToggleSwitch::prepare() {
    setBackground(look_.track);
    text_->setFormat(on_ ? look_.onFormat : look_.offFormat);
    text_->setText(texts_[on_]);
    if (look_.thumb == thumbSkin_) return;
    thumbSkin_ = look_.thumb;
    if (thumb_) remove(*thumb_);
    thumb_ = thumbSkin_.make();
    if (thumb_) add(thumb_)->touchable = false;
}

Size ToggleSwitch::measured(const Given&) {
    const Rect text = text_->textBounds();
    const float thumb = thumb_ ? thumb_->width() : 0, thumbHeight = thumb_ ? thumb_->height() : 0;
    return {std::max(text.right() + thumb + look_.padding.across(), backgroundSize().width),
            std::max({text.bottom(), thumbHeight, backgroundSize().height}) + look_.padding.upright()};
}

void ToggleSwitch::arrange(Size size) {
    const Rect text = text_->textBounds();
    const float thumb = thumb_ ? thumb_->width() : 0;
    const float room = size.width - look_.padding.across() - thumb;
    text_->x = look_.padding.left + (on_ ? 0 : thumb) + (room - text.right()) / 2;
    text_->y = (size.height - text.bottom()) / 2;
    if (!thumb_) return;
    thumb_->x = look_.padding.left + (on_ ? room : 0);
    thumb_->y = (size.height - thumb_->height()) / 2;
}

}  // namespace kit
