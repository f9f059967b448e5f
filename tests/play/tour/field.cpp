#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"

using namespace game;

// Thirty gather, line up, and two of them attack.
const Stage field("field", [](Player& player) {
    sendNotification(notify::MENU_COMMAND, MenuType::FIELD);
    player.lookFor("close");
    player.wait(1.5);
    player.picture("gathered");
    player.wait(6);
    player.picture("lined-up");
    player.wait(2);
    player.picture("attack");
    player.drag({800, 400}, {200, 400});
    player.wait(5);
    player.picture("right-side");
    player.tap("close");
    player.lookFor("city");
});
