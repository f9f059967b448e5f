#include "game/widgets/NPCTextureTool.h"

#include "game/assets/CCAssets.h"

namespace game {

kit::TexturePtr NPCTextureTool::getNpcTexture(int npcId) {
    const std::string path = CCpath(std::string(AssetsConstant::NPC) + twice(npcId));
    const AtlasPtr loaded = CCAssets::instance().getAtlasCopy(path);
    return loaded ? loaded->texture("1_0_1") : readTexture(path, "1_0_1");
}

}  // namespace game
