/*
 * Plays the glow of a usable button: start() rewinds it, and each update() while it is visible
 * shows one frame, first of the burst and then of the turning ring.
 */
#include "game/battle_hud/ReadyLight.h"

#include "game/battle_hud/HudAssets.h"
#include "game/core/Global.h"

namespace game {

ReadyLight::ReadyLight(float ring) : Image(nullptr), ring_(ring) {
    touchable = visible = false;
}

void ReadyLight::start() {
    if (burst_.empty()) burst_ = HudAssets::getTextures("skilleffect_");
    frame_ = 0;
    rotation = 0;
    visible = true;
    update();
}

void ReadyLight::show(const kit::TexturePtr& picture, float scale) {
    setTexture(picture);
    fitTexture();
    pivotX = width_ / 2, pivotY = height_ / 2;
    scaleX = scaleY = scale;
}

void ReadyLight::update() {
    constexpr int BURST = Global::FPS;
    constexpr float TURN = 0.2F;
    if (!visible) return;
    if (frame_ < BURST) {
        // Spreads the pictures evenly over the burst: with 10 pictures and a BURST of 60 each
        // stays for 6 frames, and frame 59 gives 590 / 60 = 9, the last.
        show(burst_.at(static_cast<std::size_t>(frame_) * burst_.size() / BURST), 1);
    } else {
        if (frame_ == BURST) show(HudAssets::getTexture("effect_rotation"), ring_);
        rotation += TURN;
    }
    ++frame_;
}

}  // namespace game
