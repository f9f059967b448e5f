#pragma once

#include "game/battle/SlotList.h"
#include "game/rules/Table.h"
#include "game/rules/Talks.h"

namespace game {

class EntitySoldier;
class GameUnits;

// Who says something, and when: as the battle begins, as generals meet, now and then, and at the end.
class BattleTalk {
public:
    explicit BattleTalk(GameUnits& units) : units_(units) {}
    void update();  // every sixth frame

private:
    void duringBattle();
    void laneGenerals();
    void soldiers();
    bool once(EntitySoldier* speaker, int type, int rate, const Table<Rule_talk>& lines);
    void general(EntitySoldier* speaker, int type, int rate, const Table<Rule_talk>& lines);
    void tell(Handle speaker, const Table<Rule_talk>& lines);

    GameUnits& units_;
    bool isFristTalked_ = false, isBossFristTalked_ = false, isCollionTalked_ = false;
    int randCount_ = 0, randCounts_ = 0;
};

}  // namespace game
