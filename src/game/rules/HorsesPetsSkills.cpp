#include "game/rules/HorsesPetsSkills.h"

#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr int COMBO_SKILL = 805;  // its level makes it longer, not harder

double grown(int level) {
    return 1 + 0.1 * level;
}

template <class Type>
Cost upgrade(const Type& type, const Table<LevelCost>& costs, int level) {
    const LevelCost* next = level < type.nTopLv ? costs.find(level + 1) : nullptr;
    if (!next) return {};
    return {.silver = static_cast<int>(next->nGold * type.fUpgrade),
            .pearls = static_cast<int>(next->nProp * type.fUpgrade)};
}

}  // namespace

Cost horseUpgrade(const Rule_horse_text& type, int level) {
    return upgrade(type, Ini_Rules::rulesHorseDic(), level);
}

Cost petUpgrade(const Rule_pet_text& type, int level) {
    return upgrade(type, Ini_Rules::rulePetDic(), level);
}

Cost skillUpgrade(const Rule_skill_text& type, int level) {
    return upgrade(type, Ini_Rules::ruleSkillLvDict(), level);
}

int petSkillAmount(const Rule_pet_text& type, int level, int attack) {
    return static_cast<int>((type.heals() ? 1 : attack) * type.fOutput * grown(level));
}

int skillDamage(const Rule_skill_text& type, int level, int attack) {
    return static_cast<int>(attack * type.nAttack * (type.nType == COMBO_SKILL ? 1 : grown(level)));
}

int starsShown(int star) {
    return star > 0 ? star + 5 : 0;
}

}  // namespace game
