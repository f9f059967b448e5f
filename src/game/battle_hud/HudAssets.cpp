#include "game/battle_hud/HudAssets.h"

#include "game/assets/CCAssets.h"

namespace game {
namespace {

AtlasPtr statusBar() {
    return CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR));
}

}  // namespace

kit::TexturePtr HudAssets::getTexture(std::string_view name) {
    const AtlasPtr atlas = statusBar();
    return atlas ? atlas->texture(name) : nullptr;
}

std::vector<kit::TexturePtr> HudAssets::getTextures(std::string_view prefix) {
    const AtlasPtr atlas = statusBar();
    return atlas ? atlas->textures(prefix) : std::vector<kit::TexturePtr>();
}

std::shared_ptr<kit::Image> HudAssets::centred(kit::Sprite& parent, const kit::TexturePtr& picture, kit::Point at) {
    const auto image = kit::centred(parent.add<kit::Image>(picture));
    image->x = at.x, image->y = at.y;
    return image;
}

}  // namespace game
