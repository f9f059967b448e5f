#include "game/model/StatKinds.h"

namespace game {
namespace {

using General = GeneralData;
using Piece = EquipmentData;

constexpr StatKind weapon(int kind, const char* caption, const char* given, const char* extra, const char* gem,
                          const char* gemGives) {
    return {.kind = kind,
            .name = "pet_message_19",
            .caption = caption,
            .given = given,
            .extra = extra,
            .slot = "weapon",
            .gem = gem,
            .gemGives = gemGives,
            .ofPiece = &Piece::attack,
            .ofNewPiece = &Rule_equip::nForce,
            .ofNewGem = &Rule_stone::nForce,
            .total = &General::nForce,
            .worn = &General::EForceAdd,
            .slotType = &General::nEquipWeapon,
            .slotId = &General::weaponId};
}

}  // namespace

const std::array<StatKind, 5> STAT_KINDS = {{
    weapon(1, "general_force_1", "general_force", "arrowPower", "ston_message_5", "ston_message_0"),
    weapon(2, "general_Att_1", "general_force2", "miniAttack", "ston_message_6", "ston_message_1"),
    {.kind = 3,
     .name = "pet_message_20",
     .caption = "general_power_1",
     .given = "general_power",
     .extra = "miniPower",
     .slot = "helmet",
     .gem = "ston_message_7",
     .gemGives = "ston_message_2",
     .ofPiece = &Piece::power,
     .ofNewPiece = &Rule_equip::nPower,
     .ofNewGem = &Rule_stone::nPower,
     .total = &General::nPower,
     .worn = &General::EPowerAdd,
     .slotType = &General::nEquipHelmet,
     .slotId = &General::helmetId},
    {.kind = 4,
     .name = "pet_message_21",
     .caption = "general_defend_1",
     .given = "general_defend",
     .extra = "miniDef",
     .slot = "uniform",
     .gem = "ston_message_8",
     .gemGives = "ston_message_3",
     .ofPiece = &Piece::defend,
     .ofNewPiece = &Rule_equip::nDefend,
     .ofNewGem = &Rule_stone::nDefend,
     .total = &General::nDefend,
     .worn = &General::EDefendAdd,
     .slotType = &General::nEquipArmor,
     .slotId = &General::armorId},
    {.kind = 5,
     .name = "pet_message_22",
     .caption = "general_speed_1",
     .given = "general_speed",
     .extra = "miniSpeed",
     .slot = "boots",
     .gem = "ston_message_9",
     .gemGives = "ston_message_4",
     .ofPiece = &Piece::speed,
     .ofNewPiece = &Rule_equip::nSpeed,
     .ofNewGem = &Rule_stone::nSpeed,
     .total = &General::nSpeed,
     .worn = &General::ESpeedAdd,
     .slotType = &General::nEquipShoes,
     .slotId = &General::shoesId},
}};

const StatKind* statKind(int kind) {
    return kind >= 1 && kind <= static_cast<int>(STAT_KINDS.size()) ? &STAT_KINDS[kind - 1] : nullptr;
}

}  // namespace game
