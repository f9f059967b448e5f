#include "game/figures/BattleArt.h"

#include "game/assets/CCAssets.h"

namespace game {

kit::TexturePtr BattleArt::getTexture(std::string_view name, const std::string& file) {
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(file);
    return atlas ? atlas->texture(name) : nullptr;
}

std::vector<kit::TexturePtr> BattleArt::getTextures(std::string_view prefix, const std::string& file) {
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(file);
    return atlas ? atlas->textures(prefix) : std::vector<kit::TexturePtr>();
}

std::shared_ptr<kit::Image> BattleArt::centred(kit::Sprite& parent, const kit::TexturePtr& picture, kit::Point at) {
    const auto image = kit::centred(parent.add<kit::Image>(picture));
    image->x = at.x, image->y = at.y;
    return image;
}

}  // namespace game
