#pragma once

#include <vector>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// Pictures that all screens share. Their atlas is loaded before the first screen and stays.
namespace UIAssets {

kit::TexturePtr getTexture(std::string_view name);                // null when there is none
std::vector<kit::TexturePtr> getTextures(std::string_view name);  // all that begin so, in the order of the text

// Beside prices. Placed by their middle.
std::shared_ptr<kit::Image> getGoldImage(float x = 0, float y = 0, kit::Sprite* parent = nullptr,
                                         float scale = 1.2f);  // silver
std::shared_ptr<kit::Image> getMoneyImage(float x = 0, float y = 0, kit::Sprite* parent = nullptr,
                                          float scale = 1.3f);  // ingots

// The dark panels of the dialogs. A length of 0 stays as the picture is.
std::shared_ptr<kit::Image> getBlackBgImage(int width = 960, int height = 470, kit::Sprite* parent = nullptr);
std::shared_ptr<kit::Sprite> getCombinationBG(int width = 960, int height = 470, kit::Sprite* parent = nullptr);
std::shared_ptr<kit::Image> getBlackBackGround(kit::Sprite& parent, int width = 866, int height = 554);

}  // namespace UIAssets
}  // namespace game
