#pragma once

// What is said about the riddles of a shrine, from the dare to the reward.
namespace game::RiddleTalk {

void dare(int riddle);                   // the player may answer it
void wrong(int riddle, int needGold);    // another try costs that much silver
void right(int riddle, int rewardGold);  // explains it, then hands over what was won

}  // namespace game::RiddleTalk
