#include "kit/controls/NumericStepper.h"

#include <algorithm>
#include <charconv>

#include "kit/controls/TextInput.h"

namespace kit {

NumericStepper::NumericStepper(int minimum, int maximum, int value)
    : less_(add<Button>()),
      input_(add<TextInput>(std::to_string(value))),
      more_(add<Button>()),
      minimum_(minimum),
      maximum_(maximum),
      value_(value) {
    setLayout({.kind = Layout::Kind::Row, .alignY = VerticalAlign::Middle});
    less_->name = "less", more_->name = "more";
    input_->addStyle(INPUT);
    less_->on(Event::TRIGGERED, [this](const Event&) { setValue(value_ - 1); });
    more_->on(Event::TRIGGERED, [this](const Event&) { setValue(value_ + 1); });
    input_->on(Event::FOCUS_OUT, [this](const Event&) { takeTyped(); });
    input_->on(Event::ENTER, [this](const Event&) { takeTyped(); });
}

void NumericStepper::setValue(int value) {
    value = std::clamp(value, minimum_, std::max(minimum_, maximum_));
    const bool changes = value != value_;
    value_ = value;
    input_->setText(std::to_string(value_));
    less_->setEnabled(enabled() && value_ > minimum_);
    more_->setEnabled(enabled() && value_ < maximum_);
    if (changes) dispatch(Event::CHANGE);
}

void NumericStepper::setRange(int minimum, int maximum) {
    minimum_ = minimum;
    maximum_ = maximum;
    setValue(value_);
}

void NumericStepper::setTyped(bool typed) {
    input_->touchable = typed;
}

void NumericStepper::takeTyped() {
    const std::string& text = input_->text();
    int typed = value_;
    const auto result = std::from_chars(text.data(), text.data() + text.size(), typed);
    const bool isTooLong = result.ec == std::errc::result_out_of_range;
    setValue(!isTooLong ? typed : text.starts_with('-') ? minimum_ : maximum_);
}

void NumericStepper::onEnabled() {
    input_->setEnabled(enabled());
    setValue(value_);
}

void NumericStepper::prepare() {
    less_->restyle().skins = look_.less;
    more_->restyle().skins = look_.more;
}

void NumericStepper::arrange(Size size) {
    input_->setWidth(size.width - less_->width() - more_->width());
    LayoutGroup::arrange(size);
}

}  // namespace kit
