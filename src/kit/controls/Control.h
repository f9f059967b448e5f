#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/controls/Layout.h"
#include "kit/controls/Skin.h"
#include "kit/display/Sprite.h"

namespace kit {

// What all controls share: style names, by which the theme dresses them, and a size, given or measured. Whatever is
// changed, a control puts itself in order once, when it is next drawn, touched or asked for its size.
class Control : public Sprite {
public:
    void addStyle(std::string_view style);  // on the stage it is dressed at once, else when it comes there

    Rect bounds() const override;
    void setWidth(float width) override;
    void setHeight(float height) override;
    void setSize(const Given& size) { change(given_, size); }  // what is left open is measured
    const Given& given() const { return given_; }
    void setMinSize(float width, float height) { change(minSize_, {width, height}); }
    void setMinTouch(float width, float height) { minTouch_ = {width, height}; }  // also around a small picture

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);

    // Stretched over the whole control, behind everything in it.
    void setBackground(const Skin& skin) { dress(background_, skin, 0); }
    DisplayObject* background() const { return background_.picture.get(); }

    // Where children belong that others put into this control; a scroller's move with its contents.
    virtual Sprite& contents() { return *this; }

    void invalidate();
    void validate() const;

    DisplayObject* hit(Point own) override;

protected:
    // Takes over what was set, before anything is measured.
    virtual void prepare() {}
    // The size of what it shows, as far as it is not given.
    virtual Size measured(const Given& given);
    // Puts everything in its place.
    virtual void arrange(Size) {}
    virtual void onEnabled() {}

    // A setter's work: what is new shows with the next picture.
    template <class T>
    void change(T& field, const std::type_identity_t<T>& value) {
        if (field == value) return;
        field = value;
        invalidate();
    }

    // A picture that the control makes of a skin, and makes anew when that is another one.
    struct Part {
        Skin skin = {};
        std::shared_ptr<DisplayObject> picture = {};
        Size size = {};  // as it is by itself
    };
    bool dress(Part& part, const Skin& skin, std::size_t index);  // among the children; true: there is a new one

    Size backgroundSize() const { return background_.size; }
    bool solid = false;  // touches stay here also where no child is

    void draw(Painter& painter, const Brush& brush) override;
    void onChildrenChanged() override { invalidate(); }

private:
    friend class ThemeEngine;
    void putInOrder();

    std::vector<std::string> styles_;
    std::optional<std::vector<std::string>> dressedAs_;
    Given given_;
    Size size_, minSize_, minTouch_;
    Part background_;
    bool enabled_ = true, valid_ = false, validating_ = false;
};

}  // namespace kit
