#pragma once

#include "game/assets/AssetsConstant.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// Pictures of a battle's atlases, and above all of STATUSBAR, which all battles show over the field. Whoever shows them
// holds their atlas; without it there is none.
namespace BattleArt {

kit::TexturePtr getTexture(std::string_view name, const std::string& file = CCpath(AssetsConstant::STATUSBAR));
std::vector<kit::TexturePtr> getTextures(std::string_view prefix,
                                         const std::string& file = CCpath(AssetsConstant::STATUSBAR));

// Placed by its middle.
std::shared_ptr<kit::Image> centred(kit::Sprite& parent, const kit::TexturePtr& picture, kit::Point at = {});

}  // namespace BattleArt
}  // namespace game
