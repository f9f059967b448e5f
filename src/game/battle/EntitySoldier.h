#pragma once

#include <string_view>

#include "game/battle/ViewEntity.h"
#include "game/battle/ZovadIzizData.h"

namespace game {

class EntityWeapon;
class GameUnits;

// A fighter: as he is, a soldier of the lanes. He walks until somebody is within reach, strikes when his time has come
// and the dice allow, and now and then changes the lane. What other fighters do differently they override.
class EntitySoldier : public ViewEntity {
public:
    EntitySoldier(GameUnits& units, const HalvexRoleBaseVo& model, bool isFormation = false);
    virtual ~EntitySoldier() = default;

    std::string_view isGen;  // BattleGlobal::SOLDIER, TANKTWO or BOSS
    int gId = 0;             // of the player's generals
    std::string name;        // of generals
    int HpMax = 0, defend = 0, level = 0;
    int attType = 0, attHurt = 0, attackRate = 0;
    int soldierType = 0;  // BattleGlobal::SOLDIERTYPE_DIRECT or _INDIRECT
    int nHitRate = 0;     // how well he hits and evades
    int currentLine = 0;
    double standHeight = 0;
    double alpha = 1;  // fades when he lies dead

    bool isCreatBloodTrough = false;  // hurt enough for a bar of his own
    bool isFormation = false;         // stands in a row before the battle
    int sweepNum = 0;                 // strokes of the player's finger that he has to pay for
    int hitStep = 0;                  // frames until a stroke sparks again
    int isTalkType = 0;               // a general has said something: 1 of the fight, 2 of the meeting, 3 of the end

    virtual void update();    // a frame
    virtual void justWalk();  // … before the battle
    void updateView();        // what is to be seen of it

    virtual int countHit(int at, double dir) const;  // what is left of a blow that comes in this direction
    virtual void hitMe(int at, const EntityWeapon& weapon);
    void cutHitBlood(int at);  // the strokes of the swipe, paid together
    void hitSweep();           // one of them

    virtual double fightDist() const { return isDirect() ? ATT_DIST : archerDist; }
    double gunY() const { return blow().gunY; }
    virtual bool isChaining() const { return false; }   // he strikes a chain of blows …
    virtual bool isVolleying() const { return false; }  // … or volleys: three times as quick as others
    double ATT_DIST = 260, archerDist = 526;
    bool isDirect() const { return soldierType == BattleGlobal::SOLDIERTYPE_DIRECT; }
    bool inMap(double margin = 0) const { return posX >= 0 && posX <= BattleGlobal::MAP_W - margin; }
    bool commands() const { return isGen == BattleGlobal::BOSS || isGen == BattleGlobal::TANK; }  // his whole side

    enum BackType { BackType1 = 1, BackType2, BackType3, BackType4 };  // how far he is thrown back
    void throwBack(BackType type, bool toTheRight);

protected:
    bool stepStatus();  // whether he is free to act
    bool listens();     // everybody stands while somebody speaks
    virtual void strike();
    virtual void stepSkill() {}
    virtual int STIFF_ATT() const { return blow().frames; }
    virtual bool checkAtt();
    bool startBlow(int view, bool anew = false);
    void changeAttType(int type, int specifyNum = 99);  // his blows, or the first of them
    void attCombo() { _nowAttId = (_nowAttId + 1) % _attNum; }
    void attCancel() { _nowAttId = 0; }
    void hurt(bool isThrown);
    void showHit(const EntityWeapon& weapon);  // what a skill leaves on him
    const AttackEntry& blow() const { return (*blows_)[_nowAttId]; }
    bool isLastBlow() const { return _nowAttId > 0 && _nowAttId + 1 == _attNum; }

    // `turn` is taken until he has arrived, or died on the way.
    void changeLane(int line, double pixelsALane, bool* turn = nullptr);
    bool isChangingLine() const { return laneLeft_ > 0; }
    bool stepLane();  // whether he has arrived
    void stand() { status = BattleGlobal::NORMAL, show(BattleGlobal::VIEW_STATUS_NORMAL); }
    void walk() { status = BattleGlobal::WALK, show(BattleGlobal::VIEW_STATUS_WALK); }

    GameUnits& units_;
    const FramesData* acts_;
    const std::vector<AttackEntry>* blows_;
    int _nowAttId = 0, _attNum = 0;
    int _devision = 0, _lasttime = 0;  // frames between two tries to strike; since the last
    int STIFF_HURT = 0;
    int backStep_ = 0;  // of being thrown back; 0: he isn't

private:
    bool decide();
    void flee();
    bool survives(int at, int owner);
    // The enemy's general lets nothing but a skill stop his blow.
    bool isSteady() const { return isGen == BattleGlobal::BOSS && status == BattleGlobal::ATT1 && stiff_step > 0; }
    void endLane();
    void stepBack();

    double _speed = 0;
    int _devisionOrigin = 0;
    int nDestLine_ = 0;
    double laneLeft_ = 0;  // pixels to the other lane
    bool* laneTurn_ = nullptr;
    double back_ = 0;  // pixels
};

}  // namespace game
