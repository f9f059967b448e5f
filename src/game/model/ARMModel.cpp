#include "game/model/ARMModel.h"

#include "game/model/ScienceModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"

namespace game {

double ArmVo::growth() const {
    const ScienceVo* science = ScienceModel::getInstance().getSoldierInfo(index);
    return (science ? science->lv : 0) * fUpgrade + 1;
}

ARMModel& ARMModel::getInstance() {
    static ARMModel model;
    return model;
}

ARMModel::ARMModel() {
    needRest = true;
    for (int type = 1; type <= ARMCount; ++type) {
        const Rule_science_text* science = Ini_Rules::ruleScienceTextDic().find(type);
        const Rule_arm* arm = Ini_Rules::ruleArm_text().find(type);
        soldiers_.push_back({.index = type - 1,
                             .nType = science->nType,
                             .type = science->strName,
                             .gold = static_cast<double>(arm->nGold),
                             .nkind = arm->nKind,
                             .nSkill = arm->nSkill,
                             .nAttackRate = arm->nAttackRate,
                             .nPower = static_cast<double>(arm->nPowerAdd),
                             .nAttack = static_cast<double>(arm->nAttackAdd),
                             .nSpeed = static_cast<double>(arm->nSpeedAdd),
                             .nDefend = arm->nDefendAdd,
                             .GlodUpgrade = science->fUpgrade});
    }
    RestArmData();
}

ArmVo* ARMModel::getArmInfoForIndex(int index) {
    return index >= 0 && index < static_cast<int>(soldiers_.size()) ? &soldiers_[index] : nullptr;
}

std::vector<const ArmVo*> ARMModel::FightArmArr() const {
    std::vector<const ArmVo*> fighting;
    for (const ArmVo& soldier : soldiers_)
        if (!soldier.isStandby) fighting.push_back(&soldier);
    return fighting;
}

void ARMModel::RestArmData() {
    for (ArmVo& soldier : soldiers_) soldier.isStandby = true;
    for (const int type : UserInfoModel::armArr)
        if (ArmVo* soldier = getARMInfoForType(type)) soldier->isStandby = false;
}

void ARMModel::clear() {
    for (ArmVo& soldier : soldiers_) soldier.have_num = 0;
}

}  // namespace game
