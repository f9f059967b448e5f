#pragma once

#include <memory>

#include "game/view/Game.h"

namespace game {

// The root view with its layers, and everybody who answers notifications. This is the one place that knows all
// features: each has its rows here.
std::shared_ptr<Game> startUp();

}  // namespace game
