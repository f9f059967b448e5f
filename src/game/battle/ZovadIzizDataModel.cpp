/*
 * Builds the complete record of a battle from the server's answer, the rule tables and the
 * player's own state. getHalvexData first checks that level, enemy general and skills are known,
 * then fills in the player's generals, the enemy's soldiers and the enemy's general, and last the
 * plain settings. If a needed part is missing, it logs the reason and returns nothing, so a
 * half-filled record never gets out. In the tutorial several values come from the lesson's data or
 * from constants instead of the level's rules.
 */
#include "game/battle/ZovadIzizDataModel.h"

#include <algorithm>
#include <cstdlib>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/model/Companions.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "kit/base/Json.h"
#include "kit/base/Resource.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using kit::Value;

constexpr int ENEMY_SKILLS = 2;
constexpr double SKILL_BUFF = 0.1;  // a level

// The empty braces make an empty optional, not a default battle, so callers can return this result
// directly.
std::optional<ZovadIzizData> dropped(std::string_view what, int number) {
    CClog(LogTag::ERROR, "ZovadIzizDataModel", "战斗数据出错：{0} {1}", what, number);
    return {};
}

// ---- the player's side

// The swipe has a button of its own, whoever knows it.
void learn(AssistVo& general, const GeneralData& own) {
    for (const int id : own.arrSkill) {
        // An id of 0 or less is not looked up, and a skill that isn't found is passed over.
        const SkillData* skill = id > 0 ? SkillDictModel::find(id) : nullptr;
        if (!skill || skill->skillType == BattleGlobal::ATTACK0) continue;
        general.learn(battleSkill(skill->skillType, skill->skillLv, general.Att));
    }
    // Comes after his own skills, the order that skillArr promises.
    if (const PetData* pet = own.pet_type_id > 0 ? PetDictModel::getEquipPetInfo(own.nId) : nullptr)
        general.learn(battleSkill(pet->type, pet->level, general.Att));
}

AssistVo generalOf(const GeneralData& own, const Rule_general_text& rule) {
    using Player = UserInfoModel;
    const Rule_war& start = *Ini_Rules::ruleWarDic().find(Rule_war::GENERALS);
    const Rule_vip* vip = Player::vipLv > 0 ? Ini_Rules::ruleVipDic().find(Player::vipLv) : nullptr;
    // The factor becomes whole percent, to be added to the player's other buffs: 0.25 gives 25.
    const int vipAttack = vip ? static_cast<int>(vip->fAttack * 100) : 0;
    const int vipPower = vip ? static_cast<int>(vip->fPower * 100) : 0;
    const bool isDirect = rule.nAttackType == 1;
    // A draw of 0 gives 1.1 and one of 2147483648, half the range, gives 1.0; a 32-bit draw stays
    // above 0.9. Only the attack is multiplied by it, not defence or life.
    const double luck = 1.1 - 0.2 * MathUtils::dice()() / 4294967296.0;

    AssistVo general;
    general.looksLike(rule);
    general.gId = own.nId;
    general.Name = own.strName;
    general.level = own.nLv;
    general.nEvade = own.nSpeed;
    general.Att = static_cast<int>(battleValue(isDirect ? start.nAttack : start.nFarAttack, own.nForce,
                                               (isDirect ? Player::shortAtkBuff : Player::longAtkBuff) + vipAttack) *
                                   luck);
    general.Defend = static_cast<int>(battleValue(start.nDefend, own.nDefend, Player::defBuff));
    general.Hp = static_cast<int>(battleValue(start.nPower, own.nPower, Player::hpBuff + vipPower));
    // Must follow the attack, from which the strength of his skills and his pet's is worked out.
    learn(general, own);
    return general;
}

std::vector<AssistVo> formation() {
    std::vector<AssistVo> generals;
    for (const int id : UserInfoModel::generalFormation) {
        // Empty places, and generals without an entry in the rules, are left out. Those behind
        // them move up, so an index here need not be the place in the formation.
        const GeneralPtr own = id ? GeneralArrModel::getGeneralById(id) : nullptr;
        const Rule_general_text* rule = own ? Ini_Rules::ruleGeneralDict().find(own->nType) : nullptr;
        if (rule) generals.push_back(generalOf(*own, *rule));
    }
    return generals;
}

