#pragma once

#include <string>
#include <string_view>

#include "game/rules/Table.h"

namespace game {

// Every item; equipment, skills, pets and gems have a row under their own type as well.
struct Rule_prop {
    int nType = 0;
    std::string strName, strIntro;
    int nPic = 0, nSeq = 0;
    int nKind = 0;          // the PROPTYPE_ numbers
    int nTime = 0;          // hours that a timed item works
    std::string strOutput;  // what it heals, teaches or holds
    int nMoney = 0;         // ingots
    int nCanBuy = 0;
    int nPropKind = 0;  // 500 keeps it out of the shop
    int nOrder = 0;     // its place in the shop
    int nNotify = 0;

    COLUMNS(nType, strName, strIntro, nPic, nSeq, nKind, nTime, strOutput, nMoney, nCanBuy, nPropKind, nOrder, nNotify)
};

struct Rule_equip {
    int nType = 0;
    int nKind = 0;   // 1 weapon, 2 bow, 3 helmet, 4 armour, 5 boots
    int nLevel = 0;  // of the general who wears it, and of its recipe
    int nForce = 0, nPower = 0, nDefend = 0, nSpeed = 0;
    std::string strDesc;
    int nMerge = 0, nMergeGold = 0, nMergeProp = 0;  // what the blacksmith asks: crystals, silver, which crystal
    int nImage = 0;                                  // its picture as it drops on the battlefield
    int nOpenLevel = 0;  // SEEN_EARLY: its recipe can be looked at before the blacksmith masters it
    static constexpr int SEEN_EARLY = 10000;

    COLUMNS(nType, nKind, nLevel, nForce, nPower, nDefend, nSpeed, strDesc, nMerge, nMergeGold, nMergeProp, nImage,
            nOpenLevel)
};

struct Rule_stone {
    int nType = 0;
    int nKind = 0;  // the kind of equipment it fits
    std::string strName;
    int nForce = 0, nPower = 0, nDefend = 0, nSpeed = 0;

    COLUMNS(nType, nKind, strName, nForce, nPower, nDefend, nSpeed)
};

struct Rule_equip_level {
    int nAttr = 0;  // the highest value of the grade
    int nLevel = 0, nStart = 0;

    COLUMNS(nLevel, nAttr, nStart)
};

int ingotsFor(int item);                      // in the shop; 0: there is no such item
int equipmentGrade(int value);                // 1 to 11, by the main value with its extra
std::string_view equipmentColour(int value);  // of its name

// What merging one piece of equipment, or one gem, into another adds; the furnace's or the shop's level caps it.
int mergeGain(int kept, int merged, int cap);

}  // namespace game
