#pragma once

#include "kit/controls/Button.h"

namespace kit {

// A value between two ends, chosen by dragging a thumb along a track. It sends CHANGE at every move.
class Slider : public Control {
public:
    struct Look {
        Skin thumb = {};
        Skin below = {}, above = {};  // the track up to the thumb, and from there on
    };

    Slider(double minimum = 0, double maximum = 1, double value = 0);

    Look& restyle() { return invalidate(), look_; }
    double value() const { return value_; }
    void setValue(double value);  // held within the ends; sends CHANGE when it changes
    void setRange(double minimum, double maximum);

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    void touched(const Touch& touch);

    Look look_;
    Part above_, below_, thumb_;
    double minimum_, maximum_, value_;
    std::optional<int> finger_;
    float grip_ = 0;  // from the thumb's middle to the finger
};

}  // namespace kit
