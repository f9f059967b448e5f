#pragma once

namespace game {

// Who stands in the formation, and who rests. True: the server was asked; else the player has read why not.
namespace Duty {

int freePlace();  // the first of the formation; -1: all are taken
bool rest(int gid);
bool work(int gid);  // at the first free place

}  // namespace Duty
}  // namespace game
