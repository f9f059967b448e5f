#pragma once

#include "kit/controls/Scroller.h"

namespace kit {

// A long text that scrolls.
class ScrollText : public Scroller {
public:
    static constexpr std::string_view KIND = "scrollText";
    std::string_view kind() const override { return KIND; }

    explicit ScrollText(std::string text = {});

    void setText(std::string text);
    void setHtml(std::string html);
    void setFormat(const TextFormat& format);

protected:
    Size layContents(const Given& view) override;

private:
    std::shared_ptr<TextField> field_;
};

}  // namespace kit
