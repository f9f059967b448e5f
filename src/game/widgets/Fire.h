#pragma once

#include <memory>

#include "kit/display/DisplayObject.h"

namespace game {

// The embers that rise in front of the title screen. An empty one where their picture is missing.
std::shared_ptr<kit::DisplayObject> makeFire();

}  // namespace game
