#include "Newcomer.h"
#include "Tour.h"
#include "game/model/UserInfoModel.h"

using game::UserInfoModel;

// All lessons, from the first word to the last, by somebody who does as he is told.
const Stage lessons(
    "lessons",
    [](Player& player) {
        player.order("lessons=&easy=1");
        player.enterPalace();
        Newcomer newcomer(player);
        while (!UserInfoModel::bTownTaskInti) {
            player.waitForPalace();
            newcomer.act();
        }
        player.picture("done");
    },
    Stage::Begins::WithTheGame);
