#pragma once

#include <array>
#include <string_view>

#include "game/model/EquipmentDictMode.h"
#include "game/model/GeneralArrModel.h"
#include "game/rules/Generals.h"
#include "game/rules/Items.h"

namespace game {

// One of the four values of a general, and where equipment and gems keep what they add to it.
struct GeneralStat {
    std::string_view field, text;  // in messages; 武力:
    int EquipmentData::*ofPiece;
    int Rule_equip::*ofNewPiece;
    int Rule_stone::*ofNewGem;

    // What he has by his level, by soaring, by his equipment, and in all; then the slot that he wears such a piece in.
    int GeneralData::*base, GeneralData::*soared, GeneralData::*worn, GeneralData::*total;
    double Rule_general_text::*growth;
    int GeneralData::*slotType, GeneralData::*slotId;
};
extern const std::array<GeneralStat, 4> GENERAL_STATS;  // in the order in which all screens tell them

// What the game calls one kind of equipment, gem or extra value.
struct StatTexts {
    const char* name;      // texts: 武力, 体力, 防御, 闪避
    const char* caption;   //        武    力: … the same beside a value, bows apart
    const char* given;     //        武力: … and in a line of text
    const char* extra;     //        武力, 弓武 … of the one more value that a piece may have
    const char* slot;      //        武器, 战盔, 战甲, 战靴
    const char* gemGives;  //        红宝石:武力+{0} …
};

// Equipment, gems and extra values come in the same five kinds. Each raises one value of whoever wears it.
//
//     const StatKind* kind = statKind(piece.nKind);  // null: no such kind
//     msg(kind->name) + "+" + std::to_string(piece.*kind->ofPiece);  // 体力+120
struct StatKind : GeneralStat, StatTexts {
    int kind;  // 1 swords and lances, 2 bows, 3 helmets, 4 armour, 5 boots; also of the UI's hole_1 … gen_1 …
};

extern const std::array<StatKind, 5> STAT_KINDS;
const StatKind* statKind(int kind);

}  // namespace game
