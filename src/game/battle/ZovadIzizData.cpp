#include "game/battle/ZovadIzizData.h"

#include "game/core/Global.h"
#include "game/rules/Ini_Rules.h"

namespace game {

namespace {

// Pets and skills have tables of their own.
auto withRule(int type, const auto& visit) {
    return type >= BattleGlobal::SKILL_ATTACK_51 ? visit(Ini_Rules::rulePetTextDic().find(type))
                                                 : visit(Ini_Rules::ruleSkillDict().find(type));
}

int hurtBy(const Rule_pet_text& rule, int lv, int attack) {
    return petSkillAmount(rule, lv, attack);
}
int hurtBy(const Rule_skill_text& rule, int lv, int attack) {
    return skillDamage(rule, lv, attack);
}

}  // namespace

BattleSkill battleSkill(int type, int lv, int attack) {
    return withRule(type, [&](const auto* rule) {
        return rule ? BattleSkill{type, lv, rule->nTime * Global::FPS, hurtBy(*rule, lv, attack)} : BattleSkill();
    });
}

std::string skillName(int type) {
    return withRule(type, [](const auto* rule) { return rule ? rule->strName : std::string(); });
}

void PlayMainGenVo::looksLike(const Rule_general_text& rule) {
    Type = rule.nHeadPic;
    AttType = rule.nAttackType == 1 ? BattleGlobal::ATTACK3 : BattleGlobal::ATTACK4;
}

int PlayMainGenVo::SkBigLv() const {
    for (const BattleSkill& skill : skillArr)
        if (skill.type == BattleGlobal::SKILL_ATTACK_5) return skill.lv;
    return 0;
}

}  // namespace game
