/*
 * Blanks and sizes an image, then asks for a character's picture under the image's life() and puts
 * it in once loaded.
 */
#include "game/widgets/NPCTextureTool.h"

#include "game/assets/CCAssets.h"

namespace game {

void NPCTextureTool::getNpcTexture(int npcId, kit::Image& image) {
    constexpr float WIDTH = 930, HEIGHT = 640;  // of all of them
    // Clearing comes first so that a reused image doesn't show the previous character while the
    // new one loads.
    image.setTexture(nullptr);
    image.setWidth(WIDTH), image.setHeight(HEIGHT);
    const std::string path = CCpath(std::string(AssetsConstant::NPC) + twice(npcId));
    const auto show = [&image, path] {
        CCAssets& assets = CCAssets::instance();
        image.setTexture(assets.getTextureFromAtlas("1_0_1", path));
        assets.disposeAsset(path);  // the image keeps what it shows
    };
    CCAssets::instance().loadAssets(image.life(), {path}, show);
}

}  // namespace game
