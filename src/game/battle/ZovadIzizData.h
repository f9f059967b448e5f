#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/BattleGlobal.h"
#include "game/core/Global.h"
#include "game/rules/FramesData.h"

namespace game {

struct Rule_general_text;

// A skill, or from 851 on a pet's, that a general casts.
struct BattleSkill {
    int type = 0;
    int lv = 1;
    int step = 0;  // frames between two casts
    int hurt = 0;  // damage, or life that it gives

    void members(auto& visit) { visit("type", type), visit("lv", lv), visit("step", step), visit("hurt", hurt); }
};

// As a general with this attack casts it. Nothing when there is no such skill.
BattleSkill battleSkill(int type, int lv, int attack);
std::string skillName(int type);  // … or none

// Anybody who fights.
struct HalvexRoleBaseVo {
    std::string_view gen = BattleGlobal::SOLDIER;
    int Type = 0;  // his picture
    int level = 0;
    int Att = 0, AttType = BattleGlobal::ATTACK1;
    int AttackRate = 50;  // how often he strikes when he could, in percent
    int Defend = 0, Hp = 0;
    int nEvade = 0;
    int HorseType = -1;  // −1: on foot, and taller than wide
    int side = 0;        // 0 the player's, 1 the enemy's
    double speed = 0, x = 0, y = 0;

    int soldierType() const {  // he fights hand to hand, or shoots
        const bool isDirect = AttType == BattleGlobal::ATTACK1 || AttType == BattleGlobal::ATTACK3;
        return isDirect ? BattleGlobal::SOLDIERTYPE_DIRECT : BattleGlobal::SOLDIERTYPE_INDIRECT;
    }
    void members(auto& visit) {
        visit("Type", Type), visit("level", level), visit("Att", Att), visit("AttType", AttType);
        visit("AttackRate", AttackRate), visit("Defend", Defend), visit("Hp", Hp), visit("nEvade", nEvade);
        visit("HorseType", HorseType);
    }
};

struct PlayMainGenVo : HalvexRoleBaseVo {
    std::string Name;
    int gId = 0;
    std::vector<BattleSkill> skillArr;  // his own, then his pet's

    void looksLike(const Rule_general_text& rule);  // and fights like him
    void learn(const BattleSkill& skill) {
        if (skill.type) skillArr.push_back(skill);
    }

    void members(auto& visit) {
        HalvexRoleBaseVo::members(visit);
        visit("Name", Name), visit("gId", gId), visit("skillArr", skillArr);
    }
};

// A general of the player.
struct AssistVo : PlayMainGenVo {
    AssistVo() { gen = BattleGlobal::TANKTWO, AttackRate = 90, HorseType = 0; }
    int row = 0;          // his lane
    int SkBigLv() const;  // the level of his combo, 0 without one
};

// The enemy's general.
struct NpcGenVo : PlayMainGenVo {
    NpcGenVo() { gen = BattleGlobal::BOSS, side = 1, HorseType = 0; }
    int skillRate = 0, petRate = 0;  // percent, every 15 seconds in turn
};

// A group of enemy soldiers.
struct NpcArmVo : HalvexRoleBaseVo {
    NpcArmVo() { side = 1; }
    int Num = 0;

    void members(auto& visit) { HalvexRoleBaseVo::members(visit), visit("Num", Num); }
};

struct HpItemVo {
    int type = 0, hp = 0, num = 0;
};

// All that decides a battle, in plain values. The same record gives the same battle, whatever is drawn of it.
struct ZovadIzizData {
    std::int32_t nSeed = 0;
    int currentKind = 1;  // the level
    NpcGenVo sideBGen;
    std::vector<AssistVo> sideAAssist;  // in the order of the formation, at most nine
    std::array<NpcArmVo, 3> sideBSoldier;
    NpcArmVo sideASoldier;  // who march with the player's generals; no level has any yet
    int nTime = 0;          // seconds until the enemy's general sets out
    int guardArmNum = 0;    // soldiers who come around him
    int solSquare = 0;      // soldiers who stand there from the beginning
    int scene = 4;          // the ground, which changes nothing
    int foodLv = 1;         // how much dropped food heals, as an index of healing items
    bool isgen = false;     // the enemy's general can be won
    int itemType = 0;       // the picture of what the enemy's general leaves
    std::vector<HpItemVo> hpItemArr;
    HpItemVo boughtHp;                 // what ingots buy when the items are used up; num: the price
    int playMoney = 0;                 // ingots
    int playerGlod = 0;                // silver
    bool isFireRocker = false;         // owns fire arrows
    bool inTeach = false;              // the tutorial's
    bool isDirect = false;             // without a server: healing is free
    int greatStep = 75 * Global::FPS;  // frames in which the leader's great skill recovers
    int SCENE_WIDTH = 960, STAGE_WIDTH = 960, STAGE_HEIGHT = 640;  // the view, in units and in pixels

    // How long figures need for their blows, by "sol_" or "gen_" and their picture. Who is missing takes the usual
    // time.
    std::map<std::string, FramesData, std::less<>> acts;
};

}  // namespace game
