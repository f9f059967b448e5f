#include "Tour.h"
#include "game/model/UserInfoModel.h"
#include "game/view/Dialog.h"

namespace {

// Another finger has lain on the button since it meant something else.
void turnThePageWithBothHands(Player& player) {
    const int ingots = game::UserInfoModel::money;
    const kit::Point buy = *player.reach("购买");
    player.stage().touch(1, kit::TouchPhase::Began, buy);
    player.tap("下一页");
    player.wait(1);
    player.stage().touch(1, kit::TouchPhase::Ended, buy);
    player.wait(0.5);
    if (game::UserInfoModel::money != ingots) throw std::runtime_error("he has bought what he never chose");
}

}  // namespace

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
    turnThePageWithBothHands(player);
    player.picture("second-page");
    player.tap("返回");
    game::openDialog("VipInfoDialog");
    player.lookFor("返回");
    player.wait(0.5);
    player.picture("vip");
});
