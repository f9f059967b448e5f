#include "kit/controls/Button.h"

#include <algorithm>

#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"

namespace kit {
namespace {

constexpr int A_MOMENT = 300;  // ms, as long as a double tap may take

}  // namespace

Button::Button(std::string label) : label_(std::move(label)), text_(add<TextField>(label_)) {
    solid = true;
    text_->touchable = false;
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
}

void Button::setLabel(std::string label) {
    label_ = std::move(label);
    text_->setText(label_);
    invalidate();
}

void Button::trigger() {
    if (!enabled()) return;
    const auto self = shared_from_this();  // a handler may close the dialog that holds this button
    dispatch(Event::TRIGGERED);
    if (toggle_) setSelected(!selected_);
}

void Button::setMeaning(std::string meaning) {
    if (meaning == meaning_) return;
    const bool isFirst = std::exchange(meaning_, std::move(meaning)).empty();
    if (isFirst || !stage()) return;
    hasActed();
    stage()->letGo(*this);
}

void Button::hasActed() {
    deafUntil_ = Scheduler::current().clock().ticks() + A_MOMENT;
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
    if (!enabled() || (touch.phase == TouchPhase::Began && touch.time < deafUntil_)) return;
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

bool Button::iconComesFirst() const {
    return icon_ && (look_.iconPlace == IconPlace::Left || look_.iconPlace == IconPlace::Above);
}

// Icon and label as a row or a column, in the order in which they stand.
Arrangement Button::parts(const Given& room) const {
    const Rect written = label_.empty() ? Rect{} : text_->textBounds();
    std::vector<Size> sizes = {{written.right(), written.bottom()}};
    if (icon_) sizes.insert(iconComesFirst() ? sizes.begin() : sizes.end(), {icon_->width(), icon_->height()});
    const bool beside = look_.iconPlace == IconPlace::Left || look_.iconPlace == IconPlace::Right;
    const float gap = label_.empty() ? 0 : look_.gap;
    return arranged({.kind = beside ? Layout::Kind::Row : Layout::Kind::Column,
                     .gapX = gap,
                     .gapY = gap,
                     .padding = look_.padding,
                     .alignX = look_.alignX,
                     .alignY = look_.alignY},
                    sizes, room);
}

Size Button::measured(const Given&) {
    const Size content = parts({}).size;
    return {std::max(content.width, backgroundSize().width), std::max(content.height, backgroundSize().height)};
}

void Button::arrange(Size size) {
    const std::vector<Rect> places = parts({size.width, size.height}).places;
    const auto place = [](DisplayObject& part, const Rect& at, const Point& offset) {
        part.x = at.x + offset.x;
        part.y = at.y + offset.y;
    };
    place(*text_, places[iconComesFirst()], look_.labelOffset);
    if (icon_) place(*icon_, places[!iconComesFirst()], look_.iconOffset);
}

}  // namespace kit
