#pragma once

#include "game/battle/EntityProps.h"
#include "game/battle_scene/Battleground.h"

namespace game {

// Silver, food and chests: how they spring out, lie there, and fly to whom they belong. `receiver` is null for all but
// food on its way.
void showDrop(Battleground& ground, const EntityProps& drop, double part, const ViewManagerRole* receiver);

}  // namespace game
