#include "game/building/Rail.h"

#include <algorithm>

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/view/Dialog.h"

namespace game {

void Rail::add(kit::Sprite& frame) {
    const auto image = UIFactory::image(&frame, {.source = UIAssets::getTexture("rail"), .y = TOP});
    image->touchable = false;
    image->setWidth(std::max(image->width(), Global::sceneWidth()));
    image->x = (Dialog::defaultWidth - image->width()) / 2;
}

}  // namespace game
