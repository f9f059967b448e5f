#include "game/battle_hud/GuideLayer.h"

#include "game/battle_hud/HudAssets.h"
#include "kit/display/Clip.h"
#include "kit/display/TextField.h"

namespace game {

GuideFinger::GuideFinger(float scale, const std::string& tip) {
    constexpr float RATE = 3, TIP_OVER = 20, HAND_HEIGHT = 40;
    touchable = false;
    if (!tip.empty()) {
        const auto plate = HudAssets::centred(*this, HudAssets::getTexture("tipsBg"));
        plate->y = -TIP_OVER - HAND_HEIGHT * scale - plate->height() / 2;
        const auto words = add<kit::TextField>(tip, kit::TextFormat{.size = 30, .colour = kit::WHITE});
        words->pivotX = words->textBounds().width / 2, words->pivotY = words->textBounds().height / 2;
        words->y = plate->y;
    }
    const auto hand = add<kit::Clip>(HudAssets::getTextures("hand_"), RATE);
    hand->pivotX = hand->width() / 2, hand->pivotY = hand->height() / 2;
    hand->scaleX = hand->scaleY = scale;
}

GuideFlicker::GuideFlicker() : Image(HudAssets::getTexture("menusTip")) {
    pivotX = width() / 2, pivotY = height() / 2;
}

void GuideFlicker::update() {
    constexpr float STEP = 0.05F, BRIGHT = 0.8F, DARK = 0.2F;
    if (opacity > BRIGHT) step_ = -STEP;
    if (opacity < DARK) step_ = STEP;
    opacity += step_;
}

void GuideLayer::newGuid(const std::shared_ptr<kit::DisplayObject>& target, const std::string& tip) {
    removeAll();
    target_ = target;
    flicker_ = add<GuideFlicker>();
    const auto finger = add<GuideFinger>(1.F, tip);
    flicker_->x = finger->x = target->x, flicker_->y = finger->y = target->y;
    visible = true;
    target->onTouch(finger->life(), [this](const kit::Touch& touch) {
        if (touch.phase == kit::TouchPhase::Began) visible = false;
    });
}

void GuideLayer::update() {
    const auto target = target_.lock();
    if (!target || !target->parent()) visible = false;
    if (visible) flicker_->update();
}

}  // namespace game
