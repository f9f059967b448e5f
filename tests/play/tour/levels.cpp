#include "Tour.h"
#include "game/model/UserInfoModel.h"

using namespace game;

namespace {

void openLevels(Player& player) {
    player.tap("capital");
    player.lookFor("close");
    player.wait(0.5);
}

// Even the first level is lost now and then: he tries again.
void win(Player& player) {
    for (int deed = 0; !player.see("继续征战"); ++deed) {
        if (player.see("follow")) {
            player.tap("返回");
            player.tap("levels0");
            player.lookFor("addHp");
        }
        if (player.see("接受挑战")) player.tap("close");  // the beaten general's riddle
        fight(player, deed);
    }
}

}  // namespace

// From the map into a battle, through it, and back to the levels.
const Stage levels("levels", [](Player& player) {
    player.tap("map");
    player.lookFor("capital");
    player.wait(3);
    UserInfoModel::passNpcType = 44;
    openLevels(player);
    player.picture("last-page");
    player.tap("modes2");
    player.wait(0.3);
    player.picture("harder");
    player.tap("modes0");
    player.tap("close");

    UserInfoModel::passNpcType = 0;
    openLevels(player);
    player.picture("first-day");
    player.tap("levels0");
    player.lookFor("addHp");
    player.wait(8);
    player.picture("battle");
    win(player);
    player.wait(2);
    player.picture("won");
    player.tap("继续征战");
    player.lookFor("addHp");
    win(player);
    player.tap("返回");
    player.lookFor("close");
    player.wait(1);
    player.picture("general-rises");
    player.wait(3);
    player.picture("next-level");
    player.tap("close");
    player.tap("back");
    player.waitForPalace();
});
