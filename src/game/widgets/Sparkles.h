#pragma once

#include "kit/display/Sprite.h"

namespace game {

// Six sparks in a row, one after the other. Each goes when it has burnt.
void sparkle(kit::Sprite& box, kit::Point first);

}  // namespace game
