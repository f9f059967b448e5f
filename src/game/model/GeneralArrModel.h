#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace game {

struct Rule_general_text;

// One general of the player. `n…` are the sums that are shown and fought with.
struct GeneralData {
    int nId = 0;
    int nType = 0;
    std::string strName;
    int nLv = 0, flyLv = 0;
    int nExp = 0, flyExp = 0;
    int nTotalExp = 0, nTotalFlyExp = 0;              // what the next level needs
    int lastExperience = 0;                           // what counts towards it
    int Force = 0, Defend = 0, Power = 0, Speed = 0;  // by his level alone
    int flyForce = 0, flyDefend = 0, flyPower = 0, flySpeed = 0;
    int EForceAdd = 0, EDefendAdd = 0, EPowerAdd = 0, ESpeedAdd = 0;  // by what he wears
    std::array<int, 4> horseAddProperty{}, petAddProperty{};          // force, defend, power, speed
    int nForce = 0, nDefend = 0, nPower = 0, nSpeed = 0;
    int nEquipHelmet = -1, nEquipWeapon = -1, nEquipArmor = -1, nEquipShoes = -1;  // types; -1: empty
    int helmetId = 0, weaponId = 0, armorId = 0, shoesId = 0;
    int armynums = 0, armyType = 1, oldArmNums = 0, oldArmType = 1;
    int skill_hole = 0, arm_num = 0;
    int horse_type_id = 0, horse_id = 0, pet_type_id = 0, pet_id = 0;
    std::array<int, 4> arrSkill{};  // skill ids by slot; 0: empty

    void members(auto& visit) {
        visit("gid", nId), visit("type", nType), visit("name", strName), visit("level", nLv), visit("fly_level", flyLv);
        visit("experience", nExp), visit("fly_experience", flyExp), visit("skill_hole", skill_hole);
        visit("force", Force), visit("defend", Defend), visit("power", Power), visit("speed", Speed);
        visit("fly_force", flyForce), visit("fly_defend", flyDefend), visit("fly_power", flyPower);
        visit("fly_speed", flySpeed), visit("armnum", armynums), visit("armtype", armyType);
    }
    const Rule_general_text& rule() const;  // of his type; an empty one when nobody knows it
    int battle() const;
    int nstate() const;  // 1: he stands in the formation
    void sumUp();
};

using GeneralPtr = std::shared_ptr<GeneralData>;

// The player's generals in the order of their coming, also by way of fighting, hand to hand or from afar, and by
// country.
struct GeneralArrModel {
    static inline std::vector<GeneralPtr> arrGenerals, jinGenerals, yuanGenerals, weiGenerals, shuGenerals, wuGenerals,
        qunGenerals;

    static void pushGeneral(GeneralPtr general);
    static void deleteGeneral(int id);
    static GeneralPtr getGeneralById(int id);  // null when he is not among them
    static const std::vector<GeneralPtr>& getCurrentGens() { return arrGenerals; }
    static void clear();
    static bool canFight();  // one in the formation leads soldiers
};

// Another player as the server's lists tell of him.
struct PlayerData {
    std::string nickname;
    int level = 0, pic = 0, attr = 0;  // attr: strength
    void members(auto& visit) {
        visit("nickname", nickname), visit("level", level), visit("pic", pic), visit("attr", attr);
    }
};

}  // namespace game
