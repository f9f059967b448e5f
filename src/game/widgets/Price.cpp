/*
 * Draws a coin with a number beside it; tell() centres the group anew, since the number's width
 * changes with its text.
 */
#include "game/widgets/Price.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"

namespace game {
namespace {

constexpr float SIZE = 38, COIN = 0.9F, NUMBER_X = 46;

}  // namespace

Price::Price(const kit::TexturePtr& coin, float middle, float top) : middle_(middle) {
    touchable = false;
    y = top;
    const auto image = UIFactory::image(this, {.source = coin});
    image->scaleX = image->scaleY = COIN;
    image->x = -8, image->y = -11;  // coins hang low in their pictures
    number_ = UIFactory::label(this, {.x = NUMBER_X, .theme = LABEL_NAME_BUTTON_BIG});
}

void Price::tell(const std::string& number, kit::Colour colour) {
    number_->setText(number);
    number_->setFormat(textFormat(SIZE, colour));
    // For a middle of 126 and a number 54 wide, x is 126 - (46 + 54) / 2 = 76.
    x = middle_ - (NUMBER_X + number_->width()) / 2;
}

}  // namespace game
