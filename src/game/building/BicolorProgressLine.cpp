#include "game/building/BicolorProgressLine.h"

#include <algorithm>

#include "game/assets/ThemeNames.h"

namespace game {
namespace {

constexpr float EDGE = 18, BAR_Y = 2, NUMBER_X = 20, NUMBER_Y = 2;

}  // namespace

BicolorProgressLine::BicolorProgressLine(kit::TexturePtr ground, kit::TexturePtr bar) {
    touchable = false;
    full_ = add<kit::Image>(std::move(ground))->width() - 2 * EDGE;
    bar_ = add<kit::Image>(std::move(bar));
    bar_->x = EDGE, bar_->y = BAR_Y;
    number_ = add<kit::TextField>("0", kit::TextFormat{.font = "num3", .size = 20, .colour = YELLOW_TEXT_COLOR});
    number_->y = NUMBER_Y;
    bar_->setWidth(0);
    placeNumber(0);
}

void BicolorProgressLine::dataInfo(double value, double max) {
    filling_.stop();
    bar_->setWidth(0);
    placeNumber(0);
    const double length = max > 0 ? std::clamp(value / max, 0.0, 1.0) * full_ : 0;
    filling_ = kit::animate(life(), 0, 1,
                            [this, length, value](double part) {
                                bar_->setWidth(static_cast<float>(part * length));
                                placeNumber(static_cast<int>(part * value));
                            },
                            {.seconds = 0.5, .ease = kit::Ease::QuadOut, .delay = 0.2});
}

void BicolorProgressLine::placeNumber(int number) {
    number_->setText(std::string(sign) + std::to_string(number));
    number_->x = std::max(EDGE + bar_->width() - number_->textBounds().width - 4, NUMBER_X);
}

}  // namespace game
