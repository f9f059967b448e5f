#pragma once

#include <string>
#include <vector>

namespace game {

// One type of soldier that the university trains.
struct ArmVo {
    int index = 0;  // 0 to 15
    int nType = 1;
    std::string type;  // its name
    double gold = 0;   // silver for one
    int nkind = 0, nSkill = 0, nAttackRate = 0;
    double nPower = 0, nAttack = 0, nSpeed = 0, nDefend = 0;
    double fUpgrade = 0.1;  // growth with each level of its science
    double GlodUpgrade = 0;
    bool isStandby = true;  // false: chosen to fight
    int nTime = 0;          // seconds between two calls
    int have_num = 0;

    double Power() const { return nPower * growth(); }
    double Attack() const { return nAttack * growth(); }
    double Speed() const { return nSpeed * growth(); }
    double Defend() const { return nDefend * growth(); }
    int FightingCD() const { return nTime * 30; }  // frames

private:
    double growth() const;
};

class ARMModel {
public:
    static constexpr int ARMCount = 16;
    static inline bool needRest = false;  // the model exists

    static ARMModel& getInstance();

    ArmVo* getArmInfoForIndex(int index);  // null outside 0 to 15
    ArmVo* getARMInfoForType(int armType) { return armType > 0 ? getArmInfoForIndex(armType - 1) : nullptr; }
    std::vector<const ArmVo*> FightArmArr() const;
    int fightArmNum() const { return static_cast<int>(FightArmArr().size()); }
    void RestArmData();  // who fights, by the player's list
    void clear();        // nobody is left: another account will play

private:
    ARMModel();
    std::vector<ArmVo> soldiers_;
};

}  // namespace game
