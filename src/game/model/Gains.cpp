#include "game/model/Gains.h"

#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"

namespace game {
namespace {

void keep(const Gain& gain) {
    switch (gain.what) {
        case Gain::ITEM:
            return PropDictMode::propIncrease(gain.type, gain.count);
        case Gain::EQUIPMENT:
            return EquipmentDictMode::equipmentIncrease(gain.id, gain.type, gain.extraKind, gain.extra);
        case Gain::HORSE:
            return HorseDictModel::writeHorseInfoData(gain.id, gain.type);
        case Gain::PET:
            return PetDictModel::writePetInfoData(gain.id, gain.type);
        case Gain::SKILL:
            return SkillDictModel::addSkill(gain.id, gain.type, 1);
        case Gain::GEM:
            return StoneDictModel::stoneIncrease(gain.id, gain.type, 0);
        case Gain::SILVER:
            UserInfoModel::gold += gain.count;
            return;
        case Gain::INGOTS:
            UserInfoModel::money += gain.count;
            return;
    }
}

}  // namespace

std::string nameOf(const Gain& gain) {
    switch (gain.what) {
        case Gain::HORSE:
            return Ini_Rules::rulesHorseTextDic().nameOf(gain.type);
        case Gain::PET:
            return Ini_Rules::rulePetTextDic().nameOf(gain.type);
        case Gain::SKILL:
            return Ini_Rules::ruleSkillDict().nameOf(gain.type);
        case Gain::SILVER:
            return Language::msg("town_lbl_gold");
        case Gain::INGOTS:
            return Language::msg("town_money");
        default:  // equipment and gems have their names among the items
            return Ini_Rules::rulePropDict().nameOf(gain.type);
    }
}

std::string grant(const Gain& gain) {
    const std::string name = nameOf(gain);
    if (name.empty()) return {};
    keep(gain);
    return name + "X" + std::to_string(gain.count);
}

std::string grant(const std::vector<Gain>& gains) {
    std::string all;
    for (const Gain& gain : gains)
        if (const std::string one = grant(gain); !one.empty()) all += (all.empty() ? "" : ",") + one;
    return all;
}

}  // namespace game
