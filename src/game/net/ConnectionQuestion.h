#pragma once

#include <string_view>

#include "game/core/Prompts.h"

// What the player is asked when the server can't be reached. One such question stands at a time; one that was taken
// away unanswered stands no longer, so that nothing waits for it.
namespace game::ConnectionQuestion {

void ask(GlobalAlert::Question question);  // until the server is heard again
void withdraw();
void tell(std::string_view message);  // all that is left is the way back to the login
bool stands();
bool isLastWord();  // what stands there was told

}  // namespace game::ConnectionQuestion
