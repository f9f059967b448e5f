/*
 * Prepares battles that need no server and plays them in the player's place. arenaBattle builds
 * both sides from the rule tables of a level, steeredBattle changes that setup so that the first
 * general is steered and has soldiers, and directBattle reads a fixed setup from a resource.
 * Nothing is drawn at random here: generals and skills follow from level and position, and the
 * seed is only handed on to the battle. playOn is meant to be called again and again during a
 * battle, as its moves follow from the frame count and the step of the swipe.
 */
#include "game/battle/Arena.h"

#include "game/core/Global.h"
#include "game/rules/Ini_Rules.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/base/Resource.h"

namespace game {
namespace {

constexpr int FIRST_FREE = 73;  // the generals before lead the levels

// Skills and pets go round, so that all of them are cast in some level.
std::vector<BattleSkill> skillsOf(int number, int level, int attack) {
    // Both ends count, hence the + 1. The ids from first to last have to be consecutive, because
    // skills are picked by offset.
    constexpr int SKILLS = BattleGlobal::SKILL_ATTACK_20 - BattleGlobal::SKILL_ATTACK_5 + 1;
    constexpr int PETS = BattleGlobal::SKILL_ATTACK_81 - BattleGlobal::SKILL_ATTACK_51 + 1;
    // The second skill moves on by five per number and starts at three. It equals the first only
    // where number * 4 + 3 is a multiple of SKILLS.
    return {battleSkill(BattleGlobal::SKILL_ATTACK_5 + number % SKILLS, level, attack),
            battleSkill(BattleGlobal::SKILL_ATTACK_5 + (number * 5 + 3) % SKILLS, level, attack),
            battleSkill(BattleGlobal::SKILL_ATTACK_51 + number % PETS, level, attack)};
}

void introduce(PlayMainGenVo& general, int type, int level) {
    // The type must exist in the rules, as the result of find is used unchecked.
    const Rule_general_text& rule = *Ini_Rules::ruleGeneralDict().find(type);
    general.looksLike(rule);
    general.Name = rule.strName;
    general.gId = type;
    general.level = level;
}

// Every third one shoots.
AssistVo ownGeneral(int number, const Rule_npc_war& war) {
    const Rule_war& start = *Ini_Rules::ruleWarDic().find(Rule_war::GENERALS);
    const bool isDirect = number % 3 != 2;
    // Generals start their search eight types apart and go up to the first one with the wanted way
    // of attacking. With nType 10, number 2 starts at 73 + 10 + 16 = 99 and looks for one that
    // shoots. The types from there to the match must all exist, or find has nothing to give.
    int type = FIRST_FREE + war.nType + number * 8;
    while ((Ini_Rules::ruleGeneralDict().find(type)->nAttackType == 1) != isDirect) ++type;
    AssistVo general;
    introduce(general, type, war.nOwnLevel);
    general.Att = static_cast<int>(battleValue(isDirect ? start.nAttack : start.nFarAttack, war.nOwnForce, 0));
    general.Defend = static_cast<int>(battleValue(start.nDefend, war.nOwnDefend, 0));
    general.Hp = static_cast<int>(battleValue(start.nPower, war.nOwnPower, 0));
    general.nEvade = war.nOwnSpeed;
    // Needs Att, so it comes after the values above.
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
    // Close and far fighters take attack and life from different columns of the level; defence and
    // speed are the same for both.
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
    // Counts 0 to 15 and folds the second half back: frame 4 is in the middle, 8 at the right
    // edge, 12 in the middle again and 16 at the left. The height goes from 330 to 478.5 in 100
    // frames and then starts again.
    const int way = frame % (2 * CROSSING);
    return {width * (way < CROSSING ? way : 2 * CROSSING - way) / CROSSING, 330 + frame % 100 * 1.5};
}

}  // namespace

// The level needs an entry in both rule tables. The player's side gets generals only; its soldiers
// stay as a new setup has them.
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
    // Counted by level alone, so neighbouring levels show neighbouring skills. Att has to be set
    // before.
    boss.skillArr = skillsOf(number, level.nSkillLevel, boss.Att);
    return setup;
}

ZovadIzizData steeredBattle(int level, std::int32_t seed) {
    ZovadIzizData setup = arenaBattle(level, seed);
    // Needs at least one general of his own, so the level's nOwnNum must not be 0.
    setup.sideAAssist.front().gen = BattleGlobal::TANK;
    // Copies one of the enemy's groups, for level 7 the one at 1, and then sets its count to 9
    // without touching the enemy's.
    setup.sideASoldier = setup.sideBSoldier[level % 3];
    setup.sideASoldier.Num = 9;
    return setup;
}

ZovadIzizData directBattle() {
    const kit::Value data = kit::json::readOwn("battles/direct.json", kit::resource("battles/direct.json"));
    ZovadIzizData setup;
    // Only the fields read below come from the data; the others keep their defaults.
    setup.isDirect = true;
    kit::fromValue(data["nSeed"], setup.nSeed);
    kit::fromValue(data["nTime"], setup.nTime);
    kit::fromValue(data["solSquare"], setup.solSquare);
    kit::fromValue(data["sideAAssist"], setup.sideAAssist);
    kit::fromValue(data["sideBGen"], setup.sideBGen);
    for (int i = 0; i < 3; ++i) kit::fromValue(data["sideBSoldier"][i], setup.sideBSoldier[i]);
    return setup;
}

void playOn(BattleContext& battle) {
    const int second = battle.units().frameCount / Global::FPS;
    battle.steer(second % 10 == 9 ? 1 : second % 10 == 8 ? -1 : 0, second / 10 % 3);
    const KuangZhan& swipe = battle.swipe();
    const double width = battle.field().setup.SCENE_WIDTH;
    // Each stroke ends where the one of the next step begins, so together they form one unbroken
    // line.
    if (swipe.phase == KuangZhan::WINDOW) battle.stroke(fingerAt(swipe.step, width), fingerAt(swipe.step + 1, width));
    // Just tries everything: the calls refuse by themselves when a skill isn't ready. Once one is
    // cast, isSendSkill holds back the others, so the leader's skill goes first.
    battle.skilling();
    for (std::size_t i = 0; i < battle.bar().vecAssBtn.size(); ++i) battle.assistSkill(i);
}

}  // namespace game
