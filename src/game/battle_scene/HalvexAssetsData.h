#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "game/assets/AssetsData.h"

namespace game {

// The files that a battle has taken of CCAssets: each once, however often it asks. Its atlases go back when it ends.
class HalvexAssetsData {
public:
    HalvexAssetsData() = default;
    HalvexAssetsData(const HalvexAssetsData&) = delete;
    HalvexAssetsData& operator=(const HalvexAssetsData&) = delete;
    ~HalvexAssetsData() { destoryAssats(); }

    void setAssetsDic(const std::string& path) { assetsDataDic_.try_emplace(path); }  // loaded for it
    bool checkAssetsData(std::string_view path) const { return assetsDataDic_.contains(path); }
    AtlasPtr getTextureAtlas(const std::string& path);  // null when it isn't loaded
    kit::TexturePtr getTexture(const std::string& path, std::string_view name);
    std::string getGifa(const std::string& path);  // what an animation file holds; empty when it isn't loaded

    void destoryAssats();

private:
    std::shared_ptr<const AssetsData> take(const std::string& path);

    std::map<std::string, std::shared_ptr<const AssetsData>, std::less<>> assetsDataDic_;  // null: not asked for yet
};

}  // namespace game
