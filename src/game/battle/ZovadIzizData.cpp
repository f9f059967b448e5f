#include "game/battle/ZovadIzizData.h"

#include "game/core/Global.h"
#include "game/rules/Ini_Rules.h"

namespace game {

BattleSkill battleSkill(int type, int lv, int attack) {
    const auto made = [&](const auto* rule, auto hurt) {
        return rule ? BattleSkill{type, lv, rule->nTime * Global::FPS, hurt(*rule, lv, attack)} : BattleSkill();
    };
    return type >= BattleGlobal::SKILL_ATTACK_51 ? made(Ini_Rules::rulePetTextDic().find(type), petSkillAmount)
                                                 : made(Ini_Rules::ruleSkillDict().find(type), skillDamage);
}

int PlayMainGenVo::SkBigLv() const {
    for (const BattleSkill& skill : skillArr)
        if (skill.type == BattleGlobal::SKILL_ATTACK_5) return skill.lv;
    return 0;
}

}  // namespace game
