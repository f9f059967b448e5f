#pragma once

#include "kit/controls/Header.h"
#include "kit/controls/ScrollContainer.h"

namespace kit {

// A header above contents that scroll when they are larger.
class Panel : public Control {
public:
    static constexpr std::string_view KIND = "panel";
    static constexpr std::string_view HEADER = "panelHeader";  // the style name of its header
    std::string_view kind() const override { return KIND; }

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
    static constexpr std::string_view KIND = "screen";
    std::string_view kind() const override { return KIND; }
    bool isA(std::string_view kind) const override { return kind == KIND || LayoutGroup::isA(kind); }
    int originalDPI = 0;
};

class PanelScreen : public Panel {
public:
    static constexpr std::string_view KIND = "panelScreen";
    std::string_view kind() const override { return KIND; }
    bool isA(std::string_view kind) const override { return kind == KIND || Panel::isA(kind); }
    int originalDPI = 0;
};

}  // namespace kit
