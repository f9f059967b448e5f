#pragma once

#include "kit/controls/Button.h"

namespace kit {

// On or off: a thumb that lies at the right or the left end of a track. It sends CHANGE.
class ToggleSwitch : public Control {
public:
    struct Look {
        Skin track, thumb;
        TextFormat onFormat = {}, offFormat = {};
        Paddings padding = {};
    };

    explicit ToggleSwitch(std::string onText = "ON", std::string offText = "OFF");

    Look& restyle() { return invalidate(), look_; }
    bool isOn() const { return on_; }
    void setOn(bool on);

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    Look look_;
    std::string texts_[2];  // off, on
    std::shared_ptr<TextField> text_;
    Part thumb_;
    bool on_ = false;
};

}  // namespace kit
