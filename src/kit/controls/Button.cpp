#include "kit/controls/Button.h"

#include <algorithm>

namespace kit {

Button::Button(std::string label) : label_(std::move(label)), text_(add<TextField>(label_)) {
    solid = true;
    text_->touchable = false;
    onTouch([this](const Touch& touch) { touched(touch); });
}

void Button::setLabel(std::string label) {
    label_ = std::move(label);
    text_->setText(label_);
    invalidate();
}

Button::Look& Button::restyle() {
    invalidate();
    return look_;
}

void Button::trigger() {
    if (!enabled()) return;
    const auto self = shared_from_this();  // a handler may close the dialog that holds this button
    dispatch(Event::TRIGGERED);
    if (toggle_) setSelected(!selected_);
}

void Button::setSelected(bool selected) {
    if (selected_ == selected) return;
    setSelectedSilently(selected);
    dispatch(Event::CHANGE);
}

void Button::setSelectedSilently(bool selected) {
    selected_ = selected;
    invalidate();
}

ButtonState Button::state() const {
    if (!enabled()) return ButtonState::Disabled;
    if (pressed_) return ButtonState::Pressed;
    return hovered_ ? ButtonState::Hover : ButtonState::Normal;
}

void Button::addBelowLabel(std::shared_ptr<DisplayObject> child) {
    insert(std::move(child), *indexOf(icon_ ? *icon_ : *text_));
}

void Button::onEnabled() {
    tap_ = {};
    pressed_ = hovered_ = false;
}

void Button::onRemovedFromStage() {
    onEnabled();
    invalidate();
}

void Button::touched(const Touch& touch) {
    if (!enabled()) return;
    const bool wasPressed = pressed_, wasHovered = hovered_;
    const bool tapped = tap_.ended(touch, *this);
    pressed_ = tap_.isDown() && touch.isOn(*this);
    if (touch.phase == TouchPhase::Hover) hovered_ = touch.isOn(*this);
    if (pressed_ != wasPressed || hovered_ != wasHovered) invalidate();
    if (tapped) trigger();
}

void Button::prepare() {
    const Skin* skin = look_.skins.at(state(), selected_);
    setBackground(skin ? *skin : Skin());
    const Skin* icon = look_.icons.at(state(), selected_);
    showIcon(icon ? *icon : Skin());
    if (const TextFormat* format = look_.formats.at(state(), selected_)) text_->setFormat(*format);
}

void Button::showIcon(const Skin& skin) {
    if (skin == iconSkin_) return;
    iconSkin_ = skin;
    if (icon_) remove(*icon_);
    icon_ = skin.make();
    if (!icon_) return;
    icon_->touchable = false;
    insert(icon_, *indexOf(*text_));
}

Size Button::contentSize() const {
    const Rect written = label_.empty() ? Rect{} : text_->textBounds();
    if (!icon_) return {written.right(), written.bottom()};
    const float gap = label_.empty() ? 0 : look_.gap;
    if (look_.iconPlace == IconPlace::Left || look_.iconPlace == IconPlace::Right)
        return {icon_->width() + gap + written.right(), std::max(icon_->height(), written.bottom())};
    return {std::max(icon_->width(), written.right()), icon_->height() + gap + written.bottom()};
}

Size Button::measured(const Given&) {
    const Size content = contentSize();
    return {std::max(content.width + look_.padding.across(), backgroundSize().width),
            std::max(content.height + look_.padding.upright(), backgroundSize().height)};
}

void Button::arrange(Size size) {
    const Size content = contentSize();
    const Paddings& padding = look_.padding;
    const float left = padding.left + aligned(look_.alignX, size.width - padding.across(), content.width);
    const float top = padding.top + aligned(look_.alignY, size.height - padding.upright(), content.height);
    const Rect written = text_->textBounds();
    const bool beside = look_.iconPlace == IconPlace::Left || look_.iconPlace == IconPlace::Right;

    Point text = {left, top};
    if (icon_) {
        Point icon = {left, top};
        if (look_.iconPlace == IconPlace::Left) text.x = left + content.width - written.right();
        if (look_.iconPlace == IconPlace::Right) icon.x = left + content.width - icon_->width();
        if (look_.iconPlace == IconPlace::Above) text.y = top + content.height - written.bottom();
        if (look_.iconPlace == IconPlace::Below) icon.y = top + content.height - icon_->height();
        (beside ? icon.y : icon.x) +=
            beside ? (content.height - icon_->height()) / 2 : (content.width - icon_->width()) / 2;
        (beside ? text.y : text.x) +=
            beside ? (content.height - written.bottom()) / 2 : (content.width - written.right()) / 2;
        icon_->x = icon.x + look_.iconOffset.x;
        icon_->y = icon.y + look_.iconOffset.y;
    }
    text_->x = text.x + look_.labelOffset.x;
    text_->y = text.y + look_.labelOffset.y;
}

}  // namespace kit
