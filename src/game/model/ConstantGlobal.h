#pragma once

#include "game/rules/Items.h"

namespace game {

// The game's shared numbers: what items and slots are called in the tables, and what ingots buy.
// clang-format off
struct ConstantGlobal {
    // What "use" does with an item.
    static constexpr int PROPTYPE_GOLD = 1, PROPTYPE_TIME = 2, PROPTYPE_BOX = 3, PROPTYPE_SMWB = 4, PROPTYPE_BAG = 5,
                         PROPTYPE_EQUIP = 6, PROPTYPE_SKILL = 7, PROPTYPE_VIP = 8, PROPTYPE_CRYSTAL = 11,
                         PROPTYPE_EXP = 12, PROPTYPE_STONE = 13;

    static constexpr int PROP_BZ = 1, PROP_JZ = 2, PROP_ZZ = 3, PROP_YZ = 4, PROP_NZ = 5;  // healing, the weakest first
    static constexpr int PROP_EXP = 7, PROP_MID_EXP = 8, PROP_MAX_EXP = 9;
    static constexpr int PROP_LINGZHU = 12;      // what generals, horses, pets and skills grow on
    static constexpr int PROP_ZXB = 14;          // one look round the wine bar
    static constexpr int PROP_CHUANYINFU = 16;   // one word to the world
    static constexpr int PROP_JIANDINGZHU = 19;  // appraises a mysterious thing
    static constexpr int PROP_GAIMING = 21;      // renames a general
    static constexpr int PROP_MS = 22;           // magic stone
    static constexpr int PROP_BOLE = 23;         // calls horses
    static constexpr int PROP_JNS = 25;          // one look round the skill hall
    static constexpr int PROP_KJJS = 26;         // speeds a science up
    static constexpr int PROP_PET_BOOK = 28;     // calls pets
    static constexpr int PROP_LJ = 31;           // unlocks slots
    static constexpr int PROP_LYHJ = 32;         // fire arrows

    static constexpr int HELMET_TYPLE = 1, WEAPON_TYPLE = 2, ARMOR_TYPLE = 3, SHOES_TYPE = 4, PET_TYPE = 5, HORSE_TYPE = 6,
                         WEAPON_TYPE_TWO = 7, BLOOD_PROP_TYPE = 8;
    static constexpr int SKILL_TYPE_ONE = 12, SKILL_TYPE_TWO = 13, SKILL_TYPE_THREE = 14, SKILL_TYPE_FOUR = 15;
    static constexpr int ARMY_TYPE_ONE = 1, ARMY_TYPE_TWO = 2, ARMY_TYPE_THREE = 3, ARMY_TYPE_FOUR = 4, ARMY_TYPE_FIVE = 5,
                         ARMY_TYPE_SIX = 6;

    static constexpr int GENERAL_COUNTRY_WEI = 1, GENERAL_COUNTRY_SHU = 2, GENERAL_COUNTRY_WU = 3, GENERAL_COUNTRY_QUN = 4;
    static constexpr int CAPTAINS[] = {294, 298, 289, 284, 300};  // whom a new player may choose: 吕布 赵云 貂蝉 孙策 关羽
    static constexpr int GENERAL_ALL = 0, GENERAL_JIN = 1, GENERAL_YUAN = 2;

    // Prices in ingots.
    static constexpr int PROP_LJ_PRICE = 50, GENERAL_HOLE_NUM = 5, GENERAL_HOLE_PROP = 250, UNLOCK_SKILL_1 = 50,
                         UNLOCK_SKILL_2 = 750, TAKE_OFF_SKILL = 250, STON_HOLE_1 = 50, STON_HOLE_2 = 300,
                         STON_TAKEOFF_1 = 50, STON_TAKEOFF_2 = 150, MONEY_REFRESH_EQUIP = 10, MONEY_GEM_REFRESH = 15;
    static int MONEY_REFRESH_GENERAL() { return ingotsFor(PROP_ZXB); }  // these three stand in the item table
    static int MONEY_REFRESH_SKILL() { return ingotsFor(PROP_JNS); }
    static int MONEY_ACC_SCIENCER() { return ingotsFor(PROP_KJJS); }
    static constexpr int GOLD_REFRESH_EQUIP = 10000, GOLD_REFRESH_GENERAL = 10000;  // in silver

    static constexpr int ATTACK_NUM_MAX = 10;    // challenges a day
    static constexpr int GENERAL_TOP_LV = 70, GENERAL_TOP_FLY_LV = 50, MAX_VIP_LV = 15;
    static constexpr int FULL_GENERAL = 100;     // generals outside the formation
    static constexpr int ARMY_NUM = 17;          // soldiers of one general
    static constexpr int FORMATION_TYPE_1 = 1, TRAINEXP_ADDTIME = 60;
};
// clang-format on

}  // namespace game