// A new captain has learnt nothing yet, and his great skill would come after the battle's end.
void lendSkills(ZovadIzizData& setup, const Value& lent) {
    constexpr int TIMES = 3;  // each is cast once
    // There must be at least one general; getHalvexData has returned before this if there is none.
    AssistVo& captain = setup.sideAAssist.front();
    BattleSkill skill = battleSkill(lent["skill_type"].integer(), lent["skill_level"].integer(), captain.Att);
    // The lesson's own recovery time replaces the one from the rules.
    skill.step = lent["seconds"].integer() * Global::FPS;
    // Replaces whatever he had learnt. There are three copies because findNextSkill takes one out
    // of the list at each draw.
    captain.skillArr.assign(TIMES, skill);
    // SkillstatusBar reads this when it is constructed, so it has to be set before then.
    setup.greatStep = lent["great_seconds"].integer() * Global::FPS;
}

// ---- the enemy's

NpcGenVo bossOf(const Value& data, const Rule_general_text& rule, const Rule_npc& level) {
    NpcGenVo boss;
    boss.looksLike(rule);
    boss.Name = rule.strName;
    boss.gId = rule.nType;
    boss.Defend = data["defend"].integer();
    boss.Att = data["force"].integer();
    boss.Hp = data["power"].integer();
    boss.nEvade = data["speed"].integer();
    boss.level = data["leve"].integer();
    // In the tutorial both chances are 0, whatever the level's rules say.
    boss.skillRate = Global::inTeach ? 0 : enemyChance(level.nSkillRate, UserInfoModel::levelMode());
    boss.petRate = Global::inTeach ? 0 : enemyChance(level.nPetRate, UserInfoModel::levelMode());
    for (int i = 0; i < ENEMY_SKILLS; ++i) {
        const int lv = data["skillArr"][i]["skill_level"].integer();
        // Takes boss.Att, so the attack has to be filled in above.
        BattleSkill skill = battleSkill(data["skillArr"][i]["skill_type"].integer(), lv, boss.Att);
        // Replaces the damage that battleSkill worked out. With attack 100, factor 2.7 and level 5
        // it is 100 * (2 * 1.5) = 300.
        if (const Rule_skill_text* known = Ini_Rules::ruleSkillDict().find(skill.type))  // only the whole of its factor
            skill.hurt = static_cast<int>(boss.Att * (static_cast<int>(known->nAttack) * (1 + SKILL_BUFF * lv)));
        boss.learn(skill);
    }
    // Just the first pet counts. Its skill goes last and keeps the strength that battleSkill gave
    // it.
    const Value& pet = data["petArr"][0];
    boss.learn(battleSkill(pet["pet_type"].integer(), pet["pet_level"].integer(), boss.Att));
    return boss;
}

// The answer has an entry for each group, or one for each kind of soldiers.
const Value& figuresOf(const Value& entries, const std::array<int, 3>& types, int group) {
    // With three entries or more the group's number is the index. With fewer, the index is the
    // place of the group's type among the distinct types in order of appearance: types 4, 4, 7
    // make the kinds 4, 7, so groups 0 and 1 share entry 0 and group 2 takes entry 1.
    if (entries.size() >= types.size()) return entries[group];
    std::vector<int> kinds;
    for (const int type : types)
        if (std::ranges::find(kinds, type) == kinds.end()) kinds.push_back(type);
    return entries[static_cast<int>(std::ranges::find(kinds, types[group]) - kinds.begin())];
}

bool recruit(ZovadIzizData& setup, const Value& entries, const Rule_npc& level) {
    const std::array<int, 3> types = {level.nArm1, level.nArm2, level.nArm3}, sizes = groupSizes(level.nArmnum);
    for (int i = 0; i < 3; ++i) {
        const Value& figures = figuresOf(entries, types, i);
        // The lesson names its own soldiers, so the level's types serve there only to find the
        // entry.
        const int type = Global::inTeach ? figures["armtype"].integer() : types[i];
        const Rule_arm* rule = Ini_Rules::ruleArm_text().find(type);
        // One bad group is enough to drop the whole battle. Groups filled before it stay in
        // `setup`, which the caller then discards.
        if (!figures.isObject() || !rule) return false;
        NpcArmVo& group = setup.sideBSoldier[i];
        group.Type = type;
        group.Defend = figures["defend"].integer();
        group.Att = figures["force"].integer();
        group.Hp = figures["power"].integer();
        group.AttType = rule->nSkill;
        group.Num = Global::inTeach ? BattleGlobal::IN_TEACH_ARMY_NUM : sizes[i];
        CClog("生成士兵类型与数量", "ZovadIzizDataModel", "士兵1:类型{0}，数量{1}", type, group.Num);
        // Tutorial soldiers keep the defaults for the rest: evasion 0, level 0, and an attack rate
        // of 50 percent.
        if (Global::inTeach) continue;
        group.nEvade = figures["speed"].integer();
        group.level = level.nArmLevel;
        group.AttackRate = rule->nAttackRate;
    }
    return true;
}

