/*
 * Turns rule tables into the plain values a battle works with: skills with their recovery in
 * frames and their strength, names, and a general's looks and way of fighting.
 */
#include "game/battle/ZovadIzizData.h"

#include "game/core/Global.h"
#include "game/rules/Ini_Rules.h"

namespace game {

// Pets and skills have tables of their own.
BattleSkill battleSkill(int type, int lv, int attack) {
    if (type >= BattleGlobal::SKILL_ATTACK_51) {
        const Rule_pet_text* pet = Ini_Rules::rulePetTextDic().find(type);
        // An unknown id gives a skill of type 0, which PlayMainGenVo::learn() leaves out.
        return pet ? BattleSkill{type, lv, pet->nTime * Global::FPS, petSkillAmount(*pet, lv, attack)} : BattleSkill();
    }
    const Rule_skill_text* skill = Ini_Rules::ruleSkillDict().find(type);
    return skill ? BattleSkill{type, lv, skill->nTime * Global::FPS, skillDamage(*skill, lv, attack)} : BattleSkill();
}

std::string skillName(int type) {
    return type >= BattleGlobal::SKILL_ATTACK_51 ? Ini_Rules::rulePetTextDic().nameOf(type)
                                                 : Ini_Rules::ruleSkillDict().nameOf(type);
}

void PlayMainGenVo::looksLike(const Rule_general_text& rule) {
    Type = rule.nHeadPic;
    // soldierType() counts ATTACK3 as hand to hand and ATTACK4 as shooting, so this choice also
    // decides how he fights.
    AttType = rule.nAttackType == 1 ? BattleGlobal::ATTACK3 : BattleGlobal::ATTACK4;
}

int AssistVo::SkBigLv() const {
    for (const BattleSkill& skill : skillArr)
        if (skill.type == BattleGlobal::SKILL_ATTACK_5) return skill.lv;
    return 0;
}

}  // namespace game
