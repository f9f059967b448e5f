#include "features/replay/TurnHealing.h"

#include <algorithm>
#include <cstdlib>
#include <deque>

#include "game/battle/ZovadIzizDataModel.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

struct Price {
    int item = 0, ingots = 0;
};
std::deque<Price> paid;  // of the requests that have no answer yet

// What was paid too much comes back.
void settle(Price had, Price now) {
    if (now.ingots != had.ingots) UserInfoModel::money -= now.ingots - had.ingots;
    if (now.item == had.item) return;
    if (had.item) PropDictMode::propIncrease(had.item);
    if (now.item) PropDictMode::propReduce(now.item);
}

}  // namespace

void TurnHealing::use(int missing) {
    constexpr int WITH_INGOTS = 2;
    Price price;
    if (const std::vector<HpItemVo> items = ZovadIzizDataModel::getHpItemArr(); !items.empty()) {
        price.item = items.front().type;
        const int heals = items.front().hp;
        CClog(LogTag::SERVER, "GameWorld",
              "玩家使用补血道具补血，补血道具类型：{0}，补血道具最多能补血量：{1}，该次玩家补血血量：{2}", price.item,
              heals, std::min(heals, missing));
        Comm::instance().sendCommand(NET_COMM_USE_BLOOD_PROP, price.item, 0);
    } else {
        if (UserInfoModel::bloodProp.empty()) return;
        const Rule_prop* item = Ini_Rules::rulePropDict().find(UserInfoModel::bloodProp.front());
        if (!item) return;
        if (item->nMoney > UserInfoModel::money) return GlobalMessage::showMsg("元宝不够！不能补血~");
        price.ingots = item->nMoney;
        const int heals = std::atoi(item->strOutput.c_str());
        CClog(LogTag::SERVER, "GameWorld",
              "玩家使用元宝补血，花费元宝数{0}，补血类型：{1}，补血最多能补血量：{2}，该次玩家补血血量：{3}",
              price.ingots, item->nType, heals, std::min(heals, missing));
        Comm::instance().sendCommand(NET_COMM_USE_BLOOD_PROP, 0, WITH_INGOTS);
    }
    settle({}, price);
    paid.push_back(price);
}

void TurnHealing::book(const kit::Value& reply) {
    if (paid.empty()) return;  // it was settled before
    const Price had = paid.front();
    paid.pop_front();
    const Price now{reply["ptype"].integer(), reply["money"].integer()};
    if (!now.item && !now.ingots) GlobalMessage::showMsg("胜负已定，无需补血，未消耗道具。");
    settle(had, now);
}

void TurnHealing::forget() {
    paid.clear();
}

}  // namespace game
