#include "game/model/SkillDictModel.h"

#include "game/core/CClog.h"
#include "game/rules/Ini_Rules.h"

namespace game {

void SkillDictModel::addSkill(int id, int type, int lv, int pos) {
    if (!Ini_Rules::ruleSkillDict().find(type)) return CClog(LogTag::DEBUG, "SkillDictModel", "此技能不存在");
    store({.nId = id, .skillType = type, .skillLv = lv, .skillPos = pos});
}

}  // namespace game
