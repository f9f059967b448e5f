#include "kit/controls/ToggleSwitch.h"

#include <algorithm>

namespace kit {

ToggleSwitch::ToggleSwitch(std::string onText, std::string offText)
    : texts_{std::move(offText), std::move(onText)}, text_(add<TextField>()) {
    solid = true;
    text_->touchable = false;
    onTap(life(), [this] {
        if (enabled()) setOn(!on_);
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
    dress(thumb_, look_.thumb, count());
}

Size ToggleSwitch::measured(const Given&) {
    const Rect text = text_->textBounds();
    const Size track = backgroundSize(), thumb = thumb_.size;
    return {std::max(text.right() + thumb.width + look_.padding.across(), track.width),
            std::max({text.bottom(), thumb.height, track.height}) + look_.padding.upright()};
}

void ToggleSwitch::arrange(Size size) {
    const Rect text = text_->textBounds();
    const float thumb = thumb_.size.width, room = size.width - look_.padding.across() - thumb;
    text_->x = look_.padding.left + (on_ ? 0 : thumb) + (room - text.right()) / 2;
    text_->y = (size.height - text.bottom()) / 2;
    if (!thumb_.picture) return;
    thumb_.picture->x = look_.padding.left + (on_ ? room : 0);
    thumb_.picture->y = (size.height - thumb_.size.height) / 2;
}

}  // namespace kit
