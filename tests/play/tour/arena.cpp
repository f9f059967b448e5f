#include "Tour.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"

using namespace game;

// From the menu to a fight, its result, and back.
const Stage arena("arena", [](Player& player) {
    player.tap("athletics");
    player.lookFor("换一批");
    player.wait(4);
    player.picture("opponents");
    player.tap("card0");
    player.waitFor("the battle", [] { return Global::CURRENT_SCENE == MenuType::TURN; });
    player.wait(1.5);
    player.picture("versus");
    player.wait(2.5);
    player.picture("march");
    for (int i = 0; i < 4; ++i) {
        player.wait(1.5);
        player.picture("battle");
    }
    player.lookFor("返回", 90);
    player.wait(2);
    player.picture("result");
    player.tap("返回");
    player.waitFor("the palace", [] { return Global::CURRENT_SCENE == MenuType::PALACE; });
    player.wait(1);
    player.picture("back");
});
