/*
 * Scales what pets and skills do by a tenth for each level, with one skill excepted.
 */
#include "game/rules/HorsesPetsSkills.h"

namespace game {
namespace {

constexpr int COMBO_SKILL = 805;  // its level makes it longer, not harder

double grown(int level) {
    return 1 + 0.1 * level;
}

}  // namespace

int petSkillAmount(const Rule_pet_text& type, int level, int attack) {
    // Healing ignores attack: fOutput 200 at level 5 gives 300.
    return static_cast<int>((type.heals() ? 1 : attack) * type.fOutput * grown(level));
}

int skillDamage(const Rule_skill_text& type, int level, int attack) {
    return static_cast<int>(attack * type.nAttack * (type.nType == COMBO_SKILL ? 1 : grown(level)));
}

int starsShown(int star) {
    // 3 stars show as 8.
    return star > 0 ? star + 5 : 0;
}

}  // namespace game
