#pragma once

#include <optional>

#include "game/battle/ZovadIzizData.h"
#include "kit/base/Value.h"

namespace game::ZovadIzizDataModel {

// The battle that the server's answer to a start and the player's own generals make; `acts` and the view are left to
// whoever has the pictures. Nothing, and a line in the log, when the answer names what doesn't exist, or nobody can
// fight.
std::optional<ZovadIzizData> getHalvexData(const kit::Value& data);

// What the answer would be for the tutorial's battle, while Global::inTeach is set.
kit::Value teachData();

std::vector<HpItemVo> getHpItemArr();  // the player's healing items in the order of use
int getItemType(int ptype);            // the picture of an item that lies on the field, or 0

}  // namespace game::ZovadIzizDataModel
