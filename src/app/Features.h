#pragma once

#include "game/view/Registry.h"

namespace game {

// Brings all features into the game. This is the one place that knows them.
void enterFeatures(Registry& game);

}  // namespace game
