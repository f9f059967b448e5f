#include "game/battle/Arena.h"

#include <algorithm>

#include "game/core/Global.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr int GENERALS = 3;     // their row among the kinds of fighters
constexpr int FIRST_FREE = 73;  // the generals before lead the levels

// Skills and pets go round, so that all of them are cast in some level.
std::vector<BattleSkill> skillsOf(int number, int level, int attack) {
    constexpr int SKILLS = BattleGlobal::SKILL_ATTACK_20 - BattleGlobal::SKILL_ATTACK_5 + 1;
    constexpr int PETS = BattleGlobal::SKILL_ATTACK_81 - BattleGlobal::SKILL_ATTACK_51 + 1;
    return {battleSkill(BattleGlobal::SKILL_ATTACK_5 + number % SKILLS, level, attack),
            battleSkill(BattleGlobal::SKILL_ATTACK_5 + (number * 5 + 3) % SKILLS, level, attack),
            battleSkill(BattleGlobal::SKILL_ATTACK_51 + number % PETS, level, attack)};
}

void introduce(PlayMainGenVo& general, int type, int level) {
    const Rule_general_text& rule = *Ini_Rules::ruleGeneralDict().find(type);
    general.looksLike(rule);
    general.Name = rule.strName;
    general.gId = type;
    general.level = level;
}

// Every third one shoots.
AssistVo ownGeneral(int number, const Rule_npc_war& war) {
    const Rule_war& start = *Ini_Rules::ruleWarDic().find(GENERALS);
    const bool isDirect = number % 3 != 2;
    int type = FIRST_FREE + war.nType + number * 8;
    while ((Ini_Rules::ruleGeneralDict().find(type)->nAttackType == 1) != isDirect) ++type;
    AssistVo general;
    introduce(general, type, war.nOwnLevel);
    general.Att = static_cast<int>(battleValue(isDirect ? start.nAttack : start.nFarAttack, war.nOwnForce, 0));
    general.Defend = static_cast<int>(battleValue(start.nDefend, war.nOwnDefend, 0));
    general.Hp = static_cast<int>(battleValue(start.nPower, war.nOwnPower, 0));
    general.nEvade = war.nOwnSpeed;
    general.skillArr = skillsOf(war.nType + number * 7, war.nOwnSkillLevel, general.Att);
    return general;
}

NpcArmVo soldiers(int type, int count, const Rule_npc& level, const Rule_npc_war& war) {
    const Rule_arm& rule = *Ini_Rules::ruleArm_text().find(type);
    NpcArmVo group;
    group.Type = type;
    group.AttType = rule.nSkill;
    group.AttackRate = rule.nAttackRate;
    group.level = level.nArmLevel;
    const bool isDirect = group.soldierType() == BattleGlobal::SOLDIERTYPE_DIRECT;
    group.Att = isDirect ? war.nArmForce : war.nFarForce;
    group.Defend = war.nArmDefend;
    group.Hp = isDirect ? war.nArmPower : war.nFarPower;
    group.nEvade = war.nArmSpeed;
    group.Num = count;
    return group;
}

// His finger goes to and fro over the screen, a bit lower each time.
ScenePoint fingerAt(int frame, double width) {
    constexpr int CROSSING = 8;  // frames
    const int way = frame % (2 * CROSSING);
    return {width * (way < CROSSING ? way : 2 * CROSSING - way) / CROSSING, 330 + frame % 100 * 1.5};
}

}  // namespace

ZovadIzizData arenaBattle(int number, std::int32_t seed) {
    const Rule_npc& level = *Ini_Rules::ruleNpcTextDict().find(number);
    const Rule_npc_war& war = *Ini_Rules::ruleNpcWarDic().find(number);
    ZovadIzizData setup;
    setup.nSeed = seed;
    setup.currentKind = number;
    setup.nTime = level.nTime;
    setup.scene = level.nScence;
    setup.solSquare = level.nArmFormation;
    setup.guardArmNum = level.nGuardArmNum;
    setup.foodLv = level.nBlood;
    for (int i = 0; i < war.nOwnNum; ++i) setup.sideAAssist.push_back(ownGeneral(i, war));
    const int types[] = {level.nArm1, level.nArm2, level.nArm3};
    for (int i = 0; i < 3; ++i) setup.sideBSoldier[i] = soldiers(types[i], groupSizes(level.nArmnum)[i], level, war);

    NpcGenVo& boss = setup.sideBGen;
    introduce(boss, level.nGen, level.nGenLevel);
    boss.Att = war.nGenForce;
    boss.Defend = war.nGenDefend;
    boss.Hp = war.nGenPower;
    boss.nEvade = war.nGenSpeed;
    boss.skillRate = level.nSkillRate;
    boss.petRate = level.nPetRate;
    boss.skillArr = skillsOf(number, level.nSkillLevel, boss.Att);
    return setup;
}

