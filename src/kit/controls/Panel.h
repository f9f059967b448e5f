#pragma once

#include "kit/controls/Header.h"
#include "kit/controls/ScrollContainer.h"

namespace kit {

// A header above contents that scroll when they are larger.
class Panel : public Control {
public:
    static constexpr std::string_view HEADER = "panelHeader";  // the style name of its header

    explicit Panel(std::string title = {});

    Header& header() { return *header_; }
    ScrollContainer& body() { return *body_; }
    Sprite& contents() override { return body_->contents(); }

protected:
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    std::shared_ptr<Header> header_;
    std::shared_ptr<ScrollContainer> body_;
};

// Whole screens, laid out for a density in dots per inch. Themes dress their subclasses as well.
class Screen : public LayoutGroup {
public:
    int originalDPI = 0;
};

class PanelScreen : public Panel {
public:
    int originalDPI = 0;
};

}  // namespace kit
