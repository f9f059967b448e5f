#include "game/building/Greeting.h"

#include <algorithm>

#include "game/building/BuildingQuesionModel.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"

namespace game {
namespace {

constexpr std::string_view GAP = R"(<font size="10",color="#FFFFFF"><br></font>)";

// clang-format off
constexpr struct Talk {
    std::string_view dialog;
    int npc;
    std::string_view first, second = {}, noMoney = {};  // texts
} TALKS[] = {
    {"WineBarUI",         6,   "Refresh_General_Gold_explanation", "Refresh_General_Money_explanation",
                               "Refresh_General_No_Money_explanation"},
    {"PatronSaint",       103, "horse_gold_explanation",           "horse_money_explanation",
                               "horse_no_money_explanation"},
    {"UniverSityView",    8,   "building_talk_university"},
    {"SkillHallUI",       23,  "skillhall_gold_explanation",       "skillhall_money_explanation",
                               "skillhall_no_money_explanation"},
    {"BlacksmithShop",    24,  "building_talk_blacksmithShop"},
    {"GodPetPatronSaint", 3,   "pet_gold_explanation",             "pet_money_explanation",
                               "pet_No_money_explanation"},
    {"Government",        26,  "building_talk_government"},
    {"Dragon",            25,  "building_talk_dragon_tower"},
    {"MedicalCenter",     11,  "building_talk_medical_center"},
    {"NuwaStatues",       2,   "building_talk_nuwa_statues"},
    {"IntensifyFurnace",  5,   "building_talk_enhanced_hall"},
    {"WisdomSprings",     1,   "building_talk_wisdomSprings"},
    {"GemShopUI",         26,  "building_talk_Gem_shop",           "", "GemShop_No_money_explanation"},
};
// clang-format on

const Talk* find(std::string_view dialog) {
    const auto talk = std::ranges::find(TALKS, dialog, &Talk::dialog);
    return talk == std::end(TALKS) ? nullptr : talk;
}

// What the riddle that waits in a shrine would bring.
std::string award(std::string_view dialog) {
    const CityBuilding* building = BuildBuff::ofDialog(dialog);
    const int number = building ? BuildingQuesionModel::offeredQuestion(building->type) : 0;
    const Rule_building_question* riddle = Ini_Rules::ruleBuildingQuestion().find(number);
    if (!riddle) return {};
    return Language::msg("building_talk_award", riddle->strTitle, riddle->nGold,
                         Ini_Rules::rulePropDict().nameOf(riddle->nProp) + "X1");
}

}  // namespace

Greeting greetingOf(std::string_view dialog) {
    const Talk* talk = find(dialog);
    if (!talk) return {};
    constexpr int MINISTER = 25;  // takes the emperor's place when there is a riddle to ask
    const std::string riddle = award(dialog), second = Language::msg(talk->second);
    return {.npc = dialog == "Government" && !riddle.empty() ? MINISTER : talk->npc,
            .html = Language::msg(talk->first) + riddle + (second.empty() ? "" : std::string(GAP) + second) +
                    Language::msg("building_vip_msg")};
}

Greeting noMoneyTalkOf(std::string_view dialog) {
    const Talk* talk = find(dialog);
    return talk ? Greeting{.npc = talk->npc, .html = Language::msg(talk->noMoney)} : Greeting();
}

}  // namespace game
