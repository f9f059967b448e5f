#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/rules/HorsesPetsSkills.h"
#include "game/session/ItemPrice.h"

namespace game {

// Skills, horses and pets grow level by level, for silver and pearls, or for ingots where pearls are missing.
enum class Growing { SKILL, HORSE, PET };

struct NextLevel {
    int level = 0, top = 0;  // as it is
    Cost cost = {};          // nothing at the top

    bool isTop() const { return level >= top; }
};
std::optional<NextLevel> nextLevel(Growing what, int id);  // none: the player has no such thing

// Tells the player what is missing, asks him where it costs ingots, and the server. `raised` hears the answer. In the
// bag he is always asked about animals, and only the server looks at his ingots.
void raise(
    Growing what, int id, std::function<void()> raised = [] {}, bool isInBag = false);

// Each of these horses or pets by one level, as far as they can rise.
void raiseAll(Growing what, const std::vector<int>& ids);

}  // namespace game
