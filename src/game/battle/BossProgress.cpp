/*
 * Announces a skill of the enemy's general and casts it after a wait. start() picks the skill and
 * a wait of 75 or 150 frames, update() counts, and his death calls it off.
 */
#include "game/battle/BossProgress.h"

#include <vector>

#include "game/battle/GameUnits.h"

namespace game {

// Without a skill of this kind he comes back to the last one.
void BossProgress::start(bool isSkill) {
    BattleField& field = units_.field;
    CD_time = field.random(100) < 50 ? 75 : 150;
    std::vector<int> skills;
    for (const BattleSkill& skill : field.setup.sideBGen.skillArr)
        if (skill.type != 0 && (skill.type < BattleGlobal::SKILL_ATTACK_51) == isSkill) skills.push_back(skill.type);
    if (!skills.empty()) type = skills[field.random(static_cast<int>(skills.size()))];
    if (type == 0) return;
    isShown = true;
    step = 0;
}

void BossProgress::update() {
    if (units_.enemyGen->HP <= 0) return clear();
    // With a CD_time of 75, the first 75 calls wait and the 76th casts.
    if (!isShown || step++ < CD_time) return;
    clear();
    units_.createFirstEffect(type, *units_.enemyGen);
}

}  // namespace game
