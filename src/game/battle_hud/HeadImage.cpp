#include "game/battle_hud/HeadImage.h"

#include <algorithm>

#include "game/figures/BattleArt.h"

namespace game {

HeadImage::HeadImage(int head, int level, bool isLeft) {
    constexpr kit::Rect LEVEL = {-2, 71, 60, 40};
    const auto portrait = add<kit::Sprite>();
    portrait->scaleX = isLeft ? 1.F : -1.F;
    face_ = portrait->add<kit::Image>(nullptr);
    portrait->add<kit::Image>(BattleArt::getTexture("head1"));
    level_ = add<kit::TextField>(
        "", kit::TextFormat{.size = 30, .colour = 0xFFF000, .bold = true, .align = kit::Align::Centre});
    level_->setOutline(kit::BLACK, 2);
    level_->setBox(LEVEL.width, LEVEL.height);
    level_->x = isLeft ? LEVEL.x : -LEVEL.x - LEVEL.width;
    level_->y = LEVEL.y;
    changeTexture(head, level);
}

void HeadImage::changeTexture(int head, int level) {
    face_->setTexture(BattleArt::getTexture("head_" + std::to_string(head)));
    face_->fitTexture();
    level_->setText(std::to_string(level));
}

HPImage::HPImage() : full_(BattleArt::getTexture("hp2")), low_(BattleArt::getTexture("hp1")) {
    add<kit::Image>(BattleArt::getTexture("hpback1"));
    add<kit::Image>(BattleArt::getTexture("hpless1"));
    fill_ = add<kit::Image>(nullptr);
}

void HPImage::setMask(int hp, int hpMax) {
    constexpr float LEAST_FILL = 15;
    const double part = hpMax > 0 ? std::min(static_cast<double>(hp) / hpMax, 1.0) : 0;
    const kit::TexturePtr& colour = part > 0.5 ? full_ : low_;
    const float length = hpMax > 0 ? std::max(static_cast<float>(colour->width() * part), LEAST_FILL) : 0;
    fill_->setTexture(colour->part({0, 0, length, colour->height()}));
    fill_->fitTexture();
}

}  // namespace game
