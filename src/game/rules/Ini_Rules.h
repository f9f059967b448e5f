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

const Table<Rule_prop>& rulePropDict();
const Table<Rule_equip>& ruleEquipmentDict();
const Table<Rule_equip_level>& ruleEquipLevelDict();
const Table<Rule_stone>& ruleStoneDict();

const Table<Rule_general_text>& ruleGeneralDict();
const Table<Rule_general>& ruleGeneralExpDict();
const Table<Rule_horse_text>& rulesHorseTextDic();
const Table<Rule_horse>& rulesHorseDic();
const Table<Rule_pet_text>& rulePetTextDic();
const Table<Rule_pet>& rulePetDic();
const Table<Rule_skill_text>& ruleSkillDict();
const Table<Rule_skill>& ruleSkillLvDict();

const Table<Rule_building>& ruleBuildDic();
const Table<Rule_building_text>& rulesBuildingTextDic();
const Table<Rule_science>& ruleScienceDic();
const Table<Rule_science_text>& ruleScienceTextDic();
const Table<Rule_arm>& ruleArm_text();

const Table<Rule_vip>& ruleVipDic();
const std::vector<Rule_title>& ruleTitleVec();  // by title level
const Table<Rule_good_buy>& ruleGoodBuy();
const Rule_nickName& ruleNickNameArr();

const Table<Rule_npc>& ruleNpcTextDict();
const Table<Rule_round_npc>& ruleRoundNpcTextDic();
const std::vector<Rule_round_npc>& ruleRoundNpcTextVec();  // the same stages, the first at 0
const Table<Rule_war>& ruleWarDic();
const Table<Rule_npc_war>& ruleNpcWarDic();
const Table<Rule_CountryWarPoint>& rule_countryWarPoint();

const Table<Rule_normal_task>& ruleNormalTaskDict();
const Table<Rule_npc_task>& ruleNpcTaskDict();
const Table<Rule_defend_task>& ruleDefendTaskDict();
const Table<Rule_race_task>& ruleRaceTaskDict();
const Table<Rule_newer_task>& ruleNewerTaskDict();
const Table<Rule_tower_task>& rulesTowerTaskDic();
const Table<Rule_active_event>& ruleActiveDic();

const Table<Rule_npc_question>& ruleNpcQuestion();
const Table<Rule_building_question>& ruleBuildingQuestion();
const Table<Rule_tower_question>& ruleTownQuestion();

const Table<Rule_talk>& ruleGenTalk();
const Table<Rule_talk>& ruleFuGenTalk();
const Table<Rule_talk>& ruleFuGenTalkTwo();
const Table<Rule_talk>& ruleBossGenTalk();
const Table<Rule_talk>& ruleBossGenTalkTwo();
const Table<Rule_talk>& ruleTankGenTalk();
const Table<Rule_talk>& ruleTankGenTalkTwo();
const Table<Rule_talk>& ruleTankGenTalkThree();
const Table<Rule_talk>& ruleZhugeliangTalk();

const std::map<int, kit::Xml>& ruleNewerDict();  // the tutorial's triggers by their trigId

}  // namespace game::Ini_Rules
