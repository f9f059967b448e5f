#include "shell/LoadingView.h"

#include <cmath>

namespace shell {
namespace {

constexpr float BAND_TOP = 478, LINE_TOP = 480, BAR_TOP = 540, ADVICE_TOP = 590;
constexpr kit::Colour WRITING = 0xD4BD8B;
constexpr float HEIGHT = 640;

}  // namespace

LoadingView::LoadingView(const Pictures& pictures, float sceneWidth, std::string advice) : sceneWidth_(sceneWidth) {
    touchable = false;
    add<kit::Image>(pictures.background)->cover(sceneWidth, HEIGHT);
    centre(*add<kit::Image>(pictures.band), BAND_TOP);

    const auto frame = add<kit::Image>(pictures.frame);
    bar_ = add<kit::Sprite>();
    const auto bar = bar_->add<kit::Image>(pictures.bar);
    centre(*frame, BAR_TOP - (frame->height() - bar->height()) / 2);
    centre(*bar_, BAR_TOP);
    glow_ = add<kit::Image>(pictures.glow);
    glow_->y = BAR_TOP - 14;

    const kit::TextFormat format{.size = 28, .colour = WRITING};
    line_ = add<kit::TextField>("", format);
    centre(*add<kit::TextField>(std::move(advice), format), ADVICE_TOP);
    setProgress(0);
}

void LoadingView::centre(kit::DisplayObject& object, float top) const {
    object.x = std::floor((sceneWidth_ - object.width()) / 2);
    object.y = top;
}

void LoadingView::setProgress(double part) {
    constexpr float ENDS = 20;  // of the bar: always filled on the left, never on the right
    const kit::Rect bar = bar_->children().front()->bounds();
    const float filled = (bar.width - 2 * ENDS) * static_cast<float>(part);
    bar_->clip = kit::Rect{0, 0, filled + ENDS, bar.height};
    glow_->x = bar_->x + filled + 6;
    line_->setText(needPercent_ ? tips + std::to_string(static_cast<int>(100 * part)) + "%" : tips);
    centre(*line_, LINE_TOP);
}

}  // namespace shell
