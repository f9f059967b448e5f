#pragma once

#include <array>
#include <map>
#include <string>

#include "kit/base/Value.h"

namespace game {

using kit::Value;

// A piece of equipment. Its four values hold those of the gems in it.
struct EquipmentData {
    int nId = 0;
    int typeId = 0;
    int nKind = 0;  // 1, 2 weapons, 3 helmet, 4 armour, 5 shoes
    int gid = -1;   // who wears it; -1: nobody
    int attack = 0, defend = 0, speed = 0, power = 0;
    int artificeNum = 0;                       // how often it was enhanced
    int extra_kind = 0, extra_attr = 0;        // one more value, counted like a kind; 0: none
    int stone_hole = 1;                        // open sockets
    std::array<int, 3> nStoreArr{-1, -1, -1};  // gem ids by socket

    int& mainValue();  // the one that its kind is worn for
    int mainValue() const { return const_cast<EquipmentData*>(this)->mainValue(); }
};

struct EquipmentDictMode {
    static inline std::map<int, EquipmentData> dictEquipment;

    static EquipmentData* find(int id);
    static void equipmentIncrease(int id, int type, int extra_kind, int extra_attr, int stoneHole = 1);
    static void equipReduce(int id);
    static void refreshEquip(const Value& result);                     // after an enhancement
    static void addStones(EquipmentData& piece, const Value& stones);  // gems that came with the piece
    static void updateStone();                                         // seats the gems of the login

    // The name in the colour of its level, as HTML.
    static std::string getEquipLevel(int id);
    static std::string getEquipDataLevel(const EquipmentData& piece);
    static void clear() { dictEquipment.clear(); }
};

// A gem, loose or in a piece.
struct StoneData {
    int nId = 0;
    int type = 0;
    int attr = 0;  // adds to its piece's main value
    int artifice_num = 0;
    int equipId = -1;
};

struct StoneDictModel {
    static inline std::map<int, StoneData> dictStone;

    static StoneData* find(int id);
    static void stoneIncrease(int id, int type, int att, int artifice = 0,
                              int equipid = -1);  // att 0: as the table says
    static void refreshStone(const Value& result);
    static void stoneReduce(int id) { dictStone.erase(id); }
    static void clear() { dictStone.clear(); }
};

}  // namespace game
