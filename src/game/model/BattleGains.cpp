#include "game/model/BattleGains.h"

#include <algorithm>

#include "game/model/Data_CommandRoom.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"

namespace game {

BattleGains takeBattleGains(const Value& reply) {
    constexpr int BY_HAND = 10;  // from this level on a general rises in the command room only
    BattleGains gains{.result = reply["result"].integer(), .gold = reply["gold"].integer()};
    if (gains.gold) UserInfoModel::gold += gains.gold;
    for (const Value& gain : reply["genArr"].items()) {
        const GeneralPtr general = GeneralArrModel::getGeneralById(gain["gid"].integer());
        if (!general) continue;
        const int exp = gain["exp"].integer();
        general->nExp += exp;
        general->lastExperience += exp;
        gains.exp += exp;
        if (general->lastExperience > general->nTotalExp && general->nLv < BY_HAND) gains.levelUpVec.push_back(general);
    }
    return gains;
}

void joinCaptive(const Captive& captive, const Value& skills) {
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(captive.gtype);
    if (!rule) return;
    const auto grown = [&](int start, double add) { return static_cast<int>(start + add * captive.level); };
    Data_CommandRoom::newEmployee(Value::object({{"gid", captive.gid},
                                                 {"gtype", captive.gtype},
                                                 {"strName", rule->strName},
                                                 {"nForce", grown(rule->nForce, rule->fForceAdd)},
                                                 {"nDefend", grown(rule->nDefend, rule->fDefendAdd)},
                                                 {"nPower", grown(rule->nPower, rule->fPowerAdd)},
                                                 {"nSpeed", grown(rule->nSpeed, rule->fSpeedAdd)},
                                                 {"lv", captive.level},
                                                 {"pos", captive.pos},
                                                 {"status", captive.pos == -1 ? 0 : 1}}));
    const GeneralPtr general = GeneralArrModel::getGeneralById(captive.gid);
    const std::size_t known = std::min(skills.size(), general ? general->arrSkill.size() : 0);
    for (std::size_t i = 0; i < known; ++i) {
        const int skill = skills[i]["skillid"].integer();
        SkillDictModel::addSkill(skill, skills[i]["skill_type"].integer(), 1);
        Data_CommandRoom::skillTakeonResult(captive.gid, skill, static_cast<int>(i));
    }
}

}  // namespace game
