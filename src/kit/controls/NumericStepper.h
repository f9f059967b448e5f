#pragma once

#include "kit/controls/Button.h"

namespace kit {

class TextInput;

// A number between a button that lowers and one that raises it; it can also be typed. It sends CHANGE.
class NumericStepper : public Control {
public:
    static constexpr std::string_view KIND = "numericStepper";
    static constexpr std::string_view INPUT = "numericStepperInput";  // the style name of its text input
    std::string_view kind() const override { return KIND; }

    struct Look {
        PerState<Skin> less = {}, more = {};
        float gap = 0;
    };

    NumericStepper(int minimum = 0, int maximum = 100, int value = 0);

    const Look& look() const { return look_; }
    Look& restyle() { return invalidate(), look_; }
    int value() const { return value_; }
    void setValue(int value);  // held within the ends; sends CHANGE when it changes
    void setRange(int minimum, int maximum);
    void setStep(int step) { step_ = step; }
    void setTyped(bool typed);  // else only the buttons change it

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;
    void onEnabled() override;

private:
    void takeTyped();

    Look look_;
    std::shared_ptr<Button> less_, more_;
    std::shared_ptr<TextInput> input_;
    int minimum_, maximum_, value_, step_ = 1;
};

}  // namespace kit
