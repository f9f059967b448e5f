#include "Newcomer.h"
#include "Tour.h"
#include "game/model/Companions.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

// Before the lesson that asks for it, which has nothing left to teach then.
void mountTheCaptain(Player& player) {
    player.give("horses=8");
    player.waitFor("the horse", [] { return !HorseDictModel::all.empty(); });
    server().ask(NET_COMM_HORSE_TAKEON, {UserInfoModel::genCaptain, HorseDictModel::all.begin()->first});
}

}  // namespace

// All lessons, from the first word to the last, by somebody who does as he is told.
const Stage lessons(
    "lessons",
    [](Player& player) {
        player.order("lessons=&easy=1");
        player.enterPalace();
        mountTheCaptain(player);
        Newcomer(player).learnAll();
        player.picture("done");
    },
    Stage::Begins::WithTheGame);
