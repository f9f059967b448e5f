/*
 * Gives the game its rule tables under one namespace and brings in the row types with them. The
 * TABLES list is the single source: it is expanded here to declare a DataTable object for each
 * entry, and again in Ini_Rules.cpp to define that object with its file, so the two can't drift
 * apart. Calling such an object yields the table, with find for a key and rows() for positions.
 * Nicknames and tutorial triggers have other shapes and so come from functions of their own.
 * Whatever is handed out is const and shared by its callers.
 */
#pragma once

#include <map>

#include "game/rules/Battles.h"
#include "game/rules/City.h"
#include "game/rules/CountryWar.h"
#include "game/rules/Generals.h"
#include "game/rules/HorsesPetsSkills.h"
#include "game/rules/Items.h"
#include "game/rules/Player.h"
#include "game/rules/Quizzes.h"
#include "game/rules/Talks.h"
#include "game/rules/Tasks.h"
#include "kit/base/Xml.h"

// The one way to the rule tables. Each is read when it is first asked for and then stays as it is.
//
//     const Rule_prop* item = Ini_Rules::rulePropDict().find(12);  // null when there is no such item
//     for (const Rule_npc& level : Ini_Rules::ruleNpcTextDict()) …
namespace game::Ini_Rules {

// The row of each table, its name and its file.
#define TABLES(TABLE)                                                                       \
    TABLE(Rule_prop, rulePropDict, "rules/Rule_prop.tsv")                                   \
    TABLE(Rule_equip, ruleEquipmentDict, "rules/Rule_equip.tsv")                            \
    TABLE(Rule_equip_level, ruleEquipLevelDict, "rules/Rule_equip_level.tsv")               \
    TABLE(Rule_stone, ruleStoneDict, "rules/Rule_stone.tsv")                                \
    TABLE(Rule_general_text, ruleGeneralDict, "rules/Rule_general_text.tsv")                \
    TABLE(Rule_general, ruleGeneralExpDict, "rules/Rule_general.tsv")                       \
    TABLE(Rule_horse_text, rulesHorseTextDic, "rules/Rule_horse_text.tsv")                  \
    TABLE(Rule_horse, rulesHorseDic, "rules/Rule_horse.tsv")                                \
    TABLE(Rule_pet_text, rulePetTextDic, "rules/Rule_pet_text.tsv")                         \
    TABLE(Rule_pet, rulePetDic, "rules/Rule_pet.tsv")                                       \
    TABLE(Rule_skill_text, ruleSkillDict, "rules/Rule_skill_text.tsv")                      \
    TABLE(Rule_skill, ruleSkillLvDict, "rules/Rule_skill.tsv")                              \
    TABLE(Rule_building, ruleBuildDic, "rules/Rule_building.tsv")                           \
    TABLE(Rule_building_text, rulesBuildingTextDic, "rules/Rule_building_text.tsv")         \
    TABLE(Rule_science, ruleScienceDic, "rules/Rule_science.tsv")                           \
    TABLE(Rule_science_text, ruleScienceTextDic, "rules/Rule_science_text.tsv")             \
    TABLE(Rule_arm, ruleArm_text, "rules/Rule_arm.tsv")                                     \
    TABLE(Rule_vip, ruleVipDic, "rules/Rule_vip.tsv")                                       \
    TABLE(Rule_title, ruleTitleDic, "rules/Rule_title.tsv")                                 \
    TABLE(Rule_good_buy, ruleGoodBuy, "rules/Rule_good_buy.tsv")                            \
    TABLE(Rule_npc, ruleNpcTextDict, "rules/Rule_npc.tsv")                                  \
    TABLE(Rule_round_npc, ruleRoundNpcTextDic, "rules/Rule_round_npc.tsv")                  \
    TABLE(Rule_war, ruleWarDic, "rules/Rule_war.tsv")                                       \
    TABLE(Rule_npc_war, ruleNpcWarDic, "rules/Rule_npc_war.tsv")                            \
    TABLE(Rule_CountryWarPoint, rule_countryWarPoint, "rules/Rule_CountryWarPoint.tsv")     \
    TABLE(Rule_normal_task, ruleNormalTaskDict, "rules/Rule_normal_task.tsv")               \
    TABLE(Rule_npc_task, ruleNpcTaskDict, "rules/Rule_npc_task.tsv")                        \
    TABLE(Rule_defend_task, ruleDefendTaskDict, "rules/Rule_defend_task.tsv")               \
    TABLE(Rule_race_task, ruleRaceTaskDict, "rules/Rule_race_task.tsv")                     \
    TABLE(Rule_newer_task, ruleNewerTaskDict, "rules/Rule_newer_task.tsv")                  \
    TABLE(Rule_tower_task, rulesTowerTaskDic, "rules/Rule_tower_task.tsv")                  \
    TABLE(Rule_active_event, ruleActiveDic, "rules/Rule_active_event.tsv")                  \
    TABLE(Rule_npc_question, ruleNpcQuestion, "rules/Rule_npc_question.tsv")                \
    TABLE(Rule_building_question, ruleBuildingQuestion, "rules/Rule_building_question.tsv") \
    TABLE(Rule_tower_question, ruleTownQuestion, "rules/Rule_tower_question.tsv")           \
    TABLE(Rule_talk, ruleGenTalk, "rules/Rule_genTalk.tsv")                                 \
    TABLE(Rule_talk, ruleFuGenTalk, "rules/Rule_fuGenTalk.tsv")                             \
    TABLE(Rule_talk, ruleFuGenTalkTwo, "rules/Rule_fuGenTalkTwo.tsv")                       \
    TABLE(Rule_talk, ruleBossGenTalk, "rules/Rule_BossTalk.tsv")                            \
    TABLE(Rule_talk, ruleBossGenTalkTwo, "rules/Rule_BossTalkTwo.tsv")                      \
    TABLE(Rule_talk, ruleTankGenTalk, "rules/Rule_tankTalk.tsv")                            \
    TABLE(Rule_talk, ruleTankGenTalkTwo, "rules/Rule_tankTalkTwo.tsv")                      \
    TABLE(Rule_talk, ruleTankGenTalkThree, "rules/Rule_tankTalkThree.tsv")                  \
    TABLE(Rule_talk, ruleZhugeliangTalk, "rules/Rule_zhugeliangTalk.tsv")

// A new table needs a row type, its file and an entry in TABLES; declaration and definition follow
// from the entry. Names must differ, as each becomes a variable, but row types may repeat: the
// talk tables share Rule_talk and differ in name and file. The file goes unused here and matters
// only to DEFINE.
#define DECLARE(Row, name, file) extern const DataTable<Row> name;
// The extern is needed, as a const at namespace scope is otherwise private to each source file.
// Ini_Rules.cpp sees these declarations before its definitions, which thereby become the same
// objects for all callers. TABLES stays defined after this because that file expands it again.
TABLES(DECLARE)
#undef DECLARE

inline const std::vector<Rule_title>& ruleTitleVec() {  // by title level
    // Plain positions: unlike find, an index into the vector reports no missing row, so the caller
    // must keep it in range.
    return ruleTitleDic().rows();
}
// campaignStages cuts this by position, six rows to a campaign, so the rows must run from 10001 to
// 10072 without a gap or a swap. Stage 10008 is then at 10008 - FIRST_STAGE = 7, the second of
// campaign 2.
inline const std::vector<Rule_round_npc>& ruleRoundNpcTextVec() {  // the same stages, the first at 0
    return ruleRoundNpcTextDic().rows();
}
// The first call throws if one of the word lists is empty, so a caller who gets them needs no
// check for that.
const Rule_nickName& ruleNickNameArr();
// Two triggers with the same number make the first call throw, so that neither hides the other.
const std::map<int, kit::Xml>& ruleNewerDict();  // the tutorial's triggers by their trigId

}  // namespace game::Ini_Rules
