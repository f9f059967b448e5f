#pragma once

#include "kit/controls/LayoutGroup.h"
#include "kit/controls/Scroller.h"

namespace kit {

// Scrolls whatever is put into its contents. What is added to the container itself stays in front and does not move.
class ScrollContainer : public Scroller {
public:
    static constexpr std::string_view TOOLBAR = "toolbar";  // the style name of a row of tools

    ScrollContainer();

    LayoutGroup& contents() override { return *contents_; }
    void setLayout(const Layout& layout) { contents_->setLayout(layout); }

protected:
    Size layContents(const Given& view) override;

private:
    std::shared_ptr<LayoutGroup> contents_;
};

// A long text that scrolls.
class ScrollText : public Scroller {
public:
    explicit ScrollText(std::string text) : field_(canvas().add<TextField>(std::move(text))) {}

    void setFormat(const TextFormat& format);

protected:
    Size layContents(const Given& view) override;

private:
    std::shared_ptr<TextField> field_;
};

}  // namespace kit
