#include "game/session/Growth.h"

#include "game/model/Companions.h"
#include "game/model/PropDictMode.h"
#include "game/model/SkillDictModel.h"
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
std::optional<NextLevel> next(const Rule* rule, int level, const Table<LevelCost>& costs) {
    if (!rule) return std::nullopt;
    return NextLevel{.level = level, .top = rule->nTopLv, .cost = upgradeCost(*rule, costs, level)};
}

// What the next level costs now; none: the player has been told why there is none.
std::optional<ItemPrice> priceOf(Growing what, int id) {
    const Growth& growth = GROWTHS[static_cast<int>(what)];
    const auto next = nextLevel(what, id);
    if (!next) return std::nullopt;
    if (next->isTop()) return say(growth.atTop), std::nullopt;
    ItemPrice price = ItemPrice::pearls(next->cost.pearls, growth.question);
    price.silver = next->cost.silver;
    return price;
}

struct Rise {
    int id, pearls;
};
struct Rises {
    std::vector<Rise> each;
    Cost total;
};

// Of all that can rise.
Rises risesOf(Growing what, const std::vector<int>& ids) {
    Rises all;
    for (const int id : ids) {
        const auto next = nextLevel(what, id);
        if (!next || next->isTop()) continue;
        all.each.push_back({id, next->cost.pearls});
        all.total.silver += next->cost.silver;
        all.total.pearls += next->cost.pearls;
    }
    return all;
}

// The pearls go to the first ones; from where they end, ingots take their place.
void ask(int message, const std::vector<Rise>& rises) {
    int pearls = 0, paid = 0;
    for (const Rise& rise : rises) {
        pearls += rise.pearls;
        const int ingots = ItemPrice::pearls(pearls, "").ingots();
        server().ask(message, {rise.id, ingots - paid});
        paid = ingots;
    }
}

}  // namespace

std::optional<NextLevel> nextLevel(Growing what, int id) {
    const SkillData* skill = what == Growing::SKILL ? SkillDictModel::find(id) : nullptr;
    const HorseData* horse = what == Growing::HORSE ? HorseDictModel::find(id) : nullptr;
    const PetData* pet = what == Growing::PET ? PetDictModel::find(id) : nullptr;
    if (skill)
        return next(Ini_Rules::ruleSkillDict().find(skill->skillType), skill->skillLv, Ini_Rules::ruleSkillLvDict());
    if (horse) return next(horse->rule(), horse->level, Ini_Rules::rulesHorseDic());
    if (pet) return next(pet->rule(), pet->level, Ini_Rules::rulePetDic());
    return std::nullopt;
}

void raise(Growing what, int id, std::function<void()> raised, bool isInBag) {
    const auto price = [=] {
        auto now = priceOf(what, id);
        if (!now || !isInBag) return now;
        now->onCredit = true;
        if (what != Growing::SKILL) now->asks = ItemPrice::ALWAYS;
        return now;
    };
    payWith(price, [=](int ingots) {
        server().ask(GROWTHS[static_cast<int>(what)].message, {id, ingots}, [raised](const Value&) { raised(); });
    });
}

void raiseAll(Growing what, const std::vector<int>& ids) {
    const Growth& growth = GROWTHS[static_cast<int>(what)];
    const auto price = [what, ids, &growth]() -> std::optional<ItemPrice> {
        const auto [rises, total] = risesOf(what, ids);
        if (rises.empty()) return say(growth.allAtTop), std::nullopt;
        ItemPrice all = ItemPrice::pearls(total.pearls, "");
        const int held = PropDictMode::count(all.item);
        all.silver = total.silver;
        all.asks = ItemPrice::ALWAYS;
        all.freeFrom = ItemPrice::NEVER;
        all.asksFirst = true;
        all.failed = growth.failed;
        all.words = Language::msg(growth.questionForAll, total.silver, total.pearls);
        if (held < total.pearls) all.words += Language::msg("up_all_need_LingZhu", held, all.ingots());
        return all;
    };
    payWith(price, [what, ids, &growth](int) { ask(growth.message, risesOf(what, ids).each); });
}

}  // namespace game
