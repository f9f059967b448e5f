#pragma once

#include <map>
#include <string_view>
#include <vector>

namespace game {

// What both kinds of battle share; `Global` tells everybody else which one runs. Lengths are scene units, durations
// frames, speeds units a frame.
// clang-format off
struct BattleGlobal {
    static constexpr int LINE_AREAUP = 420, LINE_AREADOWN = 550;
    static constexpr int LINE_ONE = 420, LINE_TWO = 463, LINE_THREE = 507, LINE_FOUR = 550;  // y of the four lanes
    static constexpr int LINE_ROW_GAP = 55, LINE_COL_GAP = 100, TURN_LINE_COL_GAP = 120;
    static constexpr int TANK_INIT_Y = 480, BOSS_INIT_Y = 480;
    static constexpr int MAP_W = 6000, MAP_H = 640;
    static constexpr int X_MIN_SOLIDER = 300, X_MAX_SOLIDER = 5800, X_MIN_TANK = 200, X_MAX_TANK = 5750;
    static constexpr int SIDE_MAX0 = 10, SIDE_MAX1 = 3;
    static constexpr double BOSSSCALERATE = 1;

    static constexpr int FLEN_SWORD = 4, FLEN_SWORDEFFECT = 8, FLEN_BOMB = 1;
    static constexpr int FLEN_SKILL9 = 30, FLEN_SKILL10 = 30, FLEN_SKILL11 = 30, FLEN_SKILL12 = 30;
    static constexpr int FLEN_BLOODMOVE = 15, FLEN_BEFORESKILLEFFECT = 18;
    static constexpr int COMBO_TIMELENGTH = 22, FLEN_CD_SKILL = 90, FLEN_CD_ARMY = 90;
    static constexpr int NUMCHANGETIME_HALVEXRESULT = 25;
    static constexpr int ARROWNUM_TOUCH = 9, ARROWTIME_COOLDOWN = 910;
    static constexpr int SPD_BOMB = 30, SPD_SKILL9 = 30, SPD_SKILL10 = 30, SPD_SKILL11 = 30, SPD_SKILL12 = 30, SPD_SKILL16 = 40;
    static constexpr int AUTOSPEED = 9, SPEED = AUTOSPEED, MANUALSPEED = 18, ASSISTSPEED = 9, VERTICALSPEED = 5, ATTSPEED = 20, ARMYATTSPEED = 30;
    static constexpr double ARMYSPEED = 5;
    static constexpr int ADDCLICKTIME_COMBO = 0, WIGTHEAREAWIDTH_COMBO = 250;
    static constexpr int BOMB_MONEY = 2;        // silver for one bomb

    // Arrows of a volley, and how many it may hit.
    static constexpr int HUOJIAN = 3, MISSILE = 4, FEIBIAO = 5, FEIDAO = 6, HANBING = 7, FEITIAN = 8, GENZONG = 9, BIXUE = 10;

    static constexpr int STATUS_STOP = 0, STATUS_LOAD = 1, STATUS_BEGIN = 2, STATUS_GAME = 3, STATUS_OVER = 4, STATUS_FINAL = 5, STATUS_SPEECH = 6;
    static constexpr int GAMEUNITS_NORMAL = 0, GAMEUNITS_WIN = 1, GAMEUNITS_LOSE = 2, GAMEUNITS_BIGHIT = 3, GAMEUNITS_RCONNECT = 4;
    static constexpr int NORMAL = 1, WALK = 2, HURT = 3, DEAD = 4, ATT1 = 5, SKILL = 6, ASSAULT = 7, ENDUP = 99;
    static constexpr int VIEW_STATUS_NORMAL = 1, VIEW_STATUS_WALK = 2, VIEW_STATUS_HURT = 3, VIEW_STATUS_DEAD = 4;
    static constexpr int VIEW_STATUS_ATT1 = 5, VIEW_STATUS_ATT2 = 6, VIEW_STATUS_ATT3 = 7, VIEW_STATUS_SKILLSP1 = 9, VIEW_STATUS_ENDUP = 99;
    static constexpr int SCREEN_SMALL = 0, SCREEN_COMBO = 1, SCREEN_MAX_HINT = 2, SCREEN_DOUBLEKILL = 3;
    static constexpr int RIGHT_AND_LEFT = 0, UP_AND_DOWN = 1, LEFT_AND_DOWN_60 = 2, LEFT_AND_DOWN_45 = 3, RIGHT_AND_DOWN_60 = 4, RIGHT_AND_DOWN_45 = 5;
    static constexpr int SOLDIERTYPE_DIRECT = 0, SOLDIERTYPE_INDIRECT = 1;
    static constexpr int TEACH_PHASE_1ST = 1001, TEACH_PHASE_2ND = 1002, TEACH_PHASE_3RD = 1003, TEACH_PHASE_4TH = 1004,
                         TEACH_PHASE_5TH = 1005, TEACH_PHASE_6TH = 1006, TEACH_PHASE_STOP = 8888;
    static constexpr int IN_TEACH_ARMY_NUM = 5, IN_TEACH_FOODLV = 1, IN_TEACH_SCENE = 4;

