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
        for (int i = 0; !player.see("cards"); ++i) {
            if (i == 400) throw std::runtime_error("the lesson has no end");
            if (i % 20 == 10) player.picture("second-" + std::to_string(i / 2));
            if (i % 2)
                player.tapAt({762 - 118.F * static_cast<float>(i / 2 % 3), 580});
            else
                player.tapAt({420 + 40.F * static_cast<float>(i % 10), 400});
            player.wait(0.5);
        }
        player.wait(0.5);
        player.picture("capture");
        player.tapAt({380, 330});
        player.wait(1);
        player.picture("joins");
        player.wait(3);
        player.picture("closing");
        player.waitFor("the palace", [] { return !Global::inTeach; });
        player.wait(2);
        player.picture("after");
    },
    Stage::Begins::WithTheGame);
