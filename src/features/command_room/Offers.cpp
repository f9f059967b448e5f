#include "features/command_room/Offers.h"

#include <algorithm>

#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"

namespace game {

const Rule_good_buy* Offers::at(int place) {
    const int type = UserInfoModel::buyGoodsNow.at(static_cast<std::size_t>(place));
    for (const Rule_good_buy& good : Ini_Rules::ruleGoodBuy())
        if (good.nPos == place + 1 && good.nType == type) return &good;
    return nullptr;
}

const Rule_good_buy* Offers::sold(Kind kind, int type) {
    for (int place = 0; place < static_cast<int>(UserInfoModel::buyGoodsNow.size()); ++place) {
        const Rule_good_buy* good = at(place);
        if (!good || good->nKind != kind || good->nType != type) continue;
        UserInfoModel::buyGoodsNow[static_cast<std::size_t>(place)] = -1;
        return good;
    }
    return nullptr;
}

}  // namespace game
