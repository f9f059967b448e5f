#pragma once

#include "kit/base/Value.h"

namespace game {

// Changing one piece that a general wears for another takes two requests: off with the old one, then on with the new
// one. Both can be refused, and other pieces may change hands meanwhile.
namespace EquipmentChange {

void begin(int gid, int wanted);  // its first request has just been sent
bool tookOff(int piece);          // true: it was the old one of a change, which goes on
bool putOn(int piece);            // true: this was the end of a change

// With what was asked, if that is known: that change ends, or all that wait for such an answer.
void takeOffRefused(const kit::Value& question);
void putOnRefused(const kit::Value& question);

void forget();  // the connection is new, or the player is

}  // namespace EquipmentChange
}  // namespace game
