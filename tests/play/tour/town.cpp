#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/session/ChatCommunicatorProxy.h"

using namespace game;

// The street from its middle to both ends, and a talk on the way.
const Stage town("town", [](Player& player) {
    player.tap("city");
    player.tap("outside");
    player.waitForPalace();
    player.wait(2);
    player.picture("street");
    player.push(78, R"({"players": [{"nickname": "洛阳纸贵", "gen_pic": 6}, {"nickname": "无名氏", "gen_pic": 999}]})");
    player.tapAt({600, 500});
    player.wait(0.5);
    player.picture("walking");
    player.wait(12);
    player.picture("hint");
    sendNotification("TOWN_SEEK_NPC", 1);
    player.wait(5);
    player.picture("appraiser");
    player.tap("close");
    player.wait(1);
    player.tapAt({100, 560});
    player.wait(6);
    player.picture("gate");
    sendNotification(notify::MENU_COMMAND, MenuType::CITY);
    player.wait(10);
    player.picture("city");
    player.tap("outside");
    player.waitForPalace();
    player.wait(1);
    AppFacade::getInstance().retrieveMediator<ChatCommunicatorProxy>()->chatWord("今晚汜水关，还差一位\\\\03\\", 0, "");
    player.wait(0.5);
    player.picture("again");
});
