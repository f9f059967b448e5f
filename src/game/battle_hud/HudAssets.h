#pragma once

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// Pictures that all battles show over the field. Whoever shows them holds their atlas, AssetsConstant::STATUSBAR.
namespace HudAssets {

kit::TexturePtr getTexture(std::string_view name);
std::vector<kit::TexturePtr> getTextures(std::string_view prefix);

// Placed by its middle.
std::shared_ptr<kit::Image> centred(kit::Sprite& parent, const kit::TexturePtr& picture, kit::Point at = {});

}  // namespace HudAssets
}  // namespace game
