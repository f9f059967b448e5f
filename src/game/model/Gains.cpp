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

template <const auto& table>
std::string nameIn(int type) {
    return table().nameOf(type);
}
constexpr auto inBag = nameIn<Ini_Rules::rulePropDict>;  // equipment and gems have their names there, too

// By Gain::What.
constexpr struct {
    std::string (*nameOf)(int type);
    void (*keep)(const Gain& gain);
} KINDS[] = {
    {inBag, [](const Gain& one) { PropDictMode::propIncrease(one.type, one.count); }},
    {inBag, [](const Gain& one) { EquipmentDictMode::equipmentIncrease(one.id, one.type, one.extraKind, one.extra); }},
    {nameIn<Ini_Rules::rulesHorseTextDic>,
     [](const Gain& one) { HorseDictModel::writeHorseInfoData(one.id, one.type); }},
    {nameIn<Ini_Rules::rulePetTextDic>, [](const Gain& one) { PetDictModel::writePetInfoData(one.id, one.type); }},
    {nameIn<Ini_Rules::ruleSkillDict>, [](const Gain& one) { SkillDictModel::addSkill(one.id, one.type, 1); }},
    {inBag, [](const Gain& one) { StoneDictModel::stoneIncrease(one.id, one.type, 0); }},
    {[](int) { return Language::msg("town_lbl_gold"); }, [](const Gain& one) { UserInfoModel::gold += one.count; }},
    {[](int) { return Language::msg("town_money"); }, [](const Gain& one) { UserInfoModel::money += one.count; }},
};

}  // namespace

std::string nameOf(const Gain& gain) {
    return KINDS[gain.what].nameOf(gain.type);
}

std::string grant(const Gain& gain) {
    const std::string name = nameOf(gain);
    if (name.empty()) return {};
    KINDS[gain.what].keep(gain);
    return name + "X" + std::to_string(gain.count);
}

std::string grant(const std::vector<Gain>& gains) {
    std::string all;
    for (const Gain& gain : gains)
        if (const std::string one = grant(gain); !one.empty()) all += (all.empty() ? "" : ",") + one;
    return all;
}

}  // namespace game
