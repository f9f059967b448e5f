/*
 * Lays one picture side by side, at double size, until it covers the view, as one layer of a
 * battlefield. The constructor sets the distance between the copies, and position() shifts the
 * layer by the view's left edge modulo that distance, so the row seems endless. One helper names
 * the file both for loading and for looking up, so the two can't differ.
 */
#include "game/battle_scene/GameScene.h"

#include <cmath>

#include "game/core/Global.h"
#include "game/figures/ArtBank.h"
#include "game/figures/BattleArt.h"

namespace game {
namespace {

constexpr float ENLARGED = 2, OVERLAP = 2;  // the seam between two pieces
constexpr float EDGE = 16;                  // above and below, seen while the screen shakes

std::string fileOf(int scene, GameScene::Part part) {
    return part == GameScene::BEHIND ? CCpath(AssetsConstant::FIGHT_BG, scene)
                                     : CCpath(AssetsConstant::FIGHT_FRONT, ArtBank::getFrontImgId(scene));
}

}  // namespace

std::vector<std::string> GameScene::filesOf(int scene) {
    return {fileOf(scene, BEHIND), fileOf(scene, BEFORE)};
}

GameScene::GameScene(int scene, Part part) {
    touchable = false;
    const kit::TexturePtr picture = BattleArt::getTexture(part == BEHIND ? "map" : "front", fileOf(scene, part));
    // Without a picture length_ stays 1, so position() doesn't divide by zero.
    if (!picture) return;
    // A picture 1000 wide is drawn 2000 wide, but its copies stand 1998 apart.
    length_ = picture->width() * ENLARGED - OVERLAP;
    const float height = picture->height() * ENLARGED;
    const auto piece = [&](const kit::TexturePtr& texture, float x, float y, float size) {
        const auto image = add<kit::Image>(texture);
        image->setWidth(length_ + OVERLAP);
        image->setHeight(size);
        image->x = x, image->y = y;
    };
    // One more than fills the view, since the layer moves left by up to a whole length.
    const auto copies = static_cast<int>(std::ceil(Global::sceneWidth() / length_)) + 1;
    for (int i = 0; i < copies; ++i) {
        const float x = length_ * i;
        const float top = part == BEHIND ? 0 : Global::SCENE_HEIGHT - height;
        piece(picture, x, top, height);
        if (part == BEHIND) piece(picture->part({0, 0, picture->width(), 1}), x, -EDGE, EDGE);
        piece(picture->part({0, picture->height() - 1, picture->width(), 1}), x, Global::SCENE_HEIGHT, EDGE);
    }
}

}  // namespace game
