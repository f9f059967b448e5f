#include "game/session/Growth.h"

#include "game/model/Companions.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"

namespace game {
namespace {

struct Growth {
    int message;
    std::string_view atTop, question;
};
constexpr Growth GROWTHS[] = {{NET_COMM_SKILLUPGRADE, "skill_lv_full", "lv_message_2"},
                              {NET_COMM_HORSE_UPGRADE, "horse_message_10", "lv_message_1"},
                              {NET_COMM_PET_UPGRADE, "pet_message_10", "lv_message_1"}};

template <class Rule>
std::optional<NextLevel> next(const Rule* rule, int level, Cost (*cost)(const Rule&, int)) {
    if (!rule) return std::nullopt;
    return NextLevel{.level = level, .top = rule->nTopLv, .cost = cost(*rule, level)};
}

// `agreed`: the ingots that the player has said yes to. While he was asked, another level may have come.
void raise(Growing what, int id, const std::function<void()>& raised, int agreed) {
    const Growth& growth = GROWTHS[static_cast<int>(what)];
    const auto next = nextLevel(what, id);
    if (!next) return;
    if (next->isTop()) return say(growth.atTop);
    if (UserInfoModel::gold < next->cost.silver) return say("town_lbl_resTradeItem4");
    const ItemPrice price = ItemPrice::pearls(next->cost.pearls, growth.question);
    if (const int ingots = price.ingots(); ingots != agreed)
        return payWith(price, [=](int) { raise(what, id, raised, ingots); });
    Comm::instance().ask(growth.message, {id, agreed}, [raised](const Value&) { raised(); });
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

void raise(Growing what, int id, std::function<void()> raised) {
    constexpr int NOT_ASKED = -1;
    raise(what, id, raised, NOT_ASKED);
}

}  // namespace game
