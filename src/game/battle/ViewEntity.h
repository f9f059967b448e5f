#pragma once

#include "game/battle/SlotList.h"
#include "game/core/BattleGlobal.h"

namespace game {

// What units, weapons and drops have in common. x runs to the right over the map, y down over the scene, and things
// stand with their feet at (posX, posY).
struct ViewEntity {
    Handle handle;
    int mode = 0;  // the picture of a unit, the skill of a weapon, the kind of a drop
    int side = 0;  // 0 the player's, 1 the enemy's
    double posX = 0, posY = 0;
    double direction = 0;  // 0 faces right, 1 left; bullets fly at this angle
    int HP = 0;
    bool exist = true;

    int viewStatus = BattleGlobal::VIEW_STATUS_NORMAL;  // the action to be seen
    int viewStep = 0;                                   // for how many frames it has been going on

    int status = BattleGlobal::NORMAL;                 // what it does
    int stiff_step = 0;                                // the frame of what can't be interrupted; 0: free
    int STIFF_DEAD = 0;                                // frames from its end until it is gone
    double _vx = 0, _vy = 0;                           // a frame
    double collisionWidth = 10, collisionHeight = 10;  // from its middle

    bool valid() const { return status != BattleGlobal::DEAD && status != BattleGlobal::ENDUP; }
    void show(int view) {  // goes on when it is shown already
        if (viewStatus != view) restart(view);
    }
    void restart(int view) { viewStatus = view, viewStep = -1; }  // the frame's end makes it 0
    void dead();

    bool collision(const ViewEntity& other) const;   // the boxes touch
    bool collision2(const ViewEntity& other) const;  // it is ahead and within reach, at any height
};

}  // namespace game