ZovadIzizData steeredBattle(int level, std::int32_t seed) {
    ZovadIzizData setup = arenaBattle(level, seed);
    setup.sideAAssist.front().gen = BattleGlobal::TANK;
    setup.sideASoldier = setup.sideBSoldier[level % 3];
    setup.sideASoldier.Num = 9;
    return setup;
}

ZovadIzizData directBattle() {
    struct Row {
        int Type, AttType, Att, Defend, Hp, HorseType, step;
    };
    static constexpr Row OWN[] = {
        {10, 803, 50000, 20, 15000, -1, 100}, {1, 804, 30000, 20, 15000, -1, 10},  {1, 804, 35000, 140, 15000, -1, 10},
        {1, 804, 25000, 140, 100000, 0, 10},  {1, 804, 20000, 140, 100000, 0, 10}, {1, 804, 380, 140, 100000, 0, 10},
        {1, 804, 380, 140, 100000, 0, 10},    {1, 804, 380, 140, 1000000, 0, 0},   {1, 804, 380, 140, 1000000, 0, 0}};
    ZovadIzizData setup;
    setup.nSeed = 732468946;
    setup.nTime = 90;
    setup.solSquare = 9;
    setup.isDirect = true;
    for (const Row& row : OWN) {
        AssistVo& general = setup.sideAAssist.emplace_back();
        general.gId = 10000 + 1000 * static_cast<int>(setup.sideAAssist.size());
        general.Name = "先锋" + std::to_string(setup.sideAAssist.size());
        general.Type = row.Type;
        general.AttType = row.AttType;
        general.Att = row.Att;
        general.Defend = row.Defend;
        general.Hp = row.Hp;
        general.HorseType = row.HorseType;
        general.level = general.nEvade = 10;
        if (row.step == 0) continue;
        for (const auto& [type, lv] : {std::pair(807, 1), {805, 2}, {806, 1}}) {
            general.learn(battleSkill(type, lv, general.Att));
            general.skillArr.back().step = row.step;
        }
    }
    NpcGenVo& boss = setup.sideBGen;
    boss.Name = "敌将";
    boss.Type = 15;
    boss.AttType = BattleGlobal::ATTACK3;
    boss.Att = 800;
    boss.Defend = 50;
    boss.Hp = 32000;
    boss.nEvade = 1000;
    boss.level = 10;
    boss.skillArr = {{.type = 807, .hurt = 1141}, {.type = 808, .hurt = 1141}};
    static constexpr int NUMBERS[] = {20, 30, 20}, LIVES[] = {4000, 3000, 4500}, BLOWS[] = {350, 350, 500};
    for (int i = 0; i < 3; ++i) {
        NpcArmVo& group = setup.sideBSoldier[i];
        group.Type = i + 1;
        group.AttType = i == 1 ? BattleGlobal::ATTACK2 : BattleGlobal::ATTACK1;
        group.AttackRate = 75 + i;
        group.level = 10;
        group.Num = NUMBERS[i];
        group.Hp = LIVES[i];
        group.Att = BLOWS[i];
    }
    return setup;
}

void playOn(BattleContext& battle) {
    const int second = battle.units().frameCount / Global::FPS;
    battle.steer(second % 10 == 9 ? 1 : second % 10 == 8 ? -1 : 0, second / 10 % 3);
    const KuangZhan& swipe = battle.swipe();
    const double width = battle.field().setup.SCENE_WIDTH;
    if (swipe.phase == KuangZhan::WINDOW) battle.stroke(fingerAt(swipe.step, width), fingerAt(swipe.step + 1, width));
    battle.skilling();
    for (std::size_t i = 0; i < battle.bar().vecAssBtn.size(); ++i) battle.assistSkill(i);
}

}  // namespace game
