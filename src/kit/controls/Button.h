#pragma once

#include "kit/controls/Control.h"
#include "kit/controls/Tap.h"

namespace kit {

// Something to tap: a skin, an icon and a label, each with its own look for each state. It sends TRIGGERED when it is
// tapped. As a toggle it also changes between selected and not, and sends CHANGE.
class Button : public Control {
public:
    struct Look {
        PerState<Skin> skins = {}, icons = {};
        PerState<TextFormat> formats = {};
        Paddings padding = {};
        float gap = 0;  // between the icon and the label, which stands right of it
        Align align = Align::Centre;
        float labelLower = 0;
    };

    explicit Button(std::string label = {});

    const std::string& label() const { return text_->text(); }
    void setLabel(std::string label);
    const Look& look() const { return look_; }
    // For changing: it shows with the next picture.
    Look& restyle() { return invalidate(), look_; }

    void trigger();  // as if tapped; a disabled button stays silent

    // What a tap does, and to what, in any words: "hurry 3". When that becomes another thing on the stage, no tap
    // counts for a moment: it was meant for what stood there before.
    void setMeaning(std::string meaning);

    void setToggle(bool toggle) { toggle_ = toggle; }
    bool selected() const { return selected_; }
    void setSelected(bool selected);  // sends CHANGE when it changes
    void setSelectedSilently(bool selected) { change(selected_, selected); }

    ButtonState state() const;

protected:
    void prepare() override;  // dresses it for its state
    Size measured(const Given& given) override;
    void arrange(Size size) override;
    void onEnabled() override;
    void onRemovedFromStage() override;

private:
    void touched(const Touch& touch);
    Arrangement parts(const Given& room) const;

    std::string meaning_;
    Look look_;
    std::shared_ptr<TextField> text_;
    Part icon_;
    Tap tap_;
    bool pressed_ = false, hovered_ = false, toggle_ = false, selected_ = false;
};

// A box with a label that is ticked or not.
class Check : public Button {
public:
    explicit Check(std::string label = {}) : Button(std::move(label)) { setToggle(true); }
};

}  // namespace kit
