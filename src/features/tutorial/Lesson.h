#pragma once

#include <map>
#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

using kit::Value;

// A step of a lesson, as data/newer.xml writes it: what the player sees and hears, and what he has to do.
struct LessonStep {
    std::string mask, message, rect;
    int messageTime = 0, time = 0, nextDelay = 0;  // ms

    std::string talk, talkBtn, talkfun;  // somebody speaks; his answer leads somewhere
    int npcId = 0, talkTarName = 0;

    std::string father;  // the screen on which a hand points
    Value tip;           // … and how
    std::string menuTips;

    std::string tarName, nextCond, net;
    int battle = 0;          // whose victory ends it; the first one is 1
    bool untilLeft = false;  // it is over, too, when the player has left the screen

    const LessonStep* door = nullptr;  // whose hand leads there, when the player has gone elsewhere
    bool isInMenu() const { return nextCond == "click_menu"; }
    bool hasHand() const { return isInMenu() || !father.empty(); }
    bool isDeed() const { return nextCond == "net_received" || nextCond == "click_tip"; }
};

struct Lesson {
    int trigId = 0, trigLv = 0, trigNext = 0,
        trigLevel = 0;  // how far the city is open; who follows; after which stage
    std::string trigTitle, pastOutside;
    int pastStage = 0, pastBuilding = 0;
    std::vector<int> after;  // lessons that come first
    std::vector<LessonStep> steps;

    static const std::map<int, Lesson>& all();
    static bool isWon(int battle);
    bool isPast() const;  // nothing is left of it to teach
};

}  // namespace game
