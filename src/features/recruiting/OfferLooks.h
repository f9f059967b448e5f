#pragma once

#include "features/recruiting/RecruitingShop.h"
#include "kit/display/Sprite.h"

namespace game {

// How the houses show what they sell.
namespace OfferLooks {

Value row(const RecruitingShop& shop, int type);                                   // words of its plate in the list
Value facts(const RecruitingShop& shop, int type);                                 // … and of all that is told of it
std::shared_ptr<kit::DisplayObject> figure(const RecruitingShop& shop, int type);  // null: a picture does
Value upright(const std::string& name);  // the letters of a name that reads from top to bottom, each with its place

}  // namespace OfferLooks
}  // namespace game
