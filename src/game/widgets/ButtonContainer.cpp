#include "game/widgets/ButtonContainer.h"

#include "game/assets/ThemeNames.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"

namespace game {

ButtonContainer::ButtonContainer(const kit::TexturePtr& normal, const kit::TexturePtr& pressed,
                                 const kit::TexturePtr& selected)
    : skins_{.normal = normal, .pressed = pressed, .selected = selected} {}

void ButtonContainer::setDataProvider(const std::vector<Item>& items) {
    const kit::TextFormat format{
        .font = std::string(Global::FONT_NAME), .size = Global::FONT_SIZE_SMALL, .colour = WHITE_TEXT_COLOR};
    for (const Item& item : items) {
        buttons_[item.data] = UIFactory::button(this, {.label = item.label,
                                                       .x = static_cast<float>(item.col) * (buttonWidth + colCap),
                                                       .y = static_cast<float>(item.row) * (buttonHeight + rowCap),
                                                       .skins = skins_,
                                                       .onTriggered = [this, data = item.data] { tapped(data); },
                                                       .own =
                                                           [&](kit::Button& own) {
                                                               own.setToggle(true);
                                                               own.restyle().formats.normal = format;
                                                           }});
    }
}

void ButtonContainer::tapped(int data) {
    if (data == index_) return;
    select(false);
    index_ = data;  // the button itself turns over
    dispatch(BUTTON_CLICK_EVENT, data);
}

void ButtonContainer::setIndex(int data) {
    select(false);
    index_ = data;
    select(true);
}

void ButtonContainer::select(bool isSelected) {
    if (const auto chosen = buttons_.find(index_); chosen != buttons_.end())
        chosen->second->setSelectedSilently(isSelected);
}

}  // namespace game
