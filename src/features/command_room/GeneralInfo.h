#pragma once

#include "game/model/GeneralArrModel.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// How a general is, and what can be done with him as a whole.
namespace GeneralInfo {

Value words(const GeneralData& general);  // for the status page of generals/general

// Silver takes the place of the experience that he lacks, point by point. His own page is content with just as much;
// the room and the ways to rise want some to be left.
enum class Silver { JUST_ENOUGH, SOME_LEFT };
int missingExperience(const GeneralData& general);
bool hasSilver(const GeneralData& general, Silver border);

// Silver for the missing experience and pearls, or ingots, are enough; or an item that gives experience is there.
bool mayRise(const GeneralData& general);

void raise(const GeneralData& general);
void payLevel(const GeneralData& general);  // whether he has the experience is for the server to say
void soar(const GeneralData& general);
void rename(const GeneralData& general);

}  // namespace GeneralInfo
}  // namespace game
