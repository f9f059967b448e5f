#pragma once

#include <string>

#include "game/rules/Table.h"

namespace game {

struct Rule_building {
    int nLevel = 0, nGold = 0;
    int nGeneral = 0, nHorse = 0, nPet = 0, nSkill = 0, nEquip = 0;
    int nArtifice = 0;  // the most that one merge of equipment adds at a furnace of this level
    int nStone = 0;     // the same for gems at the gem shop

    COLUMNS(nLevel, nGold, nGeneral, nHorse, nPet, nSkill, nEquip, nArtifice, nStone)
};

struct Rule_building_text {
    int nType = 0, nTopLv = 0;
    double fUpgrade = 0;
    double fOutput = 0;  // what each level adds, as a fraction

    COLUMNS(nType, nTopLv, fUpgrade, fOutput)
};

struct Rule_science {
    int nLevel = 0, nGold = 0;
    int nTime = 0;  // seconds

    COLUMNS(nLevel, nGold, nTime)
};

struct Rule_science_text {
    int nType = 0;
    std::string strName;
    int nTopLv = 0;
    std::string strIntro;
    double fOutput = 0, fUpgrade = 0;
    int nBuilding = 0;  // the university's level that opens it

    COLUMNS(nType, strName, nTopLv, strIntro, fOutput, fUpgrade, nBuilding)
};

struct Rule_arm {
    std::string strName;
    int nType = 0, nPic = 0;
    int nLevel = 0;  // of the general who leads them
    int nSkill = 0;  // how they fight, as a skill
    int nKind = 0;   // 1 at hand, 2 from afar
    int nPowerAdd = 0, nAttackAdd = 0, nSpeedAdd = 0;
    double nDefendAdd = 0;
    int nAttackRate = 0;  // percent
    int nGold = 0;        // silver a soldier
    int nScience = 0;

    COLUMNS(nType, strName, nPic, nLevel, nSkill, nKind, nPowerAdd, nAttackAdd, nSpeedAdd, nDefendAdd, nAttackRate,
            nGold, nScience)
};

// Silver for the next level of a building; also for another try at the riddle that this level opened. 0 at the top.
int buildingUpgradeCost(int type, int level);
int scienceCost(int type, int level);

}  // namespace game
