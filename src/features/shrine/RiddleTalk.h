#pragma once

// What is said about the riddles of a shrine, from the dare to the reward.
namespace game::RiddleTalk {

void dare(int riddle);                 // the player may answer it
void again(int riddle, int needGold);  // he was wrong before: another try costs that much silver
void wrong(int riddle, int needGold);
void right(int riddle, int rewardGold);  // explains it, then hands over what was won

// In a word, to a player who has left the shrine before the verdict.
void toldWrong();
void toldRight(int riddle, int rewardGold);

}  // namespace game::RiddleTalk