    static constexpr int SKILL_EFFECT = 8001, EFFECT = 8002, BOSS_EFFECT = 8003, BULLET_EFFECT = 8004, ADD_BLOOD = 8005,
                         SKILL_EFFECT_6 = 8006, SKILL_EFFECT_7 = 8007, SKILL_EFFECT_8 = 8008, SKILL_EFFECT_9 = 8009,
                         SKILL_EFFECT_10 = 8010, SKILL_EFFECT_17 = 8017, SECONDSKILL_EFFECT = 8018;

    // 800 the swipe; 801, 802 soldiers hand to hand and at range; 803, 804 generals; then the skills by number.
    static constexpr int ATTACK0 = 800, ATTACK1 = 801, ATTACK2 = 802, ATTACK3 = 803, ATTACK4 = 804;
    static constexpr int SKILL_ATTACK_5 = 805, SKILL_ATTACK_6 = 806, SKILL_ATTACK_7 = 807, SKILL_ATTACK_8 = 808, SKILL_ATTACK_9 = 809,
                         SKILL_ATTACK_10 = 810, SKILL_ATTACK_11 = 811, SKILL_ATTACK_12 = 812, SKILL_ATTACK_13 = 813, SKILL_ATTACK_14 = 814,
                         SKILL_ATTACK_15 = 815, SKILL_ATTACK_16 = 816, SKILL_ATTACK_17 = 817, SKILL_ATTACK_18 = 818, SKILL_ATTACK_19 = 819,
                         SKILL_ATTACK_20 = 820, SKILL_ATTACK_21 = 821, SKILL_ATTACK_22 = 822;
    static constexpr int SKILL_ATTACK_51 = 851, SKILL_ATTACK_81 = 881;  // the first and the last pet skill
    static constexpr double SKILL_ATTACK_21_INDEX = 1.2, SKILL_ATTACK_22_INDEX = 2;

    static constexpr std::string_view
        TANK = "tank", TANKTWO = "tankTwo", BOSS = "boss", BOSSTWO = "bossTwo", SOLDIER = "soldier", TURNSOLDIER = "turnSoldier",
        FORMATIONSOLDIER = "formationSoldier", ENTITYNAME_BOMB = "bomb", ENTITYNAME_SWORD = "sword", ENTITYNAME_BULLET = "bullet",
        ENTITYNAME_TURN_BULLET = "turn_bullet", ENTITYNAME_MISSILE = "missile", ENTITYNAME_EFFECT = "effect",
        ENTITYNAME_FIRST_EFFECT = "first_effect", ENTITYNAME_SKILL = "skill", ENTITYNAME_BLOOD = "blood",
        ENTITYNAME_CRIT_BLOOD = "blood_crit", ENTITYNAME_PROPS = "props", ENTITYNAME_EQUIPMENT = "equipment",
        ENTITYNAME_BLOOD_TROUGH = "blood_trough", ENTITYNAME_BLOOD_BLEED = "blood_bleed", ENTITYNAME_SCREEN_EFFECT = "screen_effect",
        ENTITYNAME_TURNBOMB = "turnBomb", ENTITYNAME_TURNSWORD = "turnSword", ENTITYNAME_IMGTEXT = "imgText", ENTITYNAME_TALK = "talk_content";

    // The frames of an action begin with its prefix.
    static inline const std::map<int, std::string_view> ROLEACTION = {
        {1, "2_0_"}, {2, "3_0_"}, {3, "7_0_"}, {4, "8_0_"}, {5, "4_0_"}, {6, "5_0_"}, {7, "6_0_"}, {9, "9_0_"}};

    static inline const std::vector<std::vector<int>> SHAPE_ARRAY = {  // how far the screen shakes, by kind
        {-5, 5, -3, 3, -1, 1, 0},
        {-6, 6, -4, 4, -1, 1, 0},
        {-6, 6, -4, 4, 0},
        {-9, 9, -7, 7, -5, 5, -3, 3, -2, 2, -1, 1, 0}};
    static inline const std::vector<int> arrComboWight = {100, 15, 3, 2, 1};

    // From which level on an item may drop. A battle brings its own.
    static inline std::map<int, int> propsDic = {{1, 1}, {2, 7}, {3, 37}, {4, 27}, {5, 15}, {6, 1}, {7, 47}, {8, 1},
                                                 {9, 30}, {10, 66}, {11, 1}, {12, 66}, {13, 1}, {14, 6}, {15, 47}};

    // Where fire, mist and falling leaves come from, by battle ground.
    struct Emitter { int px, py, width, heigh, type; };
    static const std::map<int, std::vector<Emitter>>& screenEffect();

    static inline bool answerRight = true;  // the player's last answer to a riddle
    static inline bool showGenCard = true;  // the next campaign's reward offers its general
};
// clang-format on

}  // namespace game
