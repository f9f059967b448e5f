#pragma once

#include <string>

#include "kit/base/Value.h"

namespace game {

// How often, and how hard, the player may fight today.
namespace Allowance {

int fightsLeft();       // may be less than none: some fights count although nothing was left
std::string written();  // 57/63

// True when a fight is left; else he reads that there is none.
bool hasFight(std::string_view refusal = "HalvexMap_maxwarnum_tips");
bool hasSoldiers();  // the same for soldiers in the formation

}  // namespace Allowance

// The four difficulties, with the chosen one lit: words for parts/difficulty.
kit::Value levelModeWords();
std::string levelModeName(int mode);

}  // namespace game
