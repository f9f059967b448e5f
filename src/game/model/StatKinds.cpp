#include "game/model/StatKinds.h"

namespace game {
namespace {

constexpr GeneralStat FORCE = {.field = "force",
                               .text = "general_force",
                               .ofPiece = &EquipmentData::attack,
                               .ofNewPiece = &Rule_equip::nForce,
                               .ofNewGem = &Rule_stone::nForce,
                               .base = &GeneralData::Force,
                               .soared = &GeneralData::flyForce,
                               .worn = &GeneralData::EForceAdd,
                               .total = &GeneralData::nForce,
                               .growth = &Rule_general_text::fForceAdd,
                               .slotType = &GeneralData::nEquipWeapon,
                               .slotId = &GeneralData::weaponId};
constexpr GeneralStat POWER = {.field = "power",
                               .text = "general_power",
                               .ofPiece = &EquipmentData::power,
                               .ofNewPiece = &Rule_equip::nPower,
                               .ofNewGem = &Rule_stone::nPower,
                               .base = &GeneralData::Power,
                               .soared = &GeneralData::flyPower,
                               .worn = &GeneralData::EPowerAdd,
                               .total = &GeneralData::nPower,
                               .growth = &Rule_general_text::fPowerAdd,
                               .slotType = &GeneralData::nEquipHelmet,
                               .slotId = &GeneralData::helmetId};
constexpr GeneralStat DEFEND = {.field = "defend",
                                .text = "general_defend",
                                .ofPiece = &EquipmentData::defend,
                                .ofNewPiece = &Rule_equip::nDefend,
                                .ofNewGem = &Rule_stone::nDefend,
                                .base = &GeneralData::Defend,
                                .soared = &GeneralData::flyDefend,
                                .worn = &GeneralData::EDefendAdd,
                                .total = &GeneralData::nDefend,
                                .growth = &Rule_general_text::fDefendAdd,
                                .slotType = &GeneralData::nEquipArmor,
                                .slotId = &GeneralData::armorId};
constexpr GeneralStat SPEED = {.field = "speed",
                               .text = "general_speed",
                               .ofPiece = &EquipmentData::speed,
                               .ofNewPiece = &Rule_equip::nSpeed,
                               .ofNewGem = &Rule_stone::nSpeed,
                               .base = &GeneralData::Speed,
                               .soared = &GeneralData::flySpeed,
                               .worn = &GeneralData::ESpeedAdd,
                               .total = &GeneralData::nSpeed,
                               .growth = &Rule_general_text::fSpeedAdd,
                               .slotType = &GeneralData::nEquipShoes,
                               .slotId = &GeneralData::shoesId};

}  // namespace

const std::array<GeneralStat, 4> GENERAL_STATS = {FORCE, POWER, DEFEND, SPEED};

const std::array<StatKind, 5> STAT_KINDS = {{
    {FORCE,
     {.name = "pet_message_19",
      .caption = "general_force_1",
      .given = "general_force",
      .extra = "arrowPower",
      .slot = "weapon",
      .gemGives = "ston_message_0"},
     1},
    {FORCE,
     {.name = "pet_message_19",
      .caption = "general_Att_1",
      .given = "general_force2",
      .extra = "miniAttack",
      .slot = "weapon",
      .gemGives = "ston_message_1"},
     2},
    {POWER,
     {.name = "pet_message_20",
      .caption = "general_power_1",
      .given = "general_power",
      .extra = "miniPower",
      .slot = "helmet",
      .gemGives = "ston_message_2"},
     3},
    {DEFEND,
     {.name = "pet_message_21",
      .caption = "general_defend_1",
      .given = "general_defend",
      .extra = "miniDef",
      .slot = "uniform",
      .gemGives = "ston_message_3"},
     4},
    {SPEED,
     {.name = "pet_message_22",
      .caption = "general_speed_1",
      .given = "general_speed",
      .extra = "miniSpeed",
      .slot = "boots",
      .gemGives = "ston_message_4"},
     5},
}};

const StatKind* statKind(int kind) {
    return kind >= 1 && kind <= static_cast<int>(STAT_KINDS.size()) ? &STAT_KINDS[kind - 1] : nullptr;
}

}  // namespace game
