#pragma once

#include <string>

namespace game::Challenge {

// A fight that the server decides: true when somebody of the formation leads soldiers. Else the player reads it, and
// the university opens, where they are.
bool canFight();
void sendToUniversity();

// Attacks another player in the arena, or says why not. The battle follows by itself.
void attack(const std::string& nickname);
int left();  // today

}  // namespace game::Challenge
