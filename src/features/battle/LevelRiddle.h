#pragma once

#include "kit/base/Value.h"

namespace game {

// The general of the solo level that was fought last joins whoever solves his riddle. The server judges the answer, and
// has him among the player's generals by then. Levels above 66 have no riddle.
void offerRiddle();
void hearVerdict(const kit::Value& verdict);

}  // namespace game
