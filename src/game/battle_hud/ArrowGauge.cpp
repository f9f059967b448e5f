#include "game/battle_hud/ArrowGauge.h"

#include "game/battle_hud/HudAssets.h"

namespace game {
namespace {

constexpr float STEP = 18;
constexpr int FRAMES_A_GLOW = 6;

}  // namespace

ArrowGauge::ArrowGauge(bool burns) : glows_(HudAssets::getTextures("arrowEffect_")) {
    touchable = false;
    const auto row = [this](const kit::TexturePtr& picture) {
        std::vector<std::shared_ptr<kit::Image>> images;
        for (int i = 0; i < BattleGlobal::ARROWNUM_TOUCH; ++i)
            images.push_back(HudAssets::centred(*this, picture,
                                                {STEP * static_cast<float>(i - BattleGlobal::ARROWNUM_TOUCH / 2), 0}));
        return images;
    };
    lights_ = row(glows_.front());
    arrows_ = row(HudAssets::getTexture(burns ? "arrow_fire" : "arrow_nor"));
}

void ArrowGauge::update(const CArrowProgressBar& arrows) {
    const auto ready = static_cast<std::size_t>(arrows.shown());
    const kit::TexturePtr& glow = glows_[static_cast<std::size_t>(++frame_ / FRAMES_A_GLOW) % glows_.size()];
    for (std::size_t i = 0; i < arrows_.size(); ++i) {
        arrows_[i]->visible = i < ready;
        arrows_[i]->opacity = arrows.isOk ? 1 : 0.5F;
        lights_[i]->visible = i < ready && arrows.isOk;
        lights_[i]->setTexture(glow);
    }
}

}  // namespace game
