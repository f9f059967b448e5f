#pragma once

#include "kit/controls/Control.h"

namespace kit {

// A dot for each page, the current one in another picture. A tap left or right of that turns a page and sends CHANGE.
class PageIndicator : public Control {
public:
    static constexpr std::string_view KIND = "pageIndicator";
    std::string_view kind() const override { return KIND; }

    struct Look {
        Skin normal, selected;
        float gap = 0;
        Paddings padding = {};
    };

    PageIndicator();

    const Look& look() const { return look_; }
    Look& restyle() { return invalidate(), look_; }
    int pages() const { return pages_; }
    void setPages(int pages);
    int page() const { return page_; }
    void setPage(int page);  // held within the pages; sends CHANGE when it changes

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    void touched(const Touch& touch);
    Arrangement arrangement(const Given& given) const;

    Look look_;
    std::vector<std::shared_ptr<DisplayObject>> dots_;
    int pages_ = 0, page_ = 0;
};

}  // namespace kit
