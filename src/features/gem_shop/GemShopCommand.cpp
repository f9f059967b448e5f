#include "features/gem_shop/GemShopCommand.h"

#include "features/gem_shop/GemShopUI.h"
#include "game/core/Notifications.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "game/session/Replies.h"
#include "game/session/Say.h"

namespace game {
namespace {

std::vector<int> keep(const Value::List& gems) {
    std::vector<int> types;
    for (const Value& gem : gems) {
        types.push_back(gem["stone_type"].integer());
        grant({.what = Gain::GEM, .type = types.back(), .id = gem["stoneid"].integer()});
    }
    sendNotification(notify::PROP_UPDATALIST);
    if (!types.empty()) tellDialog<GemShopUI>([types](GemShopUI& shop) { shop.show(types); });
    return types;
}

// The answers don't name the price.
void pay(int gems) {
    UserInfoModel::money -= gems * ConstantGlobal::MONEY_GEM_REFRESH;
}

void drawnOne(const Value& answer) {
    say("Gemshop_Refresh_talk", nameOf({.what = Gain::GEM, .type = keep({answer}).front()}));
    pay(1);
}

void drawnTen(const Value& answer) {
    keep(answer["arr"].items());
    pay(10);
}

void hear(int id, const Value& answer, void (*change)(const Value&)) {
    apply({.id = id, .change = change, .failed = "Gemshop_Refresh_fail"}, answer);
}

}  // namespace

GemShopCommand::GemShopCommand() {
    on(NET_COMM_STONE_REFRESH, [](const Value& answer) { hear(NET_COMM_STONE_REFRESH, answer, drawnOne); });
    on(NET_COMM_STONE_MANY_REFRESH, [](const Value& answer) { hear(NET_COMM_STONE_MANY_REFRESH, answer, drawnTen); });
    on(NET_COMM_STONE_ARTIFICE, [](const Value& answer) { GEM_MERGING.hear(answer); });
}

}  // namespace game
