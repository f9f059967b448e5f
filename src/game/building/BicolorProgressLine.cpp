#include "game/building/BicolorProgressLine.h"

#include <algorithm>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"

namespace game {
namespace {

constexpr float EDGE = 18, BAR_Y = 2, NUMBER_X = 20, NUMBER_Y = 2, BESIDE_ADDED = 40, ADDED_WIDTH = 70;
constexpr kit::Colour GREEN = 0x00FF00;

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

void BicolorProgressLine::dataInfo(double value, double max, double added) {
    value_ = value, max_ = max;
    if (added_) added_->removeFromParent(), added_.reset();
    if (added != 0)
        added_ =
            UIFactory::label(this, {.text = std::to_string(static_cast<int>(added)),
                                    .x = full_ - ADDED_WIDTH,
                                    .width = ADDED_WIDTH,
                                    .textFormat = textFormat(Global::FONT_SIZE_COMMANDINFO, GREEN, kit::Align::Right)});
    bar_->setWidth(0);
    fill(0);
}

void BicolorProgressLine::upValue(double value) {
    const double before = std::exchange(value_, std::min(value, max_));
    VisibleNunLabel(value_ != 0);
    fill(before);
}

void BicolorProgressLine::fill(double fromNumber) {
    const double from = bar_->width(), to = max_ > 0 ? std::clamp(value_ / max_, 0.0, 1.0) * full_ : 0;
    filling_.stop();
    placeNumber(static_cast<int>(fromNumber));
    filling_ = kit::animate(life(), 0, 1,
                            [this, from, to, fromNumber](double part) {
                                bar_->setWidth(static_cast<float>(from + part * (to - from)));
                                placeNumber(static_cast<int>(fromNumber + part * (value_ - fromNumber)));
                            },
                            {.seconds = 0.5, .ease = kit::Ease::QuadOut, .delay = 0.2});
}

void BicolorProgressLine::placeNumber(int number) {
    number_->setText(std::string(sign) + std::to_string(number));
    const float atEnd = EDGE + bar_->width() - number_->textBounds().width - 4;
    number_->x = added_ ? BESIDE_ADDED : std::max(atEnd, NUMBER_X);
}

}  // namespace game
