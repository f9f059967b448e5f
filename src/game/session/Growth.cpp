#include "game/session/Growth.h"

#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/session/Say.h"

namespace game {
namespace {

struct Growth {
    int message;
    std::string_view atTop, question;
    std::string_view allAtTop = {}, questionForAll = {}, failed = {};
};
constexpr Growth GROWTHS[] = {
    {NET_COMM_SKILLUPGRADE, "skill_lv_full", "lv_message_2"},
    {NET_COMM_HORSE_UPGRADE, "horse_message_10", "lv_message_1", "no_more_horse_can_up", "up_all_horse_lv",
     "horse_message_6"},
    {NET_COMM_PET_UPGRADE, "pet_message_10", "lv_message_1", "no_more_pet_can_up", "up_all_pet_lv", "pet_message_6"}};

template <class Rule>
std::optional<NextLevel> next(const Rule* rule, int level, Cost (*cost)(const Rule&, int)) {
    if (!rule) return std::nullopt;
    return NextLevel{.level = level, .top = rule->nTopLv, .cost = cost(*rule, level)};
}

// `agreed`: the ingots that the player has said yes to. While he was asked, another level may have come.
void raise(Growing what, int id, const std::function<void()>& raised, ItemPrice::Asks asks, int agreed) {
    const Growth& growth = GROWTHS[static_cast<int>(what)];
    const auto next = nextLevel(what, id);
    if (!next) return;
    if (next->isTop()) return say(growth.atTop);
    if (UserInfoModel::gold < next->cost.silver) return say("town_lbl_resTradeItem4");
    ItemPrice price = ItemPrice::pearls(next->cost.pearls, growth.question);
    price.asks = asks;
    if (const int ingots = price.ingots(); ingots != agreed)
        return payWith(price, [=](int) { raise(what, id, raised, asks, ingots); });
    Comm::instance().ask(growth.message, {id, agreed}, [raised](const Value&) { raised(); });
}

struct Rise {
    int id, pearls;
};

// The pearls go to the first ones; from where they end, ingots take their place.
void ask(int message, const std::vector<Rise>& rises) {
    for (int pearls = 0, paid = 0; const Rise& rise : rises) {
        const int ingots = ItemPrice::pearls(pearls += rise.pearls, "").ingots();
        Comm::instance().ask(message, {rise.id, ingots - std::exchange(paid, ingots)});
    }
}

}  // namespace

std::optional<NextLevel> nextLevel(Growing what, int id) {
    const SkillData* skill = what == Growing::SKILL ? SkillDictModel::find(id) : nullptr;
    const HorseData* horse = what == Growing::HORSE ? HorseDictModel::find(id) : nullptr;
    const PetData* pet = what == Growing::PET ? PetDictModel::find(id) : nullptr;
    if (skill) return next(Ini_Rules::ruleSkillDict().find(skill->skillType), skill->skillLv, skillUpgrade);
    if (horse) return next(Ini_Rules::rulesHorseTextDic().find(horse->type), horse->level, horseUpgrade);
    if (pet) return next(Ini_Rules::rulePetTextDic().find(pet->type), pet->level, petUpgrade);
    return std::nullopt;
}

void raise(Growing what, int id, std::function<void()> raised, ItemPrice::Asks asks) {
    constexpr int NOT_ASKED = -1;
    raise(what, id, raised, asks, NOT_ASKED);
}

void raiseAll(Growing what, const std::vector<int>& ids) {
    const Growth& growth = GROWTHS[static_cast<int>(what)];
    std::vector<Rise> rises;
    Cost total;
    for (const int id : ids) {
        const auto next = nextLevel(what, id);
        if (!next || next->isTop()) continue;
        rises.push_back({id, next->cost.pearls});
        total.silver += next->cost.silver, total.pearls += next->cost.pearls;
    }
    if (rises.empty()) return say(growth.allAtTop);
    ItemPrice price = ItemPrice::pearls(total.pearls, "");
    price.asks = ItemPrice::NEVER;  // the question names all that it takes
    price.failed = growth.failed;
    const int held = PropDictMode::count(price.item);
    std::string question = Language::msg(growth.questionForAll, total.silver, total.pearls);
    if (held < total.pearls) question += Language::msg("up_all_need_LingZhu", held, price.ingots());
    const auto agreed = [=] {
        if (UserInfoModel::gold < total.silver) return say("town_lbl_resTradeItem4");
        payWith(price, [&](int) { ask(growth.message, rises); });
    };
    GlobalAlert::show(question, Language::msg("HalvexTeam_tips_0"), agreed, [] {});
}

}  // namespace game
