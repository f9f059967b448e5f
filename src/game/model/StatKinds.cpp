#include "game/model/StatKinds.h"

namespace game {
namespace {

using General = GeneralData;
using Piece = EquipmentData;

// clang-format off
constexpr Stat FORCE  = {&Piece::attack, &Rule_equip::nForce, &Rule_stone::nForce,
                         &General::nForce, &General::EForceAdd, &General::nEquipWeapon, &General::weaponId};
constexpr Stat POWER  = {&Piece::power, &Rule_equip::nPower, &Rule_stone::nPower,
                         &General::nPower, &General::EPowerAdd, &General::nEquipHelmet, &General::helmetId};
constexpr Stat DEFEND = {&Piece::defend, &Rule_equip::nDefend, &Rule_stone::nDefend,
                         &General::nDefend, &General::EDefendAdd, &General::nEquipArmor, &General::armorId};
constexpr Stat SPEED  = {&Piece::speed, &Rule_equip::nSpeed, &Rule_stone::nSpeed,
                         &General::nSpeed, &General::ESpeedAdd, &General::nEquipShoes, &General::shoesId};

}  // namespace

const std::array<StatKind, 5> STAT_KINDS = {{
    //         name              caption             given             extra         slot       gemGives
    {FORCE,  1, "pet_message_19", "general_force_1",  "general_force",  "arrowPower", "weapon",  "ston_message_0"},
    {FORCE,  2, "pet_message_19", "general_Att_1",    "general_force2", "miniAttack", "weapon",  "ston_message_1"},
    {POWER,  3, "pet_message_20", "general_power_1",  "general_power",  "miniPower",  "helmet",  "ston_message_2"},
    {DEFEND, 4, "pet_message_21", "general_defend_1", "general_defend", "miniDef",    "uniform", "ston_message_3"},
    {SPEED,  5, "pet_message_22", "general_speed_1",  "general_speed",  "miniSpeed",  "boots",   "ston_message_4"},
}};
// clang-format on

const StatKind* statKind(int kind) {
    return kind >= 1 && kind <= static_cast<int>(STAT_KINDS.size()) ? &STAT_KINDS[kind - 1] : nullptr;
}

}  // namespace game
