#pragma once

#include "kit/controls/Control.h"

namespace kit {

// Holds other things and puts them in order. It does not scroll.
class LayoutGroup : public Control {
public:
    const Layout& layout() const { return layout_; }
    void setLayout(const Layout& layout) { change(layout_, layout); }
    // Lays out for a view that it may outgrow, as a scroller's contents do.
    void setWithin(const Given& view) { change(within_, view); }

protected:
    Size measured(const Given& given) override;
    void arrange(Size size) override;

    // In their order: all children, unless a subclass knows better.
    virtual std::vector<DisplayObject*> laidOut() const;

private:
    Arrangement arrangement(const Given& given) const;

    Layout layout_;
    std::optional<Given> within_;
};

}  // namespace kit
