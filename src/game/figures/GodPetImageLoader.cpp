#include "game/figures/GodPetImageLoader.h"

#include "kit/display/Image.h"

namespace game {

GodPetImageLoader::GodPetImageLoader(int type, Place place) : place_(place) {
    setAtlases({CCpath(AssetsConstant::SKILL, type)});
}

void GodPetImageLoader::construct() {
    const auto all = pictures("pet");
    if (all.empty()) return;
    const auto image = add<kit::Image>(all.front());
    image->pivotX = image->width() / 2;
    image->pivotY = place_ == FEET ? image->height() : image->height() / 2;
}

}  // namespace game
