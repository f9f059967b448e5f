#pragma once

#include "kit/controls/Control.h"
#include "kit/controls/Tap.h"

namespace kit {

// Something to tap: a skin, an icon and a label, each with its own look for each state. It sends TRIGGERED when it is
// tapped. As a toggle it also changes between selected and not, and sends CHANGE.
class Button : public Control {
public:
    static constexpr std::string_view KIND = "button";
    std::string_view kind() const override { return KIND; }

    enum class IconPlace : std::uint8_t { Left, Right, Above, Below };

    struct Look {
        PerState<Skin> skins = {}, icons = {};
        PerState<TextFormat> formats = {};
        Paddings padding = {};
        float gap = 0;  // between icon and label
        IconPlace iconPlace = IconPlace::Left;
        Align alignX = Align::Centre;
        VerticalAlign alignY = VerticalAlign::Middle;
        Point labelOffset = {}, iconOffset = {};
    };

    explicit Button(std::string label = {});

    const std::string& label() const { return label_; }
    void setLabel(std::string label);
    const Look& look() const { return look_; }
    // For changing: it shows with the next picture.
    Look& restyle() { return invalidate(), look_; }

    void trigger();  // as if tapped; a disabled button stays silent

    // What a tap does, and to what, in any words: "hurry 3". When that becomes another thing on the stage, no tap
    // counts for a moment: it was meant for what stood there before.
    void setMeaning(std::string meaning);
    void hasActed();  // for good: the second tap of a double tap does not do it again

    void setToggle(bool toggle) { toggle_ = toggle; }
    bool selected() const { return selected_; }
    void setSelected(bool selected);          // sends CHANGE when it changes
    void setSelectedSilently(bool selected);  // for who leads several buttons

    ButtonState state() const;

    // Between the skin and the label. What is simply added lies above the label.
    void addBelowLabel(std::shared_ptr<DisplayObject> child);

protected:
    void prepare() override;  // dresses it for its state
    Size measured(const Given& given) override;
    void arrange(Size size) override;
    void onEnabled() override;
    void onRemovedFromStage() override;

private:
    void touched(const Touch& touch);
    void showIcon(const Skin& skin);
    bool iconComesFirst() const;
    Arrangement parts(const Given& room) const;

    std::string label_, meaning_;
    std::int64_t deafUntil_ = 0;  // ticks
    Look look_;
    std::shared_ptr<TextField> text_;
    std::shared_ptr<DisplayObject> icon_;
    Skin iconSkin_;
    Tap tap_;
    bool pressed_ = false, hovered_ = false, toggle_ = false, selected_ = false;
};

// A box with a label that is ticked or not.
class Check : public Button {
public:
    static constexpr std::string_view KIND = "check";
    std::string_view kind() const override { return KIND; }

    explicit Check(std::string label = {}) : Button(std::move(label)) { setToggle(true); }
};

}  // namespace kit