// Every battle of a run draws from the same seed.
std::int32_t seedOfThisRun() {
    // The clock is read at the first call alone; the static keeps that value for later ones.
    static const auto seed = static_cast<std::int32_t>(kit::Scheduler::current().clock().wall());
    return seed;
}

}  // namespace

std::optional<ZovadIzizData> ZovadIzizDataModel::getHalvexData(const Value& data) {
    const int kind = data["kind"].integer();
    // The tutorial takes the rules of level 1, while the record below still carries the `kind`
    // from the answer.
    const Rule_npc* level = Ini_Rules::ruleNpcTextDict().find(Global::inTeach ? 1 : kind);
    const Rule_general_text* enemy = Ini_Rules::ruleGeneralDict().find(data["gtype"].integer());
    if (!level) return dropped("kind", kind);
    if (!enemy) return dropped("gtype", data["gtype"].integer());
    // Checked up front, because battleSkill would turn an unknown type into an empty skill and the
    // enemy would lose it without a word.
    for (const Value& skill : data["skillArr"].items())
        if (!Ini_Rules::ruleSkillDict().find(skill["skill_type"].integer()))
            return dropped("skill_type", skill["skill_type"].integer());

    ZovadIzizData setup;
    setup.sideAAssist = formation();
    if (setup.sideAAssist.empty()) return dropped("generalFormation", 0);
    if (!recruit(setup, data["arr"], *level)) return dropped("NPC士兵数据出错", kind);
    // Has to come after formation(), since it changes the first general's skills.
    if (Global::inTeach) lendSkills(setup, data["lent"]);
    setup.sideBGen = bossOf(data, *enemy, *level);
    setup.nSeed = seedOfThisRun();
    setup.currentKind = kind;
    setup.nTime = level->nTime;
    setup.inTeach = Global::inTeach;
    setup.guardArmNum = setup.inTeach ? 0 : level->nGuardArmNum;
    setup.solSquare = setup.inTeach ? 0 : level->nArmFormation;
    setup.scene = setup.inTeach ? BattleGlobal::IN_TEACH_SCENE : level->nScence;
    setup.foodLv = setup.inTeach ? BattleGlobal::IN_TEACH_FOODLV : level->nBlood;
    setup.isgen = !setup.inTeach && data["isgen"].integer() != 0;
    setup.itemType = getItemType(data["ptype"].integer());
    setup.hpItemArr = getHpItemArr();
    // The first healing item on the list is the one offered for ingots, and `num` holds its price
    // here, not a count. Without such an item or its rule, boughtHp stays all zero.
    if (!UserInfoModel::bloodProp.empty())
        if (const Rule_prop* item = Ini_Rules::rulePropDict().find(UserInfoModel::bloodProp.front()))
            setup.boughtHp = {.type = item->nType, .hp = std::atoi(item->strOutput.c_str()), .num = item->nMoney};
    setup.playMoney = UserInfoModel::money;
    setup.playerGlod = UserInfoModel::gold;
    setup.isFireRocker = UserInfoModel::isFireRocker;
    return setup;
}

Value ZovadIzizDataModel::teachData() {
    return kit::json::readOwn("battles/lesson.json", kit::resource("battles/lesson.json"));
}

std::vector<HpItemVo> ZovadIzizDataModel::getHpItemArr() {
    std::vector<HpItemVo> items;
    for (const int type : UserInfoModel::bloodProp) {
        const Rule_prop* rule = Ini_Rules::rulePropDict().find(type);
        // Items that the player has run out of are left out, and the others keep the order of
        // bloodProp. Text that doesn't begin with a number heals 0, as atoi returns that.
        if (const int count = PropDictMode::count(type); rule && count > 0)
            items.push_back({.type = type, .hp = std::atoi(rule->strOutput.c_str()), .num = count});
    }
    return items;
}

int ZovadIzizDataModel::getItemType(int ptype) {
    // Both ends of a range belong to it: 5601, 5620 and 5650 all give picture 17.
    static constexpr struct {
        int first, last, picture;
    } GEMS[] = {{12, 12, 120},    {22, 22, 22},     {5501, 5550, 16}, {5601, 5650, 17},
                {5701, 5750, 18}, {5801, 5850, 19}, {5901, 5950, 20}};
    for (const auto& [first, last, picture] : GEMS)
        if (ptype >= first && ptype <= last) return picture;
    // These five are their own picture numbers; 5003 gives 5003.
    if (ptype >= 5001 && ptype <= 5005) return ptype;
    const Rule_equip* equipment = Ini_Rules::ruleEquipmentDict().find(ptype);
    // What is neither in the ranges above nor known as equipment gets picture 0.
    return equipment ? equipment->nImage : 0;
}

}  // namespace game
