#pragma once

#include <string_view>

#include "game/model/BuildBuff.h"

// How a building asks for its next level: for silver, once a day, or more often with what a VIP level allows.
namespace game::BuildingUpgrade {

constexpr std::string_view BUILDING_REVISE = "building_revise";  // to an open dialog: no more levels today

int cost(const CityBuilding& building);  // silver; 0 at its top level
bool isOpenToday(const CityBuilding& building);
int whyNot(const CityBuilding& building);  // an ErrorMsgConstant; 0: it may rise

// Asks the server, unless that building waits for an answer already.
bool request(int type);
// An answer has come. A refusal names no building, it belongs to the one that has waited longest. 0: nobody waits.
int answered(int type = 0);

}  // namespace game::BuildingUpgrade
