#include "features/command_room/GeneralInfo.h"

#include <algorithm>
#include <cmath>

#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"

namespace game {
namespace {

bool isAtTop(const GeneralData& general) {
    return general.nLv >= ConstantGlobal::GENERAL_TOP_LV;
}

ItemPrice pearlsFor(const GeneralData& general) {
    ItemPrice price = ItemPrice::pearls(levelNeed(general.rule(), general.nLv).pearls, "lv_message_0");
    price.onCredit = true;
    return price;
}

Value stats(const GeneralData& general) {
    Value rows = Value::list();
    for (const GeneralStat& stat : GENERAL_STATS) {
        const int own = MathUtils::sum(general.*stat.base, general.*stat.soared);
        const double next = std::round((own + general.rule().*stat.growth) * 100) / 100;
        rows.add({{"k", Language::msg(stat.text)},
                  {"v", own},
                  {"gain", true},
                  {"plus", "+" + std::to_string(MathUtils::sum(general.*stat.total, -std::int64_t{own}))},
                  {"up", true},
                  {"next", isAtTop(general) ? Value("属性已满") : Value(next)}});
    }
    return rows;
}

}  // namespace

int GeneralInfo::missingExperience(const GeneralData& general) {
    return MathUtils::sum(general.nTotalExp, -std::int64_t{general.lastExperience});
}

bool GeneralInfo::hasSilver(const GeneralData& general, Silver border) {
    const int missing = missingExperience(general);
    return border == Silver::SOME_LEFT ? UserInfoModel::gold > missing : UserInfoModel::gold >= missing;
}

bool GeneralInfo::mayRise(const GeneralData& general) {
    if (isAtTop(general)) return false;
    const bool hasScroll = std::ranges::any_of(
        std::array{ConstantGlobal::PROP_EXP, ConstantGlobal::PROP_MID_EXP, ConstantGlobal::PROP_MAX_EXP},
        [](int scroll) { return PropDictMode::count(scroll) > 0; });
    return hasScroll || (pearlsFor(general).isWithinReach() && hasSilver(general, Silver::JUST_ENOUGH));
}

Value GeneralInfo::words(const GeneralData& general) {
    constexpr int FULL_BAR = 386, ENOUGH_TO_SOAR = 5;
    const bool isTop = isAtTop(general), isTopSoaring = general.flyLv >= ConstantGlobal::GENERAL_TOP_FLY_LV;
    const int bar = isTop ? FULL_BAR : MathUtils::barLength(FULL_BAR, general.lastExperience, general.nTotalExp);
    return Value{{"stats", stats(general)},
                 {"soared", Language::msg("fly_message_8", general.flyLv)},
                 {"pearls", isTop ? 0 : pearlsFor(general).count},
                 {"pearlsColour", isTop || pearlsFor(general).isWithinReach() ? "#00AC14" : "#D00000"},
                 {"experience",
                  isTop ? "0/0" : std::to_string(general.lastExperience) + "/" + std::to_string(general.nTotalExp)},
                 {"bar", bar},
                 {"hasExperience", bar > 0},
                 {"isBelowTop", !isTop},
                 {"isBelowTopSoaring", !isTopSoaring},
                 {"mayRise", mayRise(general)},
                 {"maySoar", !isTopSoaring && UserInfoModel::fuGeneral() > ENOUGH_TO_SOAR},
                 {"mayAppoint", general.nstate() > 0}};
}

void GeneralInfo::raise(const GeneralData& general) {
    if (isAtTop(general)) return say("general_lv_full");
    if (general.lastExperience < levelNeed(general.rule(), general.nLv).experience) {
        if (!mayRise(general)) return say("general_lv_0");
        openDialog("LvUpDialog", {{"gid", general.nId}});
        return;
    }
    payLevel(general);
}

void GeneralInfo::payLevel(const GeneralData& general) {
    const auto price = [gid = general.nId]() -> std::optional<ItemPrice> {  // he may rise while the player is asked
        const GeneralPtr now = GeneralArrModel::getGeneralById(gid);
        return now && !isAtTop(*now) ? std::optional(pearlsFor(*now)) : std::nullopt;
    };
    payWith(price, [gid = general.nId](int ingots) { server().ask(NET_COMM_GENERAL_UPGRADE, {gid, ingots}); });
}

void GeneralInfo::soar(const GeneralData& general) {
    if (general.flyLv >= ConstantGlobal::GENERAL_TOP_FLY_LV) return say("fly_message_9");
    openDialog("CardView", {{"view", "fly"}, {"gid", general.nId}});
}

void GeneralInfo::rename(const GeneralData& general) {
    if (!ItemPrice::NEW_NAME.isWithinReach()) return say("town_lbl_resTradeItem5");
    openDialog("RenameDialog", {{"gid", general.nId}});
}

}  // namespace game
