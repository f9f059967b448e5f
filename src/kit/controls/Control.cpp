#include "kit/controls/Control.h"

#include <algorithm>
#include <cmath>

#include "kit/display/Stage.h"

namespace kit {

void Control::addStyle(std::string_view style) {
    if (hasStyle(style)) return;
    styles_.emplace_back(style);
    dressAgain();
}

void Control::setStyle(std::string_view style) {
    if (styles_.size() == 1 && styles_.front() == style) return;
    styles_.assign(1, std::string(style));
    dressAgain();
}

bool Control::hasStyle(std::string_view style) const {
    return std::find(styles_.begin(), styles_.end(), style) != styles_.end();
}

void Control::dressAgain() {
    if (stage() && stage()->onJoin) stage()->onJoin(*this);
}

Rect Control::bounds() const {
    validate();
    return {0, 0, size_.width, size_.height};
}

void Control::setWidth(float width) {
    setSize({width / std::max(std::abs(scaleX), 1e-6f), given_.height});
}

void Control::setHeight(float height) {
    setSize({given_.width, height / std::max(std::abs(scaleY), 1e-6f)});
}

void Control::setSize(Given size) {
    if (size == given_) return;
    given_ = size;
    invalidate();
}

void Control::setMinSize(float width, float height) {
    minSize_ = {width, height};
    invalidate();
}

void Control::setMinTouch(float width, float height) {
    minTouch_ = {width, height};
}

void Control::setEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    onEnabled();
    invalidate();
}

void Control::setBackground(const Skin& skin) {
    if (skin == backgroundSkin_) return;
    backgroundSkin_ = skin;
    if (background_) remove(*background_);
    background_ = skin.make();
    backgroundSize_ = background_ ? Size{background_->width(), background_->height()} : Size{};
    if (background_) {
        background_->touchable = false;  // a touch belongs to the control, which may change its picture meanwhile
        insert(background_, 0);
    }
    invalidate();
}

void Control::invalidate() {
    if (validating_ || !valid_) return;
    valid_ = false;
    for (Sprite* above = parent(); above; above = above->parent())
        if (auto* control = dynamic_cast<Control*>(above)) return control->invalidate();
}

void Control::validate() const {
    if (!valid_) const_cast<Control*>(this)->putInOrder();  // what is seen from outside does not change by it
}

void Control::putInOrder() {
    valid_ = validating_ = true;
    const Size before = size_;
    prepare();
    const Size needed = given_.width && given_.height ? Size{} : measured(given_);
    size_ = {given_.width.value_or(std::max(needed.width, minSize_.width)),
             given_.height.value_or(std::max(needed.height, minSize_.height))};
    if (background_) {
        background_->setWidth(size_.width);
        background_->setHeight(size_.height);
    }
    arrange(size_);
    validating_ = false;
    if (size_ != before) dispatch(Event::RESIZE);
}

Size Control::measured(const Given&) {
    Rect all;
    for (const auto& child : children())
        if (child != background_) all = all.united(child->boundsIn(*this));
    return {std::max(all.right(), backgroundSize_.width), std::max(all.bottom(), backgroundSize_.height)};
}

DisplayObject* Control::hit(Point own) {
    validate();
    if (DisplayObject* child = Sprite::hit(own)) return child;
    if (!solid && !background_) return nullptr;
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
