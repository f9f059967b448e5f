#pragma once

#include <string>
#include <string_view>

#include "game/rules/Table.h"

namespace game {

struct Rule_normal_task {
    int nType = 0, nID = 0;
    std::string strName, strDesc, strAim;
    int nSeq = 0, nGold = 0, nProp = 0;

    COLUMNS(nID, nType, strName, strDesc, strAim, nSeq, nGold, nProp)
};

struct Rule_npc_task {
    int nType = 0, nID = 0;
    std::string strName, strDesc;
    int nSeq = 0, nLevel = 0, nGold = 0, nProp = 0, nNum = 0;

    COLUMNS(nID, nType, strName, strDesc, nSeq, nLevel, nGold, nProp, nNum)
};

const Rule_npc_task* taskOfCampaign(int campaign);  // the one of each day; null: none

struct Rule_tower_task {
    std::string strName, strTalk;
    int nType = 0, nID = 0, nSeq = 0, nNext = 0, nLast = 0, strSepTask = 0, nGold = 0;
    int nNPCID = 0;  // who speaks
    int nKind = 0, nLimit = 0;

    COLUMNS(nID, strName, strTalk, nType, nSeq, nNext, nLast, strSepTask, nGold, nNPCID, nKind, nLimit)
};

// For the governor of a city of the country war.
struct Rule_defend_task {
    int nType = 0, nID = 0;
    std::string strName, strDesc;
    int nSeq = 0;
    int nLevel = 0;  // the city's number
    int nGold = 0, nProp = 0, nPropNum = 0;

    COLUMNS(nID, nType, strName, strDesc, nSeq, nLevel, nGold, nProp, nPropNum)
};

struct Rule_race_task {
    int nID = 0;
    std::string strName, strAim, strDesc;
    int nGold = 0, nProp = 0, nPropNum = 0;

    COLUMNS(nID, strName, strAim, strDesc, nGold, nProp, nPropNum)
};

struct Rule_newer_task {
    int nID = 0;
    std::string strAim;

    COLUMNS(nID, strAim)
};

struct Rule_active_event {
    int nType = 0, nSeq = 0, nKind = 0, nMonth = 0, nDay = 0, nOnce = 0;
    std::string strName, strDesc;

    COLUMNS(nType, nSeq, nKind, nMonth, nDay, nOnce, strName, strDesc)
};

// A task's description for a rich-text label: what stands in ((…)) is coloured.
std::string taskMarkup(std::string_view description);

}  // namespace game
