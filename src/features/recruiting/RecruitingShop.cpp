/*
 * Keeps the four houses as rows of one table and works out prices, questions and lists of offers
 * from a row. Offers come in through list() or add(), which bring them into one shape, {id, type,
 * delay}, whatever the row's messages call the fields, and drop types that the rules don't know.
 * After that place() and remove() find them by id. The methods are const, yet they change the list
 * that a row refers to, so whoever reads the same list sees the change at once.
 */
#include "features/recruiting/RecruitingShop.h"

#include <algorithm>

#include "game/core/CClog.h"
#include "game/model/BuildBuff.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/net/CommunicatorConstant.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/widgets/IntegratedResourceBar.h"

namespace game {
namespace {

using Ware = RecruitingShop::Ware;
using Purse = IntegratedResourceBar;

// The rows of the stable and the shrine hold references to these two, so they stand before the
// table and have to live as long as it does. The other two rows refer to lists in UserInfoModel.
Value::List horses, pets;  // on offer as long as their house is open

// A type without a rule gives a Ware with an empty name, and that is how knows() tells that it
// can't be offered. The stars are taken as the rule has them; skills and pets pass theirs through
// starsShown() first.
Ware generalOf(int type) {
    const auto* rule = Ini_Rules::ruleGeneralDict().find(type);
    return rule ? Ware{rule->strName, rule->nStar, rule->nMoney} : Ware();
}

// The price comes from nGold here and for pets, but from nMoney for generals and horses.
Ware skillOf(int type) {
    const auto* rule = Ini_Rules::ruleSkillDict().find(type);
    return rule ? Ware{rule->strName, starsShown(rule->nStar), rule->nGold} : Ware();
}

// Whether the pet heals is told as a suffix to its name, so the name here is longer than the one
// in the rules.
Ware petOf(int type) {
    const auto* rule = Ini_Rules::rulePetTextDic().find(type);
    if (!rule) return {};
    const std::string kind = Language::msg(rule->heals() ? "pet_message_kind_one" : "pet_message_kind_two");
    return {rule->strName + kind, starsShown(rule->nStar), rule->nGold};
}

// What is no horse is looked up as a pet, since the stable offers both. Horses leave the stars at
// 0. A type that neither dictionary has comes back from petOf() with an empty name.
Ware horseOf(int type) {
    const auto* rule = Ini_Rules::rulesHorseTextDic().find(type);
    return rule ? Ware{.name = rule->strName, .price = rule->nMoney} : petOf(type);
}

// clang-format off
const std::vector<RecruitingShop> SHOPS = {
    {.building = CityBuilding::WINE_BAR, .dialog = "WineBarUI",
     .sheet = "houses/wine-bar", .ground = "WINEBAR:bg", .title = "WINEBAR:winebar_title",
     .item = ConstantGlobal::PROP_ZXB, .counter = Purse::inviteTalentChart_type,
     .id = "wineid", .type = "gtype",
     .messages = {NET_COMM_WINE_GENERAL_INFO, NET_COMM_GENERAL_REFRESH, NET_COMM_GENERAL_MANY_REFRESH, NET_COMM_GENERAL_RECRUIT},
     .texts = {.draw = "cityBar_btn_3", .tenDraws = "cityBar_btn_3_X10", .take = "cityGeneral_btn_1",
               .ask = "Refresh_General_Tips", .askTen = "cityBar_General_ten_tips",
               .askTenItems = "cityBar_general_ten_tips_prop", .drawn = "Refresh_General_prompt",
               .drawFailed = "failure_general_refresh_msg", .tenFailed = "failure_general_refresh_msg",
               .drawnToday = "Refresh_General_Have_Used",
               .taken = "success_general_refresh_msg", .takeFailed = "failure_general_recruit"},
     .logs = {.drawn = "刷新失败 失败类型", .taken = "招募失败 失败类型"},
     .tips = {.draw = "wineBarBuyBtn", .grow = "wineBarUpBtn", .close = "wineBar_Close", .offers = "updata"},
     .offers = UserInfoModel::arrTimerGeneral, .runsOut = true, .ware = generalOf},
    {.building = CityBuilding::SKILL_HALL, .dialog = "SkillHallUI",
     .sheet = "houses/skill-hall", .ground = "SACRIFICEBG:Sacrifice_Bg", .title = "SKILL_HALL:skillhall_title",
     .item = ConstantGlobal::PROP_JNS, .counter = Purse::SkillBook_type,
     .id = "skillid", .type = "skill_type",
     .messages = {NET_COMM_SKILL_BUILDING_INFO, NET_COMM_SKILL_REFRESH, NET_COMM_SKILL_MANY_REFRESH, NET_COMM_SKILL_LEARN},
     .texts = {.draw = "skillhall_money_1", .tenDraws = "skillhall_money_1X10", .take = "shop_buy",
               .ask = "skillLearn_refresh_common_tips", .askTen = "cityBar_skill_ten_tips",
               .askTenItems = "cityBar_skill_ten_tips_prop", .drawn = "skillLearn_refresh",
               .drawFailed = "skillLearn_refresh_fail", .drawnToday = "skillLearn_refresh_Have_used",
               .taken = "skillLearn_result_1", .takeFailed = "skillLearn_fail", .lacks = "equipIntensify_gold_lack"},
     .logs = {.drawn = "刷新失败 失败类型", .taken = "学习技能失败 失败类型"},
     .tips = {.draw = "skillUpBtn", .grow = "skillUpBtn", .close = "skillUpBtn", .offers = "updata"},
     .what = Gain::SKILL, .offers = UserInfoModel::arrTimerSkill, .runsOut = true, .ware = skillOf},
    {.building = CityBuilding::STABLE, .dialog = "PatronSaint",
     .sheet = "houses/stable", .ground = "SACRIFICEBG:Sacrifice_Bg", .title = "PATRONSAINT:horse_title",
     .item = ConstantGlobal::PROP_BOLE, .counter = Purse::horseSummon_type,
     .id = "horseid", .type = "pet_type",
     .messages = {NET_COMM_HORSE_BUILDING_INFO, NET_COMM_HORSE_REFRESH, NET_COMM_HORSE_MANY_REFRESH, NET_COMM_HORSE_RECRUIT},
     .texts = {.draw = "horse_message_16", .tenDraws = "horse_message_16X10", .take = "cityGeneral_btn_1",
               .ask = "horse_message_23", .askTen = "horse_pefresh_tip1", .drawn = "horse_message_17",
               .drawFailed = "horse_message_1", .tenFailed = "horse_message_1",
               .taken = "horse_message_3", .takeFailed = "horse_message_30", .lacks = "eno_resource"},
     .logs = {.listed = "获取马厩坐骑数量", .drawn = "刷新坐骑返回类型", .taken = "招募坐骑返回类型"},
     .tips = {.draw = "patronSaintType", .offers = "patronUpdataType"},
     .what = Gain::HORSE, .offers = horses, .ware = horseOf},
    {.building = CityBuilding::PET_SHRINE, .dialog = "GodPetPatronSaint",
     .sheet = "houses/pet-shrine", .ground = "SACRIFICEBG:Sacrifice_Bg", .title = "PATRONSAINT:pet_title",
     .item = ConstantGlobal::PROP_PET_BOOK, .counter = Purse::petSummon_type,
     .id = "petid", .type = "pet_type",
     .messages = {NET_COMM_PET_BUILDING_INFO, NET_COMM_PET_REFRESH, NET_COMM_PET_MANY_PEFRESH, NET_COMM_PET_RECRUIT},
     .texts = {.draw = "pet_message_16", .tenDraws = "pet_message_16X10", .take = "cityGeneral_btn_1",
               .ask = "pet_message_23", .askTen = "pet_pefresh_tip1", .drawn = "pet_message_17",
               .drawFailed = "pet_message_1", .tenFailed = "pet_message_30",
               .taken = "pet_message_3", .takeFailed = "pet_message_30", .lacks = "eno_resource"},
     .logs = {.listed = "获取神兽点神兽数量", .drawn = "刷新神兽返回类型", .taken = "招募神兽返回类型"},
     .tips = {.draw = "GodPetPatronSaintType", .grow = "GodPetPatronSaintUpBtn", .close = "GodPetPatronSaintUpBtn",
              .offers = "GodPetPatronUpdataType"},
     .what = Gain::PET, .offers = pets, .ware = petOf},
};
// clang-format on

}  // namespace

// Every caller gets the same static rows, so references to a single shop stay valid while the
// program runs.
const std::vector<RecruitingShop>& RecruitingShop::all() {
    return SHOPS;
}

// Strictly in proportion: ten draws cost ten times what one does, and items that the player holds
// are not taken off. ingots() is the one that counts them.
int RecruitingShop::price(int draws) const {
    return draws * ingotsFor(item);
}

// Follows the same order as horseOf(): in the stable, a type missing from the horses' dictionary
// is a pet. It reads what without a check, so sellsGenerals() must be false before this is called.
Gain::What RecruitingShop::whatIs(int type) const {
    return what == Gain::HORSE && !Ini_Rules::rulesHorseTextDic().find(type) ? Gain::PET : *what;
}

// A single draw passes 1 as freeFrom, any other number passes NEVER. ingots() and question() rely
// on this too, so a change here also changes the sum that the player is asked about.
ItemPrice RecruitingShop::cost(int draws) const {
    return {.item = item,
            .count = draws,
            .freeFrom = draws == 1 ? 1 : ItemPrice::NEVER,  // ten are worth a question, also in items
            .asks = ItemPrice::AS_SET};
}

std::string RecruitingShop::question(int draws) const {
    // Capped at the number of draws, so the text names no more items than these draws can use:
    // with 3 held and ten draws it says 3, with 14 held it says 10.
    const int price = ingots(draws), held = std::min(PropDictMode::count(item), draws);
    // The stable and the shrine have no askTenItems, and their texts take the item's name as well.
    // Mind the order of the arguments: name before price for one draw, price before name for ten.
    if (texts.askTenItems.empty()) {
        const std::string name = Ini_Rules::rulePropDict().nameOf(item);
        return draws == 1 ? Language::msg(texts.ask, name, price) : Language::msg(texts.askTen, price, name);
    }
    if (draws == 1) return Language::msg(texts.ask, price);
    // The last argument ends the sentence, either with the number of items held or, if there are
    // none, with just a full stop.
    return Language::msg(texts.askTen, price, held > 0 ? Language::msg(texts.askTenItems, held) : "。");
}

// Replaces the whole list, so offers that are not in arr are gone afterwards. The longest delay
// comes first; offers with equal delays stay in the order in which they came.
void RecruitingShop::list(const Value& arr) const {
    offers.clear();
    add(arr);
    std::ranges::stable_sort(offers, std::greater(), [](const Value& offer) { return offer["delay"].integer(); });
}

// Does not sort: new offers go to the front in the order of arr.
void RecruitingShop::add(const Value& arr) const {
    // Collected first and put in as one block, because inserting one by one at the front would
    // turn them round. A and B added before C give A, B, C.
    Value::List all;
    for (const Value& offer : arr.items()) {
        // type and id are the row's own field names, such as "gtype" and "wineid" for the wine
        // bar. The stored offer has the same keys for all houses, which is what the sorting and
        // place() depend on.
        const int kind = offer[type].integer();
        if (knows(kind)) all.push_back({{"id", offer[id]}, {"type", kind}, {"delay", offer["delay"]}});
    }
    offers.insert(offers.begin(), all.begin(), all.end());
}

// A place holds only until the list changes next, since add() and remove() shift the offers
// behind. Should an id occur twice, the one nearer the front is found.
int RecruitingShop::place(int offer) const {
    const auto found = std::ranges::find(offers, offer, [](const Value& one) { return one["id"].integer(); });
    return found == offers.end() ? -1 : static_cast<int>(found - offers.begin());
}

// The place is found before erasing, so the caller can still tell which entry of its own view has
// to go. An offer that is no longer there gives -1 and leaves the list as it was.
int RecruitingShop::remove(int offer) const {
    const int at = place(offer);
    if (at >= 0) offers.erase(offers.begin() + at);
    return at;
}

// Only the name decides; a ware with no stars or a price of 0 is still known. The warning carries
// the dialog's name, which tells the houses apart in the log.
bool RecruitingShop::knows(int type) const {
    if (!ware(type).name.empty()) return true;
    CClog(LogTag::WARNING, dialog, "an offer of the unknown type {0}", type);
    return false;
}

}  // namespace game
