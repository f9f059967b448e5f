#pragma once

#include <map>

#include "game/battle/EntitySoldier.h"

namespace game {

// A general: he has skills, the chain of blows and the double volley among them. As he is, the enemy's, who waits
// beyond the map until his time comes and casts by his own dice.
class EntityBossNew : public EntitySoldier {
public:
    EntityBossNew(GameUnits& units, const PlayMainGenVo& model, int comboLevel = 0);

    void update() override;
    void justWalk() override {
        if (begin) EntitySoldier::justWalk();
    }
    int countHit(int at, double dir) const override;
    void hitMe(int at, const EntityWeapon& weapon) override;

    virtual void skillFire(int value);
    void comShootBegin();
    void comboAttackBegin();
    void comboAttackEnd();
    bool isChaining() const override { return bComboAttack && iClickNum > 0; }
    bool isVolleying() const override { return bComboShoot && shootNum > 0; }
    double fightMaxDist() const { return isDirect() ? ATT_DIST + 50 : archerDist; }

    bool begin = false, invincible = true;  // he has set out; nothing hurts him
    int skillType = 0, skillHurt = 0;       // what he casts
    bool bComboAttack = false, bComboShoot = false;
    int iClickNum = 0;           // blows left in the chain
    int shootNum = 0;            // volleys left
    std::map<int, int> killDic;  // soldiers he has killed, by type
    int skill_rate = 0, pet_rate = 0;

    // The skill that the enemy's general is about to cast, which his enemies can still prevent.
    struct Announced {
        int type = 0;
        int step = 0, CD_time = 150;  // frames of waiting, and how many there are
        bool isShown = false;
    } next;
    void stepAnnounced();

protected:
    void strike() override;
    void stepSkill() override;
    int STIFF_ATT() const override;
    bool checkAtt() override;
    bool actsAlone();  // a chain or a volley goes on, or he waits for that of another
    bool isDecided() const;
    void updateShoot();

private:
    bool beginsBlow();
    void comboLogic();
    void endSpecial();
    void stepSkillTime();
    void announce(bool ofPet);
    void attack();
    void approach();
    void plan(const EntitySoldier* enemy);
    bool waits();

    std::map<int, int> dicSkill;  // damage by skill
    int skBigLv_;                 // more blows in a chain
    int nIndirAttNum_ = 0;        // blows that wait for nothing

    bool isMet_ = false, isCanAtt_ = false;  // he was seen; somebody was in reach
    int _bossStep_ = 0;                      // frames towards the next skill
    bool isShowSkill_ = false, isPetTurn_ = false;
    static constexpr int CHECKTIMES = 30;  // frames that he waits or walks before he thinks again
    int nCheckTime_ = CHECKTIMES;
    bool bCheckWalk_ = false, bWait_ = false, bChangeLine_ = false;
};

// A general of the player, who marches in one of three rows.
class EntityTankTwo : public EntityBossNew {
public:
    EntityTankTwo(GameUnits& units, const AssistVo& model);

    void update() override;
    double fightDist() const override;
    void wake(double x);  // from the dead

private:
    bool marches();  // else he fights or stands
};

}  // namespace game
