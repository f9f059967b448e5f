#include "Tour.h"
#include "game/view/Dialog.h"

// Five of the second item, and what a VIP level gives.
const Stage shop("shop", [](Player& player) {
    player.tap("shop");
    player.lookFor("购买");
    player.wait(0.5);
    player.picture("shop");
    player.tap("goods1");
    player.wait(0.3);
    player.tap("more");
    player.tap("购买");
    player.wait(0.5);
    player.picture("bought");
    player.tap("下一页");
    player.wait(1);
    player.picture("second-page");
    player.tap("返回");
    game::openDialog("VipInfoDialog");
    player.lookFor("返回");
    player.wait(0.5);
    player.picture("vip");
});
