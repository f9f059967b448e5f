#include "app/proofread/Proofreaders.h"
#include "game/rules/Ini_Rules.h"
#include "game/sheets/Proof.h"
#include "kit/base/Substitute.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

template <class Row>
std::string_view nameOf(const Row& row, const int& field) {
    const std::vector<std::string_view> names = kit::split(Row::columns, ", ");
    std::size_t place = 0;
    const auto isIt = [&](const auto& member) {
        return static_cast<const void*>(&member) == &field || (++place, false);
    };
    std::apply([&](const auto&... members) { (isIt(members) || ...); }, row.members());
    return names[place];
}

// 0 and less stand for none.
template <class Named, class Row, class... Fields>
void expectRows(const Complain& complain, const char* thing, const DataTable<Named>& things, const char* file,
                const DataTable<Row>& table, Fields... fields) {
    const auto check = [&](const Row& row, const int& number) {
        if (number > 0 && !things().find(number))
            complain(kit::substitute("rules/{0}.tsv, {1}: {2} is {3}, and there is no such {4}", file,
                                     kit::Value(keyOf(row)), nameOf(row, number), number, thing));
    };
    for (const Row& row : table()) (check(row, row.*fields), ...);
}

void expectPictures(const Complain& complain) {
    const auto expect = [&](const auto& row, const char* file, const std::string& picture, const char* where) {
        if (!isDrawn(picture))
            complain(kit::substitute("rules/{0}.tsv, {1} ({2}): there is no picture {3} in art/atlases/{4}.toml", file,
                                     row.nType, row.strName, picture.substr(picture.find(':') + 1), where));
    };
    for (const Rule_prop& item : Ini_Rules::rulePropDict())
        expect(item, "Rule_prop", "GOOD:" + std::to_string(item.nPic), "good/good");
    for (const Rule_general_text& general : Ini_Rules::ruleGeneralDict())
        expect(general, "Rule_general_text", "STATUSBAR:head_" + std::to_string(general.nHeadPic),
               "zovadiziz/statusbar/statusbar");
}

}  // namespace

void proofreadReferences(const Complain& complain) {
    using namespace Ini_Rules;
    const auto items = [&](const auto&... where) { expectRows(complain, "item", rulePropDict, where...); };
    items("Rule_vip", ruleVipDic, &Rule_vip::nEquip);
    items("Rule_equip", ruleEquipmentDict, &Rule_equip::nMergeProp);
    items("Rule_normal_task", ruleNormalTaskDict, &Rule_normal_task::nProp);
    items("Rule_npc_task", ruleNpcTaskDict, &Rule_npc_task::nProp);
    items("Rule_defend_task", ruleDefendTaskDict, &Rule_defend_task::nProp);
    items("Rule_race_task", ruleRaceTaskDict, &Rule_race_task::nProp);
    items("Rule_building_question", ruleBuildingQuestion, &Rule_building_question::nProp);
    items("Rule_tower_question", ruleTownQuestion, &Rule_tower_question::nProp);

    const auto skills = [&](const auto&... where) { expectRows(complain, "skill", ruleSkillDict, where...); };
    skills("Rule_arm", ruleArm_text, &Rule_arm::nSkill);
    skills("Rule_general_text", ruleGeneralDict, &Rule_general_text::nSkill);
    skills("Rule_war", ruleWarDic, &Rule_war::nSkill, &Rule_war::nFarSkill);

    const auto leaders = [&](const auto&... where) { expectRows(complain, "general", ruleGeneralDict, where...); };
    leaders("Rule_npc", ruleNpcTextDict, &Rule_npc::nGen);
    leaders("Rule_round_npc", ruleRoundNpcTextDic, &Rule_round_npc::nGen);

    const auto soldiers = [&](const auto&... where) { expectRows(complain, "soldier", ruleArm_text, where...); };
    soldiers("Rule_npc", ruleNpcTextDict, &Rule_npc::nArm1, &Rule_npc::nArm2, &Rule_npc::nArm3);
    soldiers("Rule_round_npc", ruleRoundNpcTextDic, &Rule_round_npc::nArm1, &Rule_round_npc::nArm2,
             &Rule_round_npc::nArm3);

    expectRows(complain, "level", ruleBuildDic, "Rule_building_text", rulesBuildingTextDic,
               &Rule_building_text::nTopLv);
    expectRows(complain, "level", ruleScienceDic, "Rule_science_text", ruleScienceTextDic, &Rule_science_text::nTopLv);
    expectRows(complain, "level", ruleGeneralExpDict, "Rule_general_text", ruleGeneralDict, &Rule_general_text::nTopLv,
               &Rule_general_text::nFlyTopLv);
    expectRows(complain, "level", rulesHorseDic, "Rule_horse_text", rulesHorseTextDic, &Rule_horse_text::nTopLv);
    expectRows(complain, "level", rulePetDic, "Rule_pet_text", rulePetTextDic, &Rule_pet_text::nTopLv);
    expectRows(complain, "level", ruleSkillLvDict, "Rule_skill_text", ruleSkillDict, &Rule_skill_text::nTopLv);

    for (const Rule_good_buy& offer : ruleGoodBuy())
        if (!(offer.nPos == 3   ? !!ruleEquipmentDict().find(offer.nType)
              : offer.nPos == 4 ? !!rulesHorseTextDic().find(offer.nType)
                                : !!ruleGeneralDict().find(offer.nType)))
            complain(kit::substitute("rules/Rule_good_buy.tsv, {0}: place {1} sells nothing of that number",
                                     offer.nType, offer.nPos));
    for (const Rule_CountryWarPoint& city : rule_countryWarPoint())
        for (const std::string_view name : kit::split(city.linkArr, "|"))
            if (!rule_countryWarPoint().find(name))
                complain("rules/Rule_CountryWarPoint.tsv, " + city.name + ": there is no city " + std::string(name));
    expectPictures(complain);
}

}  // namespace game
