#pragma once

#include <functional>

#include "kit/base/Value.h"

namespace game {

// The beaten general of a solo level joins whoever solves his riddle, if he has one. He stands between the victory and
// its result, which comes whatever becomes of him.
namespace LevelRiddle {

void hear(const kit::Value& news);             // from the server: that he has one, or whether it was solved
bool offer(std::function<void()> showResult);  // false: he has none, or the player is being led
bool isOffered();
void forget();  // the field is left

}  // namespace LevelRiddle
}  // namespace game
