#pragma once

#include <array>
#include <span>
#include <string>

#include "game/rules/Table.h"

namespace game {

// What levels of both kinds say of the enemy, and of what he leaves.
struct Rule_level {
    int nType = 0;
    std::string strName, strKindName;
    int nKind = 0;  // campaign
    int nGen = 0, nGenLevel = 0;
    int nArm1 = 0, nArm2 = 0, nArm3 = 0, nArmLevel = 0;
    double fAdd = 0;
    int nCaptive = 0;  // percent
    double fExp = 0;
    int nSkillNum = 0, nSkillLevel = 0, nSkillRate = 0;
    int nPetLevel = 0, nPetRate = 0, nHorseLevel = 0;
    int nBlood = 0;  // the healing item that soldiers drop
    int nResMin = 0, nResMax = 0, nBossRes = 0;
    int nEquipMin = 0, nEquipMax = 0, nStoneMin = 0, nStoneMax = 0;
    int nCrystalNum = 0, nArtificeStone = 0, nUpgradeBall = 0;
    int nScence = 0;  // scene
    double fElite = 0, fChallenge = 0, fHell = 0;
};

// A solo level: one general, three groups of soldiers, and the waves in which they come.
struct Rule_npc : Rule_level {
    int nArmnum = 0;        // soldiers of all waves
    int nGuardArmNum = 0;   // who follow the general
    int nArmFormation = 0;  // who stand there from the beginning
    int nTime = 0;          // seconds

    COLUMNS(nType, strName, strKindName, nKind, nGen, nGenLevel, nArm1, nArm2, nArm3, nArmnum, nGuardArmNum, nArmLevel,
            nArmFormation, fAdd, nCaptive, fExp, nSkillNum, nSkillLevel, nSkillRate, nPetLevel, nPetRate, nHorseLevel,
            nBlood, nResMin, nResMax, nBossRes, nEquipMin, nEquipMax, nStoneMin, nStoneMax, nCrystalNum, nArtificeStone,
            nUpgradeBall, nTime, nScence, fElite, fChallenge, fHell)
};

// A campaign stage, 10001 to 10072, fought turn by turn.
struct Rule_round_npc : Rule_level {
    int nGenNum = 0, nGenMin = 0, nGenMax = 0;

    COLUMNS(nType, strName, strKindName, nKind, nGen, nGenLevel, nGenNum, nGenMin, nGenMax, nArm1, nArm2, nArm3,
            nArmLevel, fAdd, nCaptive, fExp, nSkillNum, nSkillLevel, nSkillRate, nPetLevel, nPetRate, nHorseLevel,
            nBlood, nResMin, nResMax, nBossRes, nEquipMin, nEquipMax, nStoneMin, nStoneMax, nCrystalNum, nArtificeStone,
            nUpgradeBall, nScence, fElite, fChallenge, fHell)
};

// What a kind of fighter starts from.
struct Rule_war {
    static constexpr int GENERALS = 3;  // their row

    int nType = 0, nAttack = 0, nFarAttack = 0, nPower = 0, nDefend = 0, nSkill = 0, nFarSkill = 0;

    COLUMNS(nType, nAttack, nFarAttack, nPower, nDefend, nSkill, nFarSkill)
};

// Who fights in a solo level: its soldiers, its general, and the generals of a player who is up to them. The values of
// the enemies are those of the battle, the player's are what his generals have in all.
struct Rule_npc_war {
    int nType = 0;  // the level
    int nArmForce = 0, nArmDefend = 0, nArmPower = 0, nArmSpeed = 0;
    int nFarForce = 0, nFarPower = 0;  // of soldiers who shoot
    int nGenForce = 0, nGenDefend = 0, nGenPower = 0, nGenSpeed = 0;
    int nOwnNum = 0, nOwnLevel = 0, nOwnForce = 0, nOwnDefend = 0, nOwnPower = 0, nOwnSpeed = 0;
    int nOwnSkillLevel = 0;

    COLUMNS(nType, nArmForce, nArmDefend, nArmPower, nArmSpeed, nFarForce, nFarPower, nGenForce, nGenDefend, nGenPower,
            nGenSpeed, nOwnNum, nOwnLevel, nOwnForce, nOwnDefend, nOwnPower, nOwnSpeed, nOwnSkillLevel)
};

// A general's attack, defence or life in battle: what his kind starts from, grown by his own value, and that by the
// city's and the VIP level's percentages.
double battleValue(int start, int own, int bonusPercent);

std::array<int, 3> groupSizes(int soldiers);
int wavePhases(int seconds);
int enemyChance(int percent, int mode);  // of a skill; mode 0 is easy, 3 is hell

constexpr int FIRST_STAGE = 10001, LAST_STAGE = 10072, NO_STAGE_PASSED = 10000;
constexpr int MAX_ROUND_LEVEL = 10007;  // the last one of trials, and whose teams a campaign lists

// The general who leads a solo level or a campaign stage, and how likely he is to join when he is caught.
struct Enemy {
    int general = 0;  // 0 when there is no such level
    int captivePercent = 0;
    int level = 0;  // the general's
};
Enemy enemyOf(int level);

std::span<const Rule_round_npc> campaignStages(int campaign);  // six; none for a number that is no campaign
std::string campaignName(int campaign);
bool isStageOpen(int stage, int lastPassed);
int campaignsOpen(int lastPassed);

}  // namespace game
