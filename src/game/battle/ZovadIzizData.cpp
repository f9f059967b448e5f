#include "game/battle/ZovadIzizData.h"

namespace game {

int PlayMainGenVo::SkBigLv() const {
    for (const BattleSkill& skill : skillArr)
        if (skill.type == BattleGlobal::SKILL_ATTACK_5) return skill.lv;
    return 0;
}

}  // namespace game
