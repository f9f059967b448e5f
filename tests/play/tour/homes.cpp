#include "Tour.h"
#include "game/model/Companions.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

template <class Model>
int levels() {
    int sum = 0;
    for (const auto& [id, one] : Model::all) sum += one.level;
    return sum;
}

void pullToItsEnd(Player& player) {
    player.wait(0.5);
    for (int i = 0; i < 3; ++i) player.drag({700, 500}, {100, 500});
}

}  // namespace

// The captain's horse and his pet live beside the formation; all who live there rise at once.
const Stage homes("homes", [](Player& player) {
    player.give("horses=8&pets=852&items=12,12");
    player.waitFor("his gifts", [] { return !HorseDictModel::all.empty() && !PetDictModel::all.empty(); });
    const int captain = UserInfoModel::generalFormation[0];
    server().ask(NET_COMM_HORSE_TAKEON, {captain, HorseDictModel::all.rbegin()->first});
    server().ask(NET_COMM_PET_TAKEON, {captain, PetDictModel::all.rbegin()->first});
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);

    player.tap("horse_but");
    player.lookFor("raiseAll");
    player.wait(0.5);
    player.picture("groom");
    pullToItsEnd(player);
    player.wait(0.5);
    player.picture("horses");
    const int before = levels<HorseDictModel>();
    player.tap("raiseAll");
    player.lookFor("确定");
    player.picture("price");
    player.tap("确定");
    player.waitFor("a stronger horse", [&] { return levels<HorseDictModel>() == before + 1; });
    player.wait(0.5);
    player.picture("risen");
    player.tap("animals0");
    player.lookFor("takeOff");
    player.wait(0.5);
    player.picture("horse");
    player.tap("takeOff");
    player.waitFor("a free horse", [&] { return !HorseDictModel::ofGeneral(captain); });
    player.wait(0.5);
    player.picture("gone");
    player.tap("back");

    player.tap("god_pet");
    player.lookFor("raiseAll");
    player.wait(0.5);
    player.picture("keeper");
    pullToItsEnd(player);
    player.wait(0.5);
    player.picture("pets");
    player.tap("shop");
    player.wait(2);
    player.picture("shrine");
});
