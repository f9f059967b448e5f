#include "Tour.h"
#include "game/core/Notifications.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/session/Duty.h"

// The player's home, alone and with two more generals, whose names lie beside the menus.
const Stage palace("palace", [](Player& player) {
    player.picture("palace");
    player.give("generals=31,32");
    for (const auto& general : game::GeneralArrModel::getCurrentGens()) {
        if (general->nId != game::UserInfoModel::genCaptain) game::Duty::work(general->nId);
        player.wait(1);
    }
    game::sendNotification(game::notify::BUILD_PALACE);
    player.wait(1);
    player.picture("three-generals");
    player.drag({480, 300}, {600, 300});
    player.picture("dragged");
});
