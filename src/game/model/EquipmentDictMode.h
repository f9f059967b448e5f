#pragma once

#include <array>
#include <string>

#include "game/model/Belongings.h"

namespace game {

// A piece of equipment. Its four values hold those of the gems in it.
struct EquipmentData {
    int nId = 0;
    int typeId = 0;
    int nKind = 0;  // 1, 2 weapons, 3 helmet, 4 armour, 5 shoes
    int gid = -1;   // who wears it; -1: nobody
    int attack = 0, defend = 0, speed = 0, power = 0;
    int artificeNum = 0;                       // how often it was enhanced
    int extra_kind = 0, extra_attr = 0;        // one more value, counted like a kind; 0: none
    int stone_hole = 1;                        // open sockets, of three
    std::array<int, 3> nStoreArr{-1, -1, -1};  // gem ids by socket

    int& mainValue();  // the one that its kind is worn for
    int mainValue() const { return const_cast<EquipmentData*>(this)->mainValue(); }
    bool hasGems() const;  // which are lost with it

    void members(auto& visit) {
        visit("equipid", nId), visit("equipType", typeId), visit("gid", gid), visit("artifice_num", artificeNum);
        visit("attack", attack), visit("defend", defend), visit("speed", speed), visit("power", power);
        visit("extra_kind", extra_kind), visit("extra_attr", extra_attr), visit("stone_hole", stone_hole);
    }
    int& id() { return nId; }
    bool complete();
};

struct EquipmentDictMode : Belongings<EquipmentData> {
    static constexpr auto& dictEquipment = all;

    static void equipmentIncrease(int id, int type, int extra_kind, int extra_attr, int stoneHole = 1);
    static void equipReduce(int id);
    static void refreshEquip(const Value& result);                     // after an enhancement
    static void addStones(EquipmentData& piece, const Value& stones);  // gems that came with the piece
    static void updateStone();                                         // seats the gems of the login

    // The name in the colour of its level, as HTML.
    static std::string getEquipLevel(int id);
    static std::string getEquipDataLevel(const EquipmentData& piece);
};

// A gem, loose or in a piece.
struct StoneData {
    int nId = 0;
    int type = 0;
    int attr = 0;  // adds to its piece's main value
    int artifice_num = 0;
    int equipId = -1;

    void members(auto& visit) {
        visit("stoneid", nId), visit("stone_type", type), visit("attr", attr), visit("artifice_num", artifice_num);
        visit("equipid", equipId);
    }
    int& id() { return nId; }
    bool complete();  // its value, where none was told
};

struct StoneDictModel : Belongings<StoneData> {
    static constexpr auto& dictStone = all;

    static void stoneIncrease(int id, int type, int att, int artifice = 0, int equipid = -1) {
        store({.nId = id, .type = type, .attr = att, .artifice_num = artifice, .equipId = equipid});
    }
    static void refreshStone(const Value& result);
    static void stoneReduce(int id) { dictStone.erase(id); }
};

}  // namespace game
