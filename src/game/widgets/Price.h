#pragma once

#include "game/assets/ThemeNames.h"
#include "kit/display/Sprite.h"
#include "kit/display/Texture.h"

namespace kit {
class Label;
}

namespace game {

// What a button costs: coin and number as one group over its middle.
//
//     const auto price = frame->add<Price>(UIAssets::getTexture("gold"), 126, 509);
//     price->tell("360", PRICE_LACKING);
class Price : public kit::Sprite {
public:
    Price(const kit::TexturePtr& coin, float middle, float top);

    void tell(const std::string& number, kit::Colour colour = BUTTON_NOR_COLOR);

private:
    float middle_;
    std::shared_ptr<kit::Label> number_;
};

}  // namespace game
