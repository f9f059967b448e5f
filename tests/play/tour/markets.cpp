#include "Tour.h"
#include "game/model/Gains.h"
#include "game/net/Comm.h"
#include "game/view/Dialog.h"

using namespace game;

namespace {

// Another offer takes the place of the one that the finger is on.
void renewOrdersUnderTheFinger(Player& player) {
    const kit::Point finger = player.read("购买", 15);
    player.stage().touch(0, kit::TouchPhase::Began, finger);
    player.frame();
    Value others = Value::list();
    for (const int id : {30'001, 30'002, 30'003, 30'004})
        others.add({{"tradeid", id}, {"typeId", 1013}, {"attr", 96}, {"money", 900}});
    server().hear(NET_COMM_EQUIP_TRADE_INFO, {{"page", 1}, {"total", 1}, {"arr", others}});
    player.frame();
    player.stage().touch(0, kit::TouchPhase::Ended, finger);
    player.wait(0.5);
    if (player.see("确定")) throw std::runtime_error("the player is sold what he has not chosen");
    player.tap("我的订单"), player.tap("装备交易");
    player.wait(1);
}

}  // namespace

// Both markets of the town: what others offer, one's own offers, and a new one.
const Stage markets("markets", [](Player& player) {
    openDialog("TownGoldShopDialog");
    player.lookFor("出售");
    player.picture("silver");
    player.tap("出售");
    player.tap("确定");
    player.wait(1);
    player.picture("silver-sold");
    player.tap("我要收购");
    player.lookFor("ok");
    player.tap("ingots");
    player.type("50");
    player.picture("silver-wanted");
    player.tap("ok");
    player.tap("确定");
    player.wait(0.5);
    player.tap("我的订单");
    player.lookFor("撤销");
    player.picture("silver-own");
    player.tap("row");
    player.wait(0.5);
    player.picture("silver-order");
    player.tap("back");
    player.tap("back");

    openDialog("TownEquipShopDialog");
    player.lookFor("购买");
    player.picture("equipment");
    renewOrdersUnderTheFinger(player);
    player.tap("row");
    player.wait(0.5);
    player.picture("piece");
    player.tap("deal");
    player.tap("确定");
    player.wait(1);
    player.tap("我要出售");
    player.wait(1);
    player.picture("own-pieces");
    player.tap("pieces0");
    player.wait(0.5);
    player.tap("price");
    player.type("60");
    player.picture("to-sell");
    player.tap("deal");
    player.tap("确定");
    player.wait(0.5);
    player.tap("我的订单");
    player.lookFor("撤销");
    player.picture("own-offers");
    player.tap("撤销");
    player.tap("确定");
    player.wait(1);
    player.picture("withdrawn");
});
