#include "game/model/GeneralArrModel.h"

#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

using Generals = std::vector<GeneralPtr>;
using Model = GeneralArrModel;
using Known = ConstantGlobal;

// Who stands in which list, by his type.
struct Roster {
    Generals* list;
    int Rule_general_text::*what;
    int value;
};
constexpr Roster ROSTERS[] = {{&Model::jinGenerals, &Rule_general_text::nAttackType, Known::GENERAL_JIN},
                              {&Model::yuanGenerals, &Rule_general_text::nAttackType, Known::GENERAL_YUAN},
                              {&Model::weiGenerals, &Rule_general_text::nCountry, Known::GENERAL_COUNTRY_WEI},
                              {&Model::shuGenerals, &Rule_general_text::nCountry, Known::GENERAL_COUNTRY_SHU},
                              {&Model::wuGenerals, &Rule_general_text::nCountry, Known::GENERAL_COUNTRY_WU},
                              {&Model::qunGenerals, &Rule_general_text::nCountry, Known::GENERAL_COUNTRY_QUN}};

}  // namespace

const Rule_general_text& GeneralData::rule() const {
    static const Rule_general_text nobody;
    const Rule_general_text* found = Ini_Rules::ruleGeneralDict().find(nType);
    return found ? *found : nobody;
}

void GeneralData::sumUp() {
    using MathUtils::sum;
    nForce = sum(Force, EForceAdd, flyForce, horseAddProperty[0], petAddProperty[0]);
    nDefend = sum(Defend, EDefendAdd, flyDefend, horseAddProperty[1], petAddProperty[1]);
    nPower = sum(Power, EPowerAdd, flyPower, horseAddProperty[2], petAddProperty[2]);
    nSpeed = sum(Speed, ESpeedAdd, flySpeed, horseAddProperty[3], petAddProperty[3]);
}

int GeneralData::battle() const {
    return MathUtils::sum(nForce, nPower, nDefend, nSpeed);
}

int GeneralData::nstate() const {
    return std::ranges::count(UserInfoModel::generalFormation, nId) > 0 ? 1 : 0;
}

void GeneralArrModel::pushGeneral(GeneralPtr general) {
    for (const Roster& one : ROSTERS)
        if (general->rule().*one.what == one.value) one.list->push_back(general);
    arrGenerals.push_back(std::move(general));
}

void GeneralArrModel::deleteGeneral(int id) {
    const GeneralPtr general = getGeneralById(id);
    if (!general) return;
    for (const Roster& one : ROSTERS) std::erase(*one.list, general);
    std::erase(arrGenerals, general);
}

GeneralPtr GeneralArrModel::getGeneralById(int id) {
    const auto found = std::ranges::find(arrGenerals, id, &GeneralData::nId);
    return found == arrGenerals.end() ? nullptr : *found;
}

void GeneralArrModel::clear() {
    arrGenerals.clear();
    for (const Roster& one : ROSTERS) one.list->clear();
}

bool GeneralArrModel::canFight() {
    return std::ranges::any_of(UserInfoModel::generalFormation, [](int id) {
        const GeneralPtr general = id ? getGeneralById(id) : nullptr;
        return general && general->armynums > 0;
    });
}

}  // namespace game
