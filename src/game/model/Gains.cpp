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

template <class Row>
std::string nameIn(const Table<Row>& table, int type) {
    const Row* row = table.find(type);
    return row ? row->strName : std::string();
}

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
            return nameIn(Ini_Rules::rulesHorseTextDic(), gain.type);
        case Gain::PET:
            return nameIn(Ini_Rules::rulePetTextDic(), gain.type);
        case Gain::SKILL:
            return nameIn(Ini_Rules::ruleSkillDict(), gain.type);
        case Gain::SILVER:
            return Language::msg("town_lbl_gold");
        case Gain::INGOTS:
            return Language::msg("town_money");
        default:  // equipment and gems have their names among the items
            return nameIn(Ini_Rules::rulePropDict(), gain.type);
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
