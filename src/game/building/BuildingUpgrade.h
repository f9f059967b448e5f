#pragma once

#include "game/model/BuildBuff.h"

// How a building asks for its next level: for silver, once a day, or more often with what a VIP level allows.
namespace game::BuildingUpgrade {

int cost(const CityBuilding& building);  // silver; 0 at its top level
bool isOpenToday(const CityBuilding& building);
int whyNot(const CityBuilding& building);  // an ErrorMsgConstant; 0: it may rise

bool request(int type);  // false: that building waits for an answer already

}  // namespace game::BuildingUpgrade
