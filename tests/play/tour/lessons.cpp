#include <ctime>

#include "Newcomer.h"
#include "Tour.h"
#include "game/core/ServerClock.h"
#include "game/model/UserInfoModel.h"

using game::UserInfoModel;

// All lessons, from the first word to the last, by somebody who does as he is told.
const Stage lessons(
    "lessons",
    [](Player& player) {
        constexpr int DAY = 86400, NOON = 4 * 3600;  // seconds
        player.order("lessons=&easy=1");
        player.enterPalace();
        Newcomer newcomer(player);
        while (!UserInfoModel::bTownTaskInti) {
            game::ServerClock::correct(std::time(nullptr) / DAY * DAY + NOON);  // at night there is no country war
            player.waitForPalace();
            newcomer.act();
        }
        player.picture("done");
    },
    Stage::Begins::WithTheGame);
