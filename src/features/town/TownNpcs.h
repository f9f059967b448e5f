#pragma once

#include "kit/base/Value.h"

namespace game {

// One of those who stand before the houses and offer something.
struct TownNpc {
    int imgId;
    bool isSold;               // a soldier's figure, not a general's
    int x, y;                  // his feet
    int shawX = 0, shawY = 0;  // his shadow, beside them
    void (*offer)() = nullptr;
};

constexpr int TOWN_NPCS = 6;
const TownNpc& townNpc(int id);  // from 1

void talkTo(int id);
// The strategist says something, and explains a riddle that was solved.
void questionInfo();
void questionAnswer(int question);
void hearOfRiddle(const kit::Value& news);  // that he has one today, or whether it was solved

}  // namespace game
