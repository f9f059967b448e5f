/*
 * Books what the player has gained and returns the text that tells of it. A gain is named first,
 * and an empty name stops it before any model is touched, so it is neither kept nor reported. A
 * list goes through the same path one by one, in order.
 */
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

void keep(const Gain& one) {
    switch (one.what) {
        case Gain::ITEM:
            return PropDictMode::propIncrease(one.type, one.count);
        case Gain::EQUIPMENT:
            // From here to the gem, one thing with its own id is stored and count is not looked
            // at.
            return EquipmentDictMode::equipmentIncrease(one.id, one.type, one.extraKind, one.extra);
        case Gain::HORSE:
            return HorseDictModel::writeHorseInfoData(one.id, one.type);
        case Gain::PET:
            return PetDictModel::writePetInfoData(one.id, one.type);
        case Gain::SKILL:
            return SkillDictModel::addSkill(one.id, one.type, 1);
        case Gain::GEM:
            // The 0 stands for a value not told, which StoneData::complete replaces from the gem's
            // rule.
            return StoneDictModel::stoneIncrease(one.id, one.type, 0);
        case Gain::SILVER:
            // Silver is held in gold, ingots in money.
            UserInfoModel::gold += one.count;
            return;
        case Gain::INGOTS:
            UserInfoModel::money += one.count;
            return;
    }
}

}  // namespace

std::string nameOf(const Gain& gain) {
    switch (gain.what) {
        case Gain::ITEM:
        case Gain::EQUIPMENT:
        case Gain::GEM:
            return Ini_Rules::rulePropDict().nameOf(gain.type);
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
    }
    // Reached only by a kind outside the cases above; grant then drops the gain.
    return {};
}

std::string grant(const Gain& gain) {
    const std::string name = nameOf(gain);
    if (name.empty()) return {};
    keep(gain);
    // Five of an item named A give "AX5".
    return name + "X" + std::to_string(gain.count);
}

std::string grant(const std::vector<Gain>& gains) {
    std::string all;
    // A comma is set only between gains that were named: A, a nameless one and B, one of each,
    // give "AX1,BX1".
    for (const Gain& gain : gains)
        if (const std::string one = grant(gain); !one.empty()) all += (all.empty() ? "" : ",") + one;
    return all;
}

}  // namespace game
