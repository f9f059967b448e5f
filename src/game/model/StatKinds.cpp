#include "game/model/StatKinds.h"

namespace game {
namespace {

using General = GeneralData;
using Piece = EquipmentData;
using Type = Rule_general_text;

// clang-format off
constexpr GeneralStat FORCE = {
    "force", "general_force", &Piece::attack, &Rule_equip::nForce, &Rule_stone::nForce,
    &General::Force, &General::flyForce, &General::EForceAdd, &General::nForce, &Type::fForceAdd,
    &General::nEquipWeapon, &General::weaponId};
constexpr GeneralStat POWER = {
    "power", "general_power", &Piece::power, &Rule_equip::nPower, &Rule_stone::nPower,
    &General::Power, &General::flyPower, &General::EPowerAdd, &General::nPower, &Type::fPowerAdd,
    &General::nEquipHelmet, &General::helmetId};
constexpr GeneralStat DEFEND = {
    "defend", "general_defend", &Piece::defend, &Rule_equip::nDefend, &Rule_stone::nDefend,
    &General::Defend, &General::flyDefend, &General::EDefendAdd, &General::nDefend, &Type::fDefendAdd,
    &General::nEquipArmor, &General::armorId};
constexpr GeneralStat SPEED = {
    "speed", "general_speed", &Piece::speed, &Rule_equip::nSpeed, &Rule_stone::nSpeed,
    &General::Speed, &General::flySpeed, &General::ESpeedAdd, &General::nSpeed, &Type::fSpeedAdd,
    &General::nEquipShoes, &General::shoesId};

}  // namespace

const std::array<GeneralStat, 4> GENERAL_STATS = {FORCE, POWER, DEFEND, SPEED};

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
