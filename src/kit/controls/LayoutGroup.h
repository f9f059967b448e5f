#pragma once

#include "kit/controls/Control.h"

namespace kit {

// Holds other things and puts them in order. It does not scroll.
class LayoutGroup : public Control {
public:
    static constexpr std::string_view KIND = "layoutGroup";
    std::string_view kind() const override { return KIND; }

    const Layout& layout() const { return layout_; }
    void setLayout(const Layout& layout);
    void setWithin(const Given& view);  // lays out for a view that it may outgrow, as a scroller's contents do

protected:
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    std::vector<DisplayObject*> laidOut() const;
    Arrangement arrangement(const Given& given) const;

    Layout layout_;
    std::optional<Given> within_;
};

}  // namespace kit
