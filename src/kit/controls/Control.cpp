/*
 * Keeps a control's size and children in order lazily: setters only mark it invalid, and drawing,
 * hit testing or a question for its bounds makes it valid again. One such round runs prepare, then
 * measured for sides left open, stretches the background, and ends with arrange. The mark climbs
 * to the controls above, since their own size may depend on this one.
 */
#include "kit/controls/Control.h"

#include <algorithm>
#include <cmath>

#include "kit/display/Stage.h"

namespace kit {

void Control::addStyle(std::string_view style) {
    if (std::ranges::find(styles_, style) != styles_.end()) return;
    styles_.emplace_back(style);
    if (stage() && stage()->onJoin) stage()->onJoin(*this);
}

Rect Control::bounds() const {
    validate();
    return {0, 0, size_.width, size_.height};
}

void Control::setWidth(float width) {
    // The width is meant as seen from the parent, so it is divided by the scale: 100 at scale 0.5
    // is kept as 200. The lower limit avoids dividing by zero.
    setSize({width / std::max(std::abs(scaleX), 1e-6f), given_.height});
}

void Control::setHeight(float height) {
    setSize({given_.width, height / std::max(std::abs(scaleY), 1e-6f)});
}

void Control::setEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    onEnabled();
    invalidate();
}

bool Control::dress(Part& part, const Skin& skin, std::size_t index) {
    if (skin == part.skin) return false;
    if (part.picture) remove(*part.picture);
    part = {skin, skin.make()};
    if (!part.picture) return false;
    part.size = {part.picture->width(), part.picture->height()};
    part.picture->touchable = false;  // a touch belongs to the control, which may change the picture meanwhile
    insert(part.picture, index);
    return true;
}

void Control::invalidate() {
    // An invalid control has already passed the mark upwards, and changes made during prepare or
    // arrange belong to the round that is running.
    if (validating_ || !valid_) return;
    valid_ = false;
    for (Sprite* above = parent(); above; above = above->parent())
        if (auto* control = dynamic_cast<Control*>(above)) return control->invalidate();
}

void Control::validate() const {
    if (!valid_) const_cast<Control*>(this)->putInOrder();  // what is seen from outside does not change by it
}

void Control::putInOrder() {
    // Set before the work starts, so that asking for the control's bounds meanwhile does not begin
    // another round.
    valid_ = validating_ = true;
    const Size before = size_;
    prepare();
    // The minimum counts only for a side left open; a given side is taken as it is, even when
    // smaller.
    const Size needed = given_.width && given_.height ? Size{} : measured(given_).atLeast(minSize_);
    size_ = {given_.width.value_or(needed.width), given_.height.value_or(needed.height)};
    if (DisplayObject* behind = background()) {
        behind->setWidth(size_.width);
        behind->setHeight(size_.height);
    }
    arrange(size_);
    validating_ = false;
    // Sent after validating_ is cleared, so that a listener's changes can mark the control again.
    if (size_ != before) dispatch(Event::RESIZE);
}

Size Control::measured(const Given&) {
    Rect all;
    // The background is stretched to the control's last size; counting it would keep the control
    // from ever shrinking.
    for (const auto& child : children())
        if (child.get() != background()) all = all.united(child->boundsIn(*this));
    return Size{all.right(), all.bottom()}.atLeast(backgroundSize());
}

DisplayObject* Control::hit(Point own) {
    validate();
    if (DisplayObject* child = Sprite::hit(own)) return child;
    if (!solid && !background()) return nullptr;
    // A control 30 wide with a minimum touch width of 44 gains 7 on either side.
    const float moreX = std::max(0.f, minTouch_.width - size_.width) / 2;
    const float moreY = std::max(0.f, minTouch_.height - size_.height) / 2;
    const Rect area = {-moreX, -moreY, size_.width + 2 * moreX, size_.height + 2 * moreY};
    return area.contains(own) ? this : nullptr;
}

void Control::draw(Painter& painter, const Brush& brush) {
    validate();
    Sprite::draw(painter, brush);
}

}  // namespace kit
