#pragma once

#include <functional>
#include <map>
#include <vector>

#include "game/battle/BattleField.h"
#include "game/battle/BattleTalk.h"
#include "game/battle/EntityBossNew.h"
#include "game/battle/EntityFirstEffect.h"
#include "game/battle/EntityProps.h"
#include "game/battle/EntityWeapon.h"
#include "game/battle/Lanes.h"
#include "game/battle/NewParticleCache.h"

namespace game {

class EntityTank;

// Everything on the field, and its frame: weapons fly and hit, skills go off, drops are taken, fighters act.
class GameUnits {
public:
    explicit GameUnits(BattleField& battle) : field(battle), lanes(battle), talk(*this) {}
    GameUnits(const GameUnits&) = delete;
    GameUnits& operator=(const GameUnits&) = delete;

    BattleField& field;
    const std::shared_ptr<NewParticleCache> particles = std::make_shared<NewParticleCache>();
    SlotList<EntitySoldier> fighters;  // generals stay until the battle ends, also when `exist` is false
    SlotList<EntityWeapon> weapons;
    SlotList<EntityProps> drops;
    Lanes lanes;
    BattleTalk talk;

    std::vector<EntityTankTwo*> playGenArr;  // the player's generals who fight; the first leads. Never empty
    EntityBossNew* enemyGen = nullptr;
    EntityTankTwo& lead() const { return *playGenArr.front(); }
    // Of a battle one hears what its leaders do and suffer, and who falls; of each kind of sound only one in a while,
    // or sixty fighters were a wall of noise.
    bool isHeard(const EntitySoldier& unit) const {
        return unit.commands() || (!playGenArr.empty() && playGenArr.front() == &unit);
    }
    bool isTimeFor(std::string_view sound);
    void clash(std::string_view sound) {
        if (isTimeFor(sound)) field.sound(sound);
    }
    EntityTank* tank = nullptr;  // whom the player steers; null: nobody
    int armys = 0, enemys = 0;   // alive, by side
    int status = BattleGlobal::GAMEUNITS_NORMAL;
    int frameCount = 0;

    std::function<void(const EntitySoldier& fallen, int gId)> PLAY_KILL_ENEMY;
    std::function<void(EntityTankTwo& fallen)> ENEMY_KILL_PLAY;

    void createEnemy(const NpcArmVo& model, bool isFormation);
    void createEnemy(const NpcGenVo& model);
    void createEnemy(const AssistVo& model);
    void bossBegin();  // he sets out
    void wakeTank();   // the fallen leader comes back behind the view
    void nextTank();   // the leader is steered in place of who has fallen

    void update();
    void updateBanners();       // … of the skills that are called out
    void endFrame();            // … and now and then the free slots at the ends of the lists go
    void enemyWalk();           // a step of all enemies before the battle
    void gameOver(int result);  // everybody strikes a pose

    // Weapons take their place at once and strike from the next frame on.
    EntityWeapon& createSword(const EntitySoldier& from, int type, int hurt, double reach);
    EntityWeapon& createBomb(const EntitySoldier& from, int type, int hurt, double speed);
    struct Shot {
        int type = 0, hurt = 0;
        double direction = 0, speed = 0, x = 0, y = 0;
        int shake = BattleGlobal::RIGHT_AND_LEFT, effect = 0, line = 0;
        bool isWanBullet = false;
    };
    void createBullet(const EntitySoldier& from, const Shot& shot);
    void createMissile(const EntitySoldier& from, const Shot& shot);  // it finds its way by itself
    void createWeapon(const EntitySoldier& from, bool backward);      // his plain blow or shot
    void createFirstEffect(int skill, EntityBossNew& caster);         // he calls it out, and soon it goes off

    struct Volley {
        int canHit = 0, hited = 0;
    };
    std::map<int, Volley> wanBulletDic;  // the hits that the bullets of a skill share

    // While a chain of blows lasts, all others stand.
    void setComboTargets(const EntityBossNew& caster);
    std::vector<Handle> getComboTarget(int num);
    bool isOneCombo = false, bLastHit = false;
    std::vector<Handle> arrTarget;
    int nLen_arrTarget = 0;  // −1: it began without anybody in reach

    void effect(int id, double x, double y, int frames, double direction);
    void effect(int id, const EntitySoldier& at, int frames, double direction = 0);  // it follows him
    void spark(const EntitySoldier& at, int id);
    void createBlood(const EntitySoldier& over, int amount, BattleEvent::Look look);
    void heal(EntitySoldier& unit, int amount);  // as far as he lacks it
    void fall(EntitySoldier& unit, int owner);   // he has just died

    struct Shake {
        int type = BattleGlobal::SCREEN_SMALL, status = BattleGlobal::RIGHT_AND_LEFT;
        bool isShakeing = false;
    } shake;

    // Somebody reached it, or the player tapped it. Food goes to who needs it most, if to nobody else.
    void take(EntityProps& drop, const EntitySoldier* receiver = nullptr);
    static int BloodArray(int item);  // how much a healing item gives, by its number
    static bool isBloodAmount(int life);

private:
    void place(EntitySoldier& unit);
    EntityWeapon& startWeapon(EntityWeapon::Kind kind, const EntitySoldier& from, int type, int hurt);
    void moveCamera();
    void updateWeapon();
    void updateEnemy();
    bool stepCombo(EntitySoldier& unit);
    void release(EntitySoldier& unit);
    void updateView();

    void checkweapon(EntityWeapon& weapon);
    void strikeTargets(EntityWeapon& weapon);
    void steer(EntityWeapon& missile);
    bool checkCollision(EntitySoldier& unit, EntityWeapon& weapon);
    bool touches(const EntitySoldier& unit, const EntityWeapon& weapon) const;
    bool evades(const EntitySoldier& unit, const EntityWeapon& weapon);
    void screenShake(const EntityWeapon& weapon);

    void createGold(const EntitySoldier& from, int num, int type, int rate);
    void updateProps();
    bool updateProp(EntityProps& drop);                           // false when it is gone
    const EntitySoldier* takerOf(const EntityProps& drop) const;  // who reaches it, or null
    Handle receiverOf(const EntityProps& drop) const;

    std::map<std::string, int, std::less<>> heardAt_;  // the frame of the last sound of each kind
    std::vector<EntityFirstEffect> banners_;
    double oldFrontTankPos_ = 0;
};

}  // namespace game
