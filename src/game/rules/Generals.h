#pragma once

#include <string>

#include "game/rules/MathUtils.h"
#include "game/rules/Table.h"

namespace game {

struct Rule_general_text {
    std::string strName;
    int nType = 0;
    int nSex = 0;  // 1 male, 2 female
    int nRate = 0, nMultiRate = 0;
    double fUpgrade = 0;
    int nPower = 0, nForce = 0, nDefend = 0, nSpeed = 0, nTotal = 0;
    double fPowerAdd = 0, fForceAdd = 0, fDefendAdd = 0, fSpeedAdd = 0;
    int nHeadPic = 0;  // his figure, in every size
    int nFlyTopLv = 0, nTopLv = 0, nStar = 0;
    int nCountry = 0;
    int nMoney = 0;       // silver
    int nAttackType = 0;  // 1 fights at hand, 2 shoots
    int nSkill = 0;
    std::string strIntro;

    COLUMNS(nType, strName, nSex, nRate, nMultiRate, fUpgrade, nPower, nForce, nDefend, nSpeed, nTotal, fPowerAdd,
            fForceAdd, fDefendAdd, fSpeedAdd, nHeadPic, nFlyTopLv, nTopLv, nStar, nCountry, nMoney, nAttackType, nSkill,
            strIntro)
};

// What a general needs to reach a level, and a soaring level of the same number, before his type's factor.
struct Rule_general {
    int nLevel = 0;
    int nExp = 0, nProp = 0;
    int nFlyGold = 0, nFlyBattle = 0, nFlyProp = 0;

    COLUMNS(nLevel, nExp, nProp, nFlyGold, nFlyBattle, nFlyProp)
};

struct LevelNeed {
    int experience = 0, pearls = 0;

    bool operator==(const LevelNeed&) const = default;
};
LevelNeed levelNeed(const Rule_general_text& type, int level);  // to leave this level; nothing at the top

struct SoaringNeed {
    int silver = 0, pearls = 0;  // for all who are given up
    int strength = 0;            // that they must have together, his own soaring experience counted in

    bool operator==(const SoaringNeed&) const = default;
};
SoaringNeed soaringNeed(const Rule_general_text& type, int soaringLevel, int givenUp);  // nothing at the top
int strengthToSoar(const Rule_general_text& type, int soaringLevel);                    // whether he may or not
int soaringGain(double growth, int givenUpValue);  // what to expect of one who is given up for this value

struct Stats {
    int force = 0, power = 0, defend = 0, speed = 0;

    int sum() const { return MathUtils::sum(force, power, defend, speed); }
    bool operator==(const Stats&) const = default;
};

// The values of a general, horse or pet at a level.
template <class Type>
Stats statsAt(const Type& type, int level) {
    const auto grown = [&](int base, double growth) {
        return MathUtils::sum(static_cast<std::int64_t>(base + growth * level));
    };
    return {grown(type.nForce, type.fForceAdd), grown(type.nPower, type.fPowerAdd),
            grown(type.nDefend, type.fDefendAdd), grown(type.nSpeed, type.fSpeedAdd)};
}

int headOf(int generalType);  // his figure's number; 1 when nobody knows him

// What a prisoner can be talked round with.
int prisonerSilver(const Rule_general_text& type);
int prisonerIngots(const Rule_general_text& type);

}  // namespace game
