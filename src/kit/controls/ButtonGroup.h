#pragma once

#include "kit/controls/Button.h"
#include "kit/controls/LayoutGroup.h"

namespace kit {

// Buttons of one style beside or below each other, each with what it does.
class ButtonGroup : public LayoutGroup {
public:
    struct Item {
        std::string label;
        std::function<void()> onTriggered = {};
    };

    ButtonGroup();

    void setItems(const std::vector<Item>& items);
    void setButtonStyle(std::string_view style);
    Button& button(std::size_t index) { return *buttons_[index]; }

protected:
    void arrange(Size size) override;  // in a column, all as wide as the group

private:
    std::vector<std::shared_ptr<Button>> buttons_;
    std::string style_;
};

}  // namespace kit
