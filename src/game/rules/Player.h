#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/rules/Table.h"

namespace game {

struct Rule_vip {
    int nType = 0;
    std::string strName, strIntro;
    int nMoney = 0;  // ingots charged in all
    double fExp = 0, fAttack = 0, fPower = 0;
    int nGeneral = 0, nWarNum = 0;
    int nEquip = 0;  // the gift, 0 for none
    int nBuilding = 0, nPlayerWar = 0, nLostStone = 0, nLostEquip = 0;

    COLUMNS(nType, strName, strIntro, nMoney, fExp, fAttack, fPower, nGeneral, nWarNum, nEquip, nBuilding, nPlayerWar,
            nLostStone, nLostEquip)
};

struct Rule_title {
    std::string strTitle;
    int nRepute = 0;  // from which it is held
    int nLevel = 0;   // rank among the players on the world map

    COLUMNS(nRepute, strTitle, nLevel)
};

// What the command room sells, one after the other at each of its four places.
struct Rule_good_buy {
    int nPos = 0, nLevel = 0;
    int nType = 0, nKind = 0;
    std::string strName;
    int nGold = 0, nMoney = 0;  // silver or ingots

    COLUMNS(nPos, nLevel, nType, nKind, strName, nGold, nMoney)
    int key() const { return 100 * nPos + nLevel; }
};

// What a VIP level grants; level 0 has no row and grants nothing.
struct Privileges {
    int battlesADay = 60;
    int buildingUpgrades = 0;  // beside each building's own one a day
    int generalsInBattle = 3;
    int attackPercent = 0, lifePercent = 0;

    bool operator==(const Privileges&) const = default;
};
Privileges privileges(int vipLevel);

// Words for nicknames: first parts, second parts, ornaments and whole names.
using Rule_nickName = std::vector<std::vector<std::string>>;

// `random` gives a fraction from 0 to below 1.
std::string randomNickname(const std::function<double()>& random);

}  // namespace game
