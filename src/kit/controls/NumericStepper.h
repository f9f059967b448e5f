#pragma once

#include "kit/controls/Button.h"
#include "kit/controls/LayoutGroup.h"

namespace kit {

class TextInput;

// A number between a button that lowers and one that raises it; it can also be typed. It sends CHANGE.
class NumericStepper : public LayoutGroup {
public:
    static constexpr std::string_view INPUT = "numericStepperInput";  // the style name of its text input

    struct Look {
        PerState<Skin> less = {}, more = {};
    };

    NumericStepper(int minimum = 0, int maximum = 100, int value = 0);

    Look& restyle() { return invalidate(), look_; }
    int value() const { return value_; }
    void setValue(int value);  // held within the ends; sends CHANGE when it changes
    void setRange(int minimum, int maximum);
    void setTyped(bool typed);  // else only the buttons change it

protected:
    void prepare() override;
    void arrange(Size size) override;
    void onEnabled() override;

private:
    void takeTyped();

    Look look_;
    std::shared_ptr<Button> less_;  // in the order in which they stand
    std::shared_ptr<TextInput> input_;
    std::shared_ptr<Button> more_;
    int minimum_, maximum_, value_;
};

}  // namespace kit
