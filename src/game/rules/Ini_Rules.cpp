#include "game/rules/Ini_Rules.h"

#include "game/rules/TableReader.h"
#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

template <class Row>
Table<Row> table(const std::string& name) {
    const std::string file = "rules/" + name + ".tsv";
    return readTable<Row>(file, kit::resource(file));
}

std::vector<std::string> words(const std::string& file) {
    std::vector<std::string> words;
    for (const std::string_view line : kit::split(kit::resource(file), "\n"))
        if (!line.empty()) words.emplace_back(line);
    if (words.empty()) throw RuleError(file + ": there is no such list");
    return words;
}

}  // namespace

#define TABLE(getter, Row)                         \
    const Table<Row>& Ini_Rules::getter() {        \
        static const auto rows = table<Row>(#Row); \
        return rows;                               \
    }
#define TALK(getter, Lines)                                \
    const Table<Rule_talk>& Ini_Rules::getter() {          \
        static const auto rows = table<Rule_talk>(#Lines); \
        return rows;                                       \
    }

TABLE(rulePropDict, Rule_prop)
TABLE(ruleEquipmentDict, Rule_equip)
TABLE(ruleEquipLevelDict, Rule_equip_level)
TABLE(ruleStoneDict, Rule_stone)

TABLE(ruleGeneralDict, Rule_general_text)
TABLE(ruleGeneralExpDict, Rule_general)
TABLE(rulesHorseTextDic, Rule_horse_text)
TABLE(rulesHorseDic, Rule_horse)
TABLE(rulePetTextDic, Rule_pet_text)
TABLE(rulePetDic, Rule_pet)
TABLE(ruleSkillDict, Rule_skill_text)
TABLE(ruleSkillLvDict, Rule_skill)

TABLE(ruleBuildDic, Rule_building)
TABLE(rulesBuildingTextDic, Rule_building_text)
TABLE(ruleScienceDic, Rule_science)
TABLE(ruleScienceTextDic, Rule_science_text)
TABLE(ruleArm_text, Rule_arm)

TABLE(ruleVipDic, Rule_vip)
TABLE(ruleGoodBuy, Rule_good_buy)

TABLE(ruleNpcTextDict, Rule_npc)
TABLE(ruleRoundNpcTextDic, Rule_round_npc)
TABLE(ruleWarDic, Rule_war)
TABLE(ruleNpcWarDic, Rule_npc_war)
TABLE(rule_countryWarPoint, Rule_CountryWarPoint)

TABLE(ruleNormalTaskDict, Rule_normal_task)
TABLE(ruleNpcTaskDict, Rule_npc_task)
TABLE(ruleDefendTaskDict, Rule_defend_task)
TABLE(ruleRaceTaskDict, Rule_race_task)
TABLE(ruleNewerTaskDict, Rule_newer_task)
TABLE(rulesTowerTaskDic, Rule_tower_task)
TABLE(ruleActiveDic, Rule_active_event)

TABLE(ruleNpcQuestion, Rule_npc_question)
TABLE(ruleBuildingQuestion, Rule_building_question)
TABLE(ruleTownQuestion, Rule_tower_question)

TALK(ruleGenTalk, Rule_genTalk)
TALK(ruleFuGenTalk, Rule_fuGenTalk)
TALK(ruleFuGenTalkTwo, Rule_fuGenTalkTwo)
TALK(ruleBossGenTalk, Rule_BossTalk)
TALK(ruleBossGenTalkTwo, Rule_BossTalkTwo)
TALK(ruleTankGenTalk, Rule_tankTalk)
TALK(ruleTankGenTalkTwo, Rule_tankTalkTwo)
TALK(ruleTankGenTalkThree, Rule_tankTalkThree)
TALK(ruleZhugeliangTalk, Rule_zhugeliangTalk)

#undef TABLE
#undef TALK

const std::vector<Rule_title>& Ini_Rules::ruleTitleVec() {
    static const auto titles = table<Rule_title>("Rule_title");
    return titles.rows();
}

const std::vector<Rule_round_npc>& Ini_Rules::ruleRoundNpcTextVec() {
    return ruleRoundNpcTextDic().rows();
}

const Rule_nickName& Ini_Rules::ruleNickNameArr() {
    static const Rule_nickName lists = {words("words/nickname_first.txt"), words("words/nickname_second.txt"),
                                        words("words/nickname_ornaments.txt"), words("words/nickname_whole.txt")};
    return lists;
}

const std::map<int, kit::Xml>& Ini_Rules::ruleNewerDict() {
    static const std::map<int, kit::Xml> triggers = [] {
        std::map<int, kit::Xml> byId;
        for (const kit::Xml& trigger : kit::Xml::read(kit::resource("newer.xml")).children())
            byId[std::atoi(trigger.child("trigId").text().c_str())] = trigger;
        return byId;
    }();
    return triggers;
}

}  // namespace game
