#include "kit/controls/Slider.h"

#include <algorithm>
#include <cmath>

namespace kit {

Slider::Slider(double minimum, double maximum, double value) : minimum_(minimum), maximum_(maximum), value_(value) {
    solid = true;
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
}

void Slider::setValue(double value) {
    value = std::clamp(value, minimum_, std::max(minimum_, maximum_));
    if (value == value_) return;
    value_ = value;
    invalidate();
    dispatch(Event::CHANGE);
}

void Slider::setRange(double minimum, double maximum) {
    minimum_ = minimum;
    maximum_ = maximum;
    invalidate();
    setValue(value_);
}

void Slider::touched(const Touch& touch) {
    if (!enabled() || touch.phase == TouchPhase::Hover) return;
    const float finger = touch.at(*this).x;
    const float length = static_cast<float>(width() / std::abs(scaleX)) - thumb_.size.width;
    if (touch.phase == TouchPhase::Began && !finger_) {
        finger_ = touch.id;
        const float middle = thumb_.picture ? thumb_.picture->x + thumb_.size.width / 2 : 0;
        grip_ = std::abs(finger - middle) <= thumb_.size.width / 2 ? finger - middle : 0;  // on the track: jump there
    }
    if (finger_ != touch.id) return;
    if (length > 0 && touch.phase != TouchPhase::Cancelled)
        setValue(minimum_ + (finger - grip_ - thumb_.size.width / 2) / length * (maximum_ - minimum_));
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled) finger_.reset();
}

void Slider::prepare() {
    dress(above_, look_.above, 0);
    dress(below_, look_.below, 1);
    dress(thumb_, look_.thumb, 2);
}

Size Slider::measured(const Given&) {
    return above_.size.atLeast(below_.size).atLeast(thumb_.size);
}

void Slider::arrange(Size size) {
    const double part = maximum_ > minimum_ ? (value_ - minimum_) / (maximum_ - minimum_) : 0;
    const float middle = thumb_.size.width / 2 + static_cast<float>(part) * (size.width - thumb_.size.width);
    if (thumb_.picture) {
        thumb_.picture->x = middle - thumb_.size.width / 2;
        thumb_.picture->y = (size.height - thumb_.size.height) / 2;
    }
    for (Part* track : {&above_, &below_}) {
        if (!track->picture) continue;
        track->picture->y = (size.height - track->size.height) / 2;
        track->picture->setWidth(size.width);
    }
    // Both tracks have round ends, so the lower one is laid over the whole of the other and cut at the thumb.
    if (below_.picture) below_.picture->setWidth(std::max(middle, std::min(size.width, 20.f)));
}

}  // namespace kit
