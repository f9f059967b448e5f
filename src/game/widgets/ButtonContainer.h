#pragma once

#include <map>
#include <string>
#include <vector>

#include "kit/controls/Button.h"

namespace game {

// Buttons in a grid, of which one is chosen.
//
//     const auto kinds = add<ButtonContainer>(normal, pressed, selected);
//     kinds->setDataProvider({{.label = "武器", .data = 1}, {.label = "战甲", .data = 4, .col = 1}});
//     kinds->on(ButtonContainer::BUTTON_CLICK_EVENT, [](const kit::Event& event) { show(event.data.integer()); });
class ButtonContainer : public kit::Sprite {
public:
    static constexpr std::string_view BUTTON_CLICK_EVENT = "button_click";  // another one is chosen: its data

    struct Item {
        std::string label;
        int data = 0, row = 0, col = 0;
    };

    ButtonContainer(const kit::TexturePtr& normal, const kit::TexturePtr& pressed, const kit::TexturePtr& selected);

    float buttonWidth = 120, buttonHeight = 44, rowCap = 4, colCap = 3;  // of those that are added next
    void setDataProvider(const std::vector<Item>& items);

    int index() const { return index_; }  // the data of the chosen one
    void setIndex(int data);
    kit::Button& getButtonAt(std::size_t position) { return static_cast<kit::Button&>(*children()[position]); }

private:
    void tapped(int data);
    void select(bool isSelected);  // the chosen one

    kit::PerState<kit::Skin> skins_;
    std::map<int, std::shared_ptr<kit::Button>> buttons_;  // by data
    int index_ = -1;
};

}  // namespace game
