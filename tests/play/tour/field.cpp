#include "features/field/Field.h"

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
    const auto news = AppFacade::getInstance().retrieveMediator<FieldMediator>();
    news->fieldOtherLeave("壮士13");
    news->fieldOtherNew("常山来客", 298, 500);
    player.wait(0.5);
    player.picture("one-for-another");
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
