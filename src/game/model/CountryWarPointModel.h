#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/rules/CountryWar.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// A city of the country war, and the player who governs it. One that he has left keeps his country.
struct CountryWarPointVo {
    int index = 0;
    const Rule_CountryWarPoint* rule = nullptr;
    bool play_capture_bl = false;  // somebody holds it
    std::string play_name;         // on my own city: me
    int play_country = 0;          // 1 魏, 2 吴, 3 蜀; 0: nobody's
    int play_lv = 0, play_bat = 0;
    int play_stime = 0;  // seconds left of the hold

    bool isCapital() const { return rule && rule->lv == Rule_CountryWarPoint::CAPITAL; }
};

using CityPtr = std::shared_ptr<CountryWarPointVo>;

// Who holds which city of the country war, as the server tells.
struct CountryWarPointModel {
    static inline int myPoint = 0;                  // the city where I stand; 0: not known
    static const std::map<int, CityPtr>& cities();  // by number
    static CityPtr find(int city);                  // null when there is none

    static void standAt(int city);
    static void upCAPTURE_NPC(const Value& captueArr);  // all that are held
    // Another player has left his city (0) or come into one. False: only the whole list can tell what that means.
    static bool capture_npc_notify(const std::string& npcName, int city);

    // The way of a player of that country: through free cities and those of his own.
    static std::vector<int> pathfinding(int begin, int end, int country);

    static inline Value saveTask_arr;   // the governors' tasks of the player, as the server lists them
    static bool chackTask(int taskid);  // its city was held long enough

    static void restart();  // another account will play
};

}  // namespace game
