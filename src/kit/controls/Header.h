#pragma once

#include "kit/controls/LayoutGroup.h"

namespace kit {

// A title between what stands at the left and at the right of it.
class Header : public Control {
public:
    struct Look {
        Paddings padding = {};
        float gap = 0;       // between the items of a side
        float titleGap = 0;  // between them and the title
        TextFormat format = {};
        Skin background = {};
    };

    explicit Header(std::string title = {});

    Look& restyle() { return invalidate(), look_; }
    TextField& field() { return *title_; }
    LayoutGroup& left() { return *left_; }
    LayoutGroup& right() { return *right_; }

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    Look look_;
    std::shared_ptr<LayoutGroup> left_, right_;
    std::shared_ptr<TextField> title_;
};

}  // namespace kit
