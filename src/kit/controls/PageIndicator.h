#pragma once

#include "kit/controls/LayoutGroup.h"

namespace kit {

// A dot for each page, the current one in another picture. A tap left or right of that turns a page and sends CHANGE.
class PageIndicator : public LayoutGroup {
public:
    struct Look {
        Skin normal, selected;
    };

    PageIndicator();

    Look& restyle() { return invalidate(), look_; }
    void setPages(int pages);
    int page() const { return page_; }
    void setPage(int page);  // held within the pages; sends CHANGE when it changes

protected:
    void prepare() override;

private:
    void touched(const Touch& touch);

    Look look_;
    int pages_ = 0, page_ = 0;
};

}  // namespace kit
