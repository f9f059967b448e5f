#include "game/model/GeneralArrModel.h"

#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

using Generals = std::vector<GeneralPtr>;

Generals& fightingLike(const GeneralData& general) {
    const bool isNear = general.rule().nAttackType == ConstantGlobal::GENERAL_JIN;
    return isNear ? GeneralArrModel::jinGenerals : GeneralArrModel::yuanGenerals;
}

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

void GeneralArrModel::pushGeneral(GeneralPtr general) {
    fightingLike(*general).push_back(general);
    arrGenerals.push_back(std::move(general));
}

void GeneralArrModel::deleteGeneral(int id) {
    const GeneralPtr general = getGeneralById(id);
    if (!general) return;
    std::erase(fightingLike(*general), general);
    std::erase(arrGenerals, general);
}

GeneralPtr GeneralArrModel::getGeneralById(int id) {
    const auto found =
        std::find_if(arrGenerals.begin(), arrGenerals.end(), [&](const auto& g) { return g->nId == id; });
    return found == arrGenerals.end() ? nullptr : *found;
}

void GeneralArrModel::clear() {
    for (Generals* list : {&arrGenerals, &jinGenerals, &yuanGenerals}) list->clear();
}

bool GeneralArrModel::canFight() {
    const auto& places = UserInfoModel::generalFormation;
    return std::any_of(places.begin(), places.end(), [](int id) {
        const GeneralPtr general = id ? getGeneralById(id) : nullptr;
        return general && general->armynums > 0;
    });
}

}  // namespace game
