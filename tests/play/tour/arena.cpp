#include "Tour.h"
#include "features/arena/AthleticsMap.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

// Others take the places of those who stand under the finger.
void renewUnderTheFinger(Player& player) {
    const kit::Point finger = *player.reach("card0");
    player.stage().touch(0, kit::TouchPhase::Began, finger);
    player.frame();
    tellDialog<AthleticsMap>([](AthleticsMap& arena) { arena.showPlayers({{.nickname = "小乔", .pic = 6}}); });
    player.wait(0.5);
    player.stage().touch(0, kit::TouchPhase::Ended, finger);
    if (server().awaits(NET_COMM_PLAYER_WAR)) throw std::runtime_error("he attacks whom he has not chosen");
    player.tap("换一批");
    player.wait(1);
}

}  // namespace

// From the menu to a fight, its result, and back.
const Stage arena("arena", [](Player& player) {
    player.tap("athletics");
    player.lookFor("换一批");
    player.wait(4);
    player.picture("opponents");
    renewUnderTheFinger(player);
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
