/*
 * Remembers the files that were taken from CCAssets, so that a second request is answered from the
 * map. The getters go through take(), and give null or an empty string when it finds nothing.
 */
#include "game/battle_scene/HalvexAssetsData.h"

#include <algorithm>

#include "game/assets/CCAssets.h"
#include "game/assets/CCloader.h"
#include "game/core/CClog.h"

namespace game {

std::shared_ptr<const AssetsData> HalvexAssetsData::take(const std::string& path) {
    const auto known = assetsDataDic_.find(path);
    // An entry made by setAssetsDic() holds null, and counts as not taken yet.
    if (known != assetsDataDic_.end() && known->second) return known->second;
    const auto file = CCAssets::instance().getAssets(path);
    // A failure isn't remembered, so the next call asks again.
    if (file) assetsDataDic_[path] = file;
    return file;
}

AtlasPtr HalvexAssetsData::getTextureAtlas(const std::string& path) {
    const auto file = take(path);
    return file ? file->atlas : nullptr;
}

kit::TexturePtr HalvexAssetsData::getTexture(const std::string& path, std::string_view name) {
    const AtlasPtr atlas = getTextureAtlas(path);
    return atlas ? atlas->texture(name) : nullptr;
}

std::string HalvexAssetsData::getGifa(const std::string& path) {
    if (CCloader::kindOf(path) != "gifa") {
        CClog(LogTag::ERROR, "HalvexAssetsData", "只能获取gifa: {0}", path);
        return {};
    }
    const auto file = take(path);
    return file ? file->bytes : std::string();
}

void HalvexAssetsData::destoryAssats() {
    // Files with another ending stay in the map; for the atlases checkAssetsData() says false from
    // here on.
    std::erase_if(assetsDataDic_, [](const auto& entry) {
        const bool isAtlas = entry.first.ends_with(AssetsConstant::ASSETS_EXTENSION);
        if (isAtlas) CCAssets::instance().disposeAsset(entry.first);
        return isAtlas;
    });
}

}  // namespace game
