#include "Tour.h"
#include "game/core/Global.h"

using namespace game;

namespace {

void comeToTheField(Player& player) {
    Global::inTeach = true;
    player.tap("loginBtn");
    player.lookFor("创建角色");
    player.tap("创建角色");
    player.lookFor("container", 30);
    player.wait(1);
    player.picture("opening");
    player.lookFor("addHp");
}

}  // namespace

// The game begins with a battle that teaches.
const Stage lesson(
    "lesson",
    [](Player& player) {
        comeToTheField(player);
        for (int second = 0; !player.see("cards"); ++second) {
            if (second % 10 == 5) player.picture("second-" + std::to_string(second));
            fight(player, second);
        }
        player.wait(0.5);
        player.picture("capture");
        player.tap("card0");
        player.wait(1);
        player.picture("joins");
        player.wait(3);
        player.picture("closing");
        player.waitFor("the palace", [] { return !Global::inTeach; });
        player.wait(2);
        player.picture("after");
    },
    Stage::Begins::WithTheGame);
