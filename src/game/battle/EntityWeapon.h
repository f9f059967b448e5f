#pragma once

#include <vector>

#include "game/battle/ViewEntity.h"

namespace game {

struct BattleField;

// What carries a blow: a sword's reach, which is not seen, the arrow of a shooter in his lane, what a skill lets fly,
// or a missile that seeks its enemy.
class EntityWeapon : public ViewEntity {
public:
    enum Kind { SWORD, BOMB, BULLET, MISSILE };
    static constexpr int NEVER_EVADED = 9999999, MISSILE_LIFE = 150;

    Kind kind = SWORD;
    int att = 0;
    int owner = 0;                // the general whose it is; 0: nobody's
    int nHitRate = NEVER_EVADED;  // of who strikes
    bool isSkill = false;
    bool isHeard = false;   // a leader's
    bool backward = false;  // throws back, and counts half as much again
    int shakeStatus = 0;    // which way the screen shakes
    int effectType = 0;     // seen on who is struck
    int currentLine = 0;
    double ground = 0;  // where a falling one lands
    double depth = 0;   // y of who stands beside it on the ground; 0: it is seen before everybody
    double alpha = 1, scale = 1;
    int driftX = 0, driftY = 0;           // while it hovers
    int life = BattleGlobal::FLEN_SWORD;  // of a sword; of a missile once it steers
    struct {
        double speed = 0;
        int hold = 14;                 // frames in which it flies straight
        int turns = 80;                // how often it may look for its way …
        int interval = 0, waited = 0;  // … and the frames between
    } steering;

    bool isWanBullet = false;  // shares the hits of its volley
    bool isCanhit = true;
    bool isCheck = false;      // falls
    bool isCheckLine = false;  // keeps to its lane
    bool isAimed = false;      // strikes `target` alone
    std::vector<Handle> target;

    void update(const BattleField& field);
    void updateView(const BattleField& field);
    bool hitDead();  // one hit less; whether that was the last
    void turnTo(double way);
    bool steers();  // a frame of a missile; whether it looks for its way now
    bool hasLanded() const { return isCheck && posY + collisionHeight >= ground; }

private:
    bool stepStatus();
    bool wasInScreen_ = false;
};

}  // namespace game
