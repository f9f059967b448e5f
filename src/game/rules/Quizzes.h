#pragma once

#include <string>

#include "game/rules/Table.h"

namespace game {

// The riddle of a solo level.
struct Rule_npc_question {
    int nLevel = 0;
    std::string strTitle, strContent, strExplain;
    std::string strItem1, strItem2, strItem3, strItem4;
    int nAnswer = 0;  // 1 to 4
    int strPic = 0;

    COLUMNS(nLevel, strTitle, strContent, strExplain, strItem1, strItem2, strItem3, strItem4, nAnswer, strPic)
};

// The riddles of the five shrines.
struct Rule_building_question {
    int nType = 0;
    int nBuilding = 0;
    int nLevel = 0;  // of the building, which opens it
    std::string strTitle, strContent;
    std::string strItem1, strItem2, strItem3, strItem4;
    std::string strExplain;
    int nGold = 0, nProp = 0;

    COLUMNS(nType, nBuilding, nLevel, strTitle, strContent, strItem1, strItem2, strItem3, strItem4, strExplain, nGold,
            nProp)
};

// What the strategist in the town asks.
struct Rule_tower_question {
    int nType = 0;
    std::string strContent;
    std::string strItem1, strItem2, strItem3, strItem4;
    int nAnswer = 0;  // 1 to 4
    std::string strExplain;
    int nGold = 0, nProp = 0;

    COLUMNS(nType, strContent, strItem1, strItem2, strItem3, strItem4, nAnswer, strExplain, nGold, nProp)
};

// The number of the atlas with a level's picture, ten in each.
constexpr int questionAtlas(int level) {
    return (level - 1) / 10 + 1;
}

}  // namespace game
