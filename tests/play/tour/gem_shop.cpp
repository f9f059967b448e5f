#include "Tour.h"
#include "game/view/Dialog.h"

// One gem is drawn, then ten; two of them become one.
const Stage gem_shop("gem_shop", [](Player& player) {
    player.give("gems=5501,5501,5503,5504,5601");
    player.tap("city");
    player.lookFor("wineBar");
    game::openDialog("GemShopUI");
    player.lookFor("进入");
    player.wait(0.5);
    player.picture("greeting");
    player.tap("进入");
    player.wait(2);
    player.picture("shop");
    player.tap("抽取");
    player.wait(0.7);
    player.picture("one");
    player.wait(2);
    player.tap("抽取十次");
    player.wait(7.5);
    player.picture("ten");
    player.wait(5.5);
    player.picture("all-ten");
    player.wait(3);
    player.tap("强化宝石");
    player.wait(0.5);
    player.picture("gems");
    player.tap("things0");
    player.tap("slot");
    player.lookFor("返回");
    player.wait(0.5);
    player.picture("choice");
    player.tap("things0");
    player.wait(0.5);
    player.picture("price");
    player.tap("merge");
    player.wait(5);
    player.picture("merged");
    player.tap("close");
    player.wait(0.5);
    player.picture("gems-after");
});
