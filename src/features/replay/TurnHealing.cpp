#include "features/replay/TurnHealing.h"

#include <algorithm>
#include <cstdlib>
#include <deque>

#include "features/replay/TurnBattles.h"
#include "game/battle/ZovadIzizDataModel.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/ItemPrice.h"

namespace game {
namespace {

struct Price {
    int item = 0, ingots = 0;
};
std::deque<Price> paid;  // of the requests that have no answer yet

// What was paid too much comes back.
void settle(Price had, Price now) {
    if (now.ingots != had.ingots) UserInfoModel::money -= std::int64_t{now.ingots} - had.ingots;
    if (now.item == had.item) return;
    if (had.item) PropDictMode::propIncrease(had.item);
    if (now.item) PropDictMode::propReduce(now.item);
}

// The server is a little ahead of what the player sees: who stands in front there may have fallen by now.
void sayWhyNot() {
    const auto battle = TurnBattles::live();
    const bool isOver = !battle || battle->isEnded;
    GlobalMessage::showMsg(isOver ? "胜负已定，无需补血，未消耗道具。"
                                  : "阵前武将体力已满，或已来不及补血，未消耗道具。");
}

void pay(Price price) {
    settle({}, price);
    paid.push_back(price);
}

void buy(int missing) {
    const std::vector<int>& order = UserInfoModel::bloodProp;
    const Rule_prop* item = order.empty() ? nullptr : Ini_Rules::rulePropDict().find(order.front());
    if (!item) return;
    const auto refuse = [] { GlobalMessage::showMsg("元宝不够！不能补血~"); };
    payWith({.each = item->nMoney, .asks = ItemPrice::AS_SET, .refuse = refuse}, [item, missing](int ingots) {
        constexpr int WITH_INGOTS = 2;
        const int heals = std::atoi(item->strOutput.c_str());
        CClog(LogTag::SERVER, "GameWorld",
              "玩家使用元宝补血，花费元宝数{0}，补血类型：{1}，补血最多能补血量：{2}，该次玩家补血血量：{3}", ingots,
              item->nType, heals, std::min(heals, missing));
        server().sendCommand(NET_COMM_USE_BLOOD_PROP, 0, WITH_INGOTS);
        pay({.ingots = ingots});
    });
}

}  // namespace

void TurnHealing::use(int missing) {
    const std::vector<HpItemVo> items = ZovadIzizDataModel::getHpItemArr();
    if (items.empty()) return buy(missing);
    const auto [type, heals, count] = items.front();
    CClog(LogTag::SERVER, "GameWorld",
          "玩家使用补血道具补血，补血道具类型：{0}，补血道具最多能补血量：{1}，该次玩家补血血量：{2}", type, heals,
          std::min(heals, missing));
    server().sendCommand(NET_COMM_USE_BLOOD_PROP, type, 0);
    pay({.item = type});
}

void TurnHealing::book(const kit::Value& reply) {
    if (paid.empty()) return;  // he has asked for nothing
    const Price had = paid.front();
    paid.pop_front();
    const Price now{reply["ptype"].integer(), reply["money"].integer()};
    if (!now.item && !now.ingots) sayWhyNot();
    settle(had, now);
}

void TurnHealing::forget() {
    paid.clear();
}

}  // namespace game
