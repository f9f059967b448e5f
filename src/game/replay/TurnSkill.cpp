/*
 * Tells when a skill's hit is felt, seen and heard, from the rules of pets or from a table of its
 * own.
 */
#include "game/replay/TurnSkill.h"

#include <algorithm>

#include "game/battle/Halvex.h"
#include "game/core/BattleGlobal.h"

namespace game {
namespace {

// Rows with two values have neither effect nor sound of their own.
constexpr TurnSkill SKILLS[] = {{805, 0},
                                {807, 300, BattleGlobal::SKILL_EFFECT_7, "skill806"},
                                {808, 300, BattleGlobal::SKILL_EFFECT_8, "icicles"},
                                {809, 300, BattleGlobal::SKILL_EFFECT_9, "skill809"},
                                {812, 400},
                                {813, 1200},
                                {814, 600},
                                {815, 600},
                                {816, 1200},
                                {817, 500},
                                {818, 500},
                                {819, 500},
                                {820, 500}};

}  // namespace

// Pets are asked first and keep the usual delay of 300 ms. A type that nobody knows gets the
// defaults, so callers needn't check for a miss.
TurnSkill turnSkill(int type) {
    if (const PetSkill* pet = petSkill(type)) return {.type = type, .effect = pet->effect, .sound = pet->sound};
    const TurnSkill* found = std::ranges::find(SKILLS, type, &TurnSkill::type);
    return found == std::end(SKILLS) ? TurnSkill{.type = type} : *found;
}

}  // namespace game
