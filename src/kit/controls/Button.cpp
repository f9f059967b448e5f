/*
 * Turns touches into a pressed or hovered look and into taps, and lays out an icon beside a label.
 * `touched` keeps the flags that `state` ranks, and `prepare` picks skins, icon and text format by
 * that state. `measured` and `arrange` both go through `parts`, so size and places agree.
 */
#include "kit/controls/Button.h"

#include <algorithm>

#include "kit/display/Stage.h"

namespace kit {
Button::Button(std::string label) : text_(add<TextField>(std::move(label))) {
    solid = true;
    text_->touchable = false;
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
}

void Button::setLabel(std::string label) {
    text_->setText(std::move(label));
    invalidate();
}

void Button::trigger() {
    if (!enabled()) return;
    const auto self = shared_from_this();  // a handler may close the dialog that holds this button
    dispatch(Event::TRIGGERED);
    // The selection flips after the handlers of TRIGGERED ran, so they still see the old one;
    // CHANGE follows.
    if (toggle_) setSelected(!selected_);
}

void Button::setMeaning(std::string meaning) {
    if (meaning == meaning_) return;
    // A first meaning is merely stored. Going from one meaning to another on the stage also calls
    // `letGo` for this button.
    const bool isFirst = std::exchange(meaning_, std::move(meaning)).empty();
    if (isFirst || !stage()) return;
    stage()->letGo(*this);
}

void Button::setSelected(bool selected) {
    // Setting the same value sends no event, so handlers that set each other's buttons come to
    // rest.
    if (selected_ == selected) return;
    setSelectedSilently(selected);
    dispatch(Event::CHANGE);
}

ButtonState Button::state() const {
    if (!enabled()) return ButtonState::Disabled;
    if (pressed_) return ButtonState::Pressed;
    return hovered_ ? ButtonState::Hover : ButtonState::Normal;
}

// Forgets a press under way, so it can't end as a tap later.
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
    // Must come before `isDown` is asked, as it takes in the touch. `trigger` comes last, when the
    // flags are settled, since handlers may change or close things.
    const bool tapped = tap_.ended(touch, *this);
    pressed_ = tap_.isDown() && touch.isOn(*this);
    if (touch.phase == TouchPhase::Hover) hovered_ = touch.isOn(*this);
    if (pressed_ != wasPressed || hovered_ != wasHovered) invalidate();
    if (tapped) trigger();
}

void Button::prepare() {
    const auto skin = [this](const PerState<Skin>& skins) {
        const Skin* now = skins.at(state(), selected_);
        return now ? *now : Skin();
    };
    setBackground(skin(look_.skins));
    dress(icon_, skin(look_.icons), background() ? 1 : 0);
    // Without a format for this state the label keeps the one it had, while a missing skin is
    // replaced by an empty one.
    if (const TextFormat* format = look_.formats.at(state(), selected_)) text_->setFormat(*format);
}

// The icon, where there is one, and the label.
Arrangement Button::parts(const Given& room) const {
    const Rect written = label().empty() ? Rect{} : text_->textBounds();
    // Right and bottom edges, not width and height: they include the space before the letters, as
    // `arrange` places the whole field. The label stays in the list even when empty, so it is
    // `back()` and an icon is `front()`.
    std::vector<Size> sizes = {{written.right(), written.bottom()}};
    if (icon_.picture) sizes.insert(sizes.begin(), icon_.size);
    return arranged({.kind = Layout::Kind::Row,
                     .gapX = label().empty() ? 0 : look_.gap,
                     .padding = look_.padding,
                     .alignX = look_.align,
                     .alignY = VerticalAlign::Middle},
                    sizes, room);
}

Size Button::measured(const Given&) {
    return parts({}).size.atLeast(backgroundSize());
}

void Button::arrange(Size size) {
    const std::vector<Rect> places = parts({size.width, size.height}).places;
    text_->x = places.back().x;
    // `labelLower` shifts the label alone and adds nothing to the measured size.
    text_->y = places.back().y + look_.labelLower;
    if (!icon_.picture) return;
    icon_.picture->x = places.front().x;
    icon_.picture->y = places.front().y;
}

}  // namespace kit
