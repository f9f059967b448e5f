#pragma once

#include <array>

#include "game/model/EquipmentDictMode.h"
#include "game/model/GeneralArrModel.h"
#include "game/rules/Items.h"

namespace game {

// A value that equipment and gems raise: where each of them keeps it, and a general.
struct Stat {
    int EquipmentData::*ofPiece;
    int Rule_equip::*ofNewPiece;
    int Rule_stone::*ofNewGem;

    // Of a general: the value itself, what his equipment adds to it, and the slot that he wears the kind in.
    int GeneralData::*total;
    int GeneralData::*worn;
    int GeneralData::*slotType;
    int GeneralData::*slotId;
};

// Equipment, gems and extra values come in the same five kinds. Each raises one value of whoever wears it.
//
//     const StatKind* kind = statKind(piece.nKind);  // null: no such kind
//     msg(kind->name) + "+" + std::to_string(piece.*kind->ofPiece);  // 体力+120
struct StatKind : Stat {
    int kind;  // 1 swords and lances, 2 bows, 3 helmets, 4 armour, 5 boots; also of the UI's hole_1 … gen_1 …
    const char* name;      // texts: 武力, 体力, 防御, 闪避
    const char* caption;   //        武    力: … the same beside a value, bows apart
    const char* given;     //        武力: … and in a line of text
    const char* extra;     //        武力, 弓武 … of the one more value that a piece may have
    const char* slot;      //        武器, 战盔, 战甲, 战靴
    const char* gemGives;  //        红宝石:武力+{0} …
};

extern const std::array<StatKind, 5> STAT_KINDS;
const StatKind* statKind(int kind);

}  // namespace game
