#pragma once

#include <functional>

#include "kit/base/Scope.h"
#include "kit/display/Sprite.h"
#include "kit/display/Texture.h"

namespace game {

// The stove in which things are made: what goes in circles it and falls into the fire, light bursts out, and there lies
// what has become of it.
class BlacksmithShopEffect : public kit::Sprite {
public:
    using Then = std::function<void()>;

    BlacksmithShopEffect();  // needs BUILDINGUI_STOVEGLOW

    // `then` runs when it is over, at the player's tap or by itself. A new show ends the one before.
    void showEffect(const kit::TexturePtr& material, const kit::TexturePtr& result, Then then);
    // What is kept lies in the stove from the start, and what is used up circles it.
    void showEffectReload(const kit::TexturePtr& material, const kit::TexturePtr& kept, const kit::TexturePtr& used,
                          Then then);

private:
    void circle(const kit::TexturePtr& material, const kit::TexturePtr& first);
    void flash();
    void appear(const std::shared_ptr<kit::DisplayObject>& result);
    void spread(const kit::TexturePtr& result);
    void end();

    kit::Scope show_;
    Then then_;
};

}  // namespace game
