#pragma once

#include <string>

#include "game/rules/Table.h"

namespace game {

struct Rule_horse_text {
    int nType = 0;
    std::string strName, strDesc;
    int nHorsePic = 0;  // its picture among the items is this number and 700
    int nMoney = 0;     // silver
    double fUpgrade = 0;
    int nTopLv = 0;
    int nForce = 0, nPower = 0, nDefend = 0, nSpeed = 0;
    double fForceAdd = 0, fPowerAdd = 0, fDefendAdd = 0, fSpeedAdd = 0;

    COLUMNS(nType, strName, strDesc, nHorsePic, nMoney, fUpgrade, nTopLv, nForce, nPower, nDefend, nSpeed, fForceAdd,
            fPowerAdd, fDefendAdd, fSpeedAdd)
};

struct Rule_pet_text {
    int nType = 0;
    std::string strName;
    int nKind = 0;  // 1 heals, 2 fights
    int nStar = 0;
    double fUpgrade = 0;
    int nRate = 0, nMultiRate = 0;
    int nTopLv = 0;
    int nGold = 0;
    int nTime = 0;       // seconds between two uses of its skill
    double fOutput = 0;  // life that it gives, or a factor of the general's attack
    int nAttackNum = 0;
    double nAdd = 0;
    int nRange = 0;
    int nForce = 0, nPower = 0, nDefend = 0, nSpeed = 0, nTotal = 0;
    double fPowerAdd = 0, fForceAdd = 0, fDefendAdd = 0, fSpeedAdd = 0;

    COLUMNS(nType, strName, nKind, nStar, fUpgrade, nRate, nMultiRate, nTopLv, nGold, nTime, fOutput, nAttackNum, nAdd,
            nRange, nForce, nPower, nDefend, nSpeed, nTotal, fPowerAdd, fForceAdd, fDefendAdd, fSpeedAdd)
    bool heals() const { return nKind == 1; }
};

struct Rule_skill_text {
    int nType = 0;
    std::string strName;
    int nStar = 0;
    double fUpgrade = 0;
    int nTopLv = 0;
    int nGold = 0;
    int nTime = 0;       // seconds between two uses
    double nAttack = 0;  // a factor of the general's attack
    int nAttackNum = 0;  // how many a flying weapon hits before it vanishes
    double nAdd = 0, fRange = 0;
    int nAttackType = 0, nRate = 0, nMultiRate = 0;

    COLUMNS(nType, strName, nStar, fUpgrade, nTopLv, nGold, nTime, nAttack, nAttackNum, nAdd, fRange, nAttackType,
            nRate, nMultiRate)
};

// What horses, pets and skills need to reach a level: silver and pearls, before their type's factor.
struct LevelCost {
    int nLevel = 0, nGold = 0, nProp = 0;

    COLUMNS(nLevel, nGold, nProp)
};
using Rule_horse = LevelCost;
using Rule_pet = LevelCost;
using Rule_skill = LevelCost;

struct Cost {
    int silver = 0, pearls = 0;

    bool operator==(const Cost&) const = default;
};

// From one level of a horse, pet or skill to the next; nothing at the top level.
template <class Type>
Cost upgradeCost(const Type& type, const Table<LevelCost>& costs, int level) {
    const LevelCost* next = level < type.nTopLv ? costs.find(level + 1) : nullptr;
    if (!next) return {};
    return {.silver = static_cast<int>(next->nGold * type.fUpgrade),
            .pearls = static_cast<int>(next->nProp * type.fUpgrade)};
}

// Life that a healing pet gives, or damage that a fighting one does, beside a general with this attack.
int petSkillAmount(const Rule_pet_text& type, int level, int attack);
int skillDamage(const Rule_skill_text& type, int level, int attack);

int starsShown(int star);  // of a pet or skill on its bar of stars

}  // namespace game
