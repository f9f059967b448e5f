#pragma once

#include <string>

#include "game/rules/Player.h"

namespace game {

// What the command room sells: one thing at a time at each of its places, two generals, a piece of equipment, a horse.
namespace Offers {

enum Kind { GENERAL = 1, EQUIPMENT, HORSE };

const Rule_good_buy* at(int place);               // 0 to 3; null when all of it is bought
std::string priceOf(const Rule_good_buy& offer);  // "5万银子"
void buy(const Rule_good_buy& offer);             // asks the player first
const Rule_good_buy* sold(Kind kind, int type);  // its place stays empty until the next login; null: it wasn't on offer

}  // namespace Offers
}  // namespace game
