#pragma once

#include <memory>
#include <string_view>

#include "game/assets/AssetsConstant.h"
#include "kit/display/DisplayObject.h"

namespace game {

// Embers that rise in front of the title screen, or another fire. An empty one where its files are missing.
std::shared_ptr<kit::DisplayObject> makeFire(std::string_view description = AssetsConstant::LOGINMC);

}  // namespace game
