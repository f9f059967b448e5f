#pragma once

#include "kit/base/Value.h"

namespace game::TurnHealing {

// The gourd of a turn battle: the server heals the player's general for an item of the bag, else for ingots. They are
// gone at once; what the server then says to have taken counts.
void use(int missing);  // what the general lacks
void book(const kit::Value& reply);
void forget();

}  // namespace game::TurnHealing
