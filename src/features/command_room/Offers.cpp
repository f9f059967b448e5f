/*
 * Tells what stands at each place of the command room, what it costs, and how it is bought. The
 * shared state is UserInfoModel::buyGoodsNow, which holds a type for each place: at() turns it
 * into a rule and sold() clears it. buy() just pays and asks the server; it leaves the list alone.
 */
#include "features/command_room/Offers.h"

#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/session/Duty.h"
#include "game/session/ItemPrice.h"

namespace game {
namespace {

struct Sale {
    int message;
    const char *verb, *title;
};
// Read with nKind - 1, so the order must stay that of Offers::Kind.
constexpr Sale SALES[] = {{NET_COMM_GENERAL_BUY, "招募", "offer_general"},  // by kind, from 1
                          {NET_COMM_EQUIP_BUY, "购买", "offer_equipment"},
                          {NET_COMM_HORSE_BUY, "购买", "offer_horse"}};

// A new general takes the first place that is free.
Value::List requestFor(const Rule_good_buy& offer) {
    // For a general the request is type, whether a place is free, and the place: {type, 1, 2} for
    // place 2, {type, 0, -1} when all are taken.
    if (offer.nKind != Offers::GENERAL) return {offer.nType};
    const int place = Duty::freePlace();
    return {offer.nType, place < 0 ? 0 : 1, place};
}

}  // namespace

const Rule_good_buy* Offers::at(int place) {
    const int type = UserInfoModel::buyGoodsNow.at(static_cast<std::size_t>(place));
    // Rules count their positions from 1: place 0 is sold by the rule with nPos 1.
    for (const Rule_good_buy& good : Ini_Rules::ruleGoodBuy())
        if (good.nPos == place + 1 && good.nType == type) return &good;
    return nullptr;
}

std::string Offers::priceOf(const Rule_good_buy& offer) {
    return offer.nGold > 0 ? MathUtils::numToDotString(offer.nGold) + "银子"
                           : MathUtils::numToDotString(offer.nMoney) + "元宝";
}

void Offers::buy(const Rule_good_buy& offer) {
    const Sale& sale = SALES[offer.nKind - 1];
    // The callback has its own copy of the offer, and a general's free place is sought only when
    // it runs.
    payWith({.each = offer.nMoney,
             .silver = offer.nGold,
             .words = "确定要花费" + priceOf(offer) + sale.verb + offer.strName + "吗",
             .title = sale.title,
             .poor = "town_lbl_resTradeItem5",
             .asksFirst = true},
            [offer](int) { server().ask(SALES[offer.nKind - 1].message, requestFor(offer)); });
}

const Rule_good_buy* Offers::sold(Kind kind, int type) {
    for (int place = 0; place < static_cast<int>(UserInfoModel::buyGoodsNow.size()); ++place) {
        const Rule_good_buy* good = at(place);
        if (!good || good->nKind != kind || good->nType != type) continue;
        // Overwritten, not erased, so that the other places keep their index.
        UserInfoModel::buyGoodsNow[static_cast<std::size_t>(place)] = -1;
        return good;
    }
    return nullptr;
}

}  // namespace game
