#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/controls/Layout.h"
#include "kit/controls/Skin.h"
#include "kit/display/Sprite.h"

namespace kit {

// What all controls share: a kind and style names, by which the theme dresses them, and a size, given or measured.
// Whatever is changed, a control puts itself in order once, when it is next drawn, touched or asked for its size.
class Control : public Sprite {
public:
    static constexpr std::string_view KIND = "control";

    // Compared exactly: a subclass that names another kind is not dressed like its base.
    virtual std::string_view kind() const { return KIND; }
    virtual bool isA(std::string_view kind) const { return kind == this->kind(); }

    // A control on the stage is dressed at once, others when they join it.
    const std::vector<std::string>& styles() const { return styles_; }
    void addStyle(std::string_view style);
    void setStyle(std::string_view style);  // in place of all others
    bool hasStyle(std::string_view style) const;

    Rect bounds() const override;
    void setWidth(float width) override;
    void setHeight(float height) override;
    void setSize(Given size);  // what is left open is measured
    const Given& given() const { return given_; }
    void setMinSize(float width, float height);
    void setMinTouch(float width, float height);  // fingers need room, also around a small picture

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);

    // Stretched over the whole control, behind everything in it.
    void setBackground(const Skin& skin);
    DisplayObject* background() const { return background_.get(); }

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

    Size backgroundSize() const { return backgroundSize_; }  // as the picture is by itself
    bool solid = false;                                      // touches stay here also where no child is

    void draw(Painter& painter, const Brush& brush) override;
    void onChildrenChanged() override { invalidate(); }

private:
    friend class ThemeEngine;
    void putInOrder();
    void dressAgain();

    std::vector<std::string> styles_;
    std::optional<std::vector<std::string>> dressedAs_;
    Given given_;
    Size size_, minSize_, minTouch_, backgroundSize_;
    Skin backgroundSkin_;
    std::shared_ptr<DisplayObject> background_;
    bool enabled_ = true, valid_ = false, validating_ = false;
};

}  // namespace kit
