#include "Tour.h"
#include "features/replay/TurnBattles.h"
#include "game/battle/ZovadIzizDataModel.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

void drink(Player& player) {
    if (const auto gourd = player.reach("addHp")) player.tapAt(*gourd);
}

// Its result.
int fight(Player& player, void (*deed)(Player& player)) {
    player.tap("beginFightBtn");
    player.waitFor("the battle", [] { return Global::CURRENT_SCENE == MenuType::TURN; });
    player.wait(5);
    for (int i = 0; !player.see("返回"); ++i) {
        if (i == 90) throw std::runtime_error("the battle does not end");
        deed(player);
        player.wait(1.2);  // the gourd rests, too
        if (i % 4 == 0) player.picture("battle");
    }
    const int result = TurnBattles::shown()->result;
    player.wait(2);
    player.picture("result");
    player.tap("返回");
    return result;
}

}  // namespace

// A stage that is lost without potions is won with them. When none is left he pays with ingots.
const Stage potion("potion", [](Player& player) {
    player.order("tough=1");
    player.tap("map");
    player.tap("campaign1");
    player.lookFor("组队作战");
    player.tap("stages0");
    if (fight(player, [](Player&) {}) != TurnReport::ATTACKER_LOST) throw std::runtime_error("he needs no potions");
    for (const HpItemVo& potion : ZovadIzizDataModel::getHpItemArr())  // one of each is left
        if (potion.num > 1) server().ask(NET_COMM_PROP_DISERT, {potion.type, potion.num - 1});
    const int ingots = UserInfoModel::money;
    if (fight(player, drink) != TurnReport::ATTACKER_WON) throw std::runtime_error("potions don't help");
    if (UserInfoModel::money == ingots) throw std::runtime_error("his potions never run out");
});
