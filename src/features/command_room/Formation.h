#pragma once

#include <vector>

#include "game/model/GeneralArrModel.h"
#include "kit/base/Value.h"
#include "kit/display/Geometry.h"

namespace game {

// The places of the formation room: where the feet stand, and what follows from that.
namespace Formation {

constexpr int PLACES = 9, OFFERS = 4;     // the offers stand behind: equipment, a horse, two generals
constexpr float LEFT = 21, RIGHT = 1189;  // of the nine places, with the plates of those who stand there
kit::Point feetOf(int place);             // 0 to 12

int placeAt(kit::Point feet, int from);  // which takes somebody who is let go there; -1: none

// Where the room lies best for those who stand at these places, as near as can be to where it lies: the generals in
// sight, and nobody half behind the edge or under the buttons at the right.
float clearView(const std::vector<int>& places, float lies, float roomWidth, float sceneWidth);

// The player's moves that are not saved yet, when the formation has changed meanwhile: without those who have left it,
// and with those who have come, at their places as far as these are free.
std::vector<int> renewed(std::vector<int> moved, const std::vector<int>& formation);

kit::Value records(const std::vector<int>& generals);  // what the server saves: pos and gid of everybody who stands

// A lost line may swallow what was confirmed. So it is saved once more on the next, without those who have left since.
void save(const std::vector<int>& generals);
void saveAgain();
void forgetUnsaved();

// Whether experience, or silver in its place, and pearls, or ingots, are enough for the next level.
bool canRaise(const GeneralData& general);

}  // namespace Formation
}  // namespace game
