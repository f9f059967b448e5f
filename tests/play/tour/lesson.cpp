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

// The game begins with a battle that teaches. Who shoots until its hands come learns both of his skills.
const Stage lesson(
    "lesson",
    [](Player& player) {
        comeToTheField(player);
        for (const auto& [words, control] : {std::pair("点击技能", "assist0"), {"释放狂斩", "great"}}) {
            for (int arrow = 1; !player.says(words); arrow += 2) fight(player, arrow);
            player.picture(control);
            player.tap(control);
        }
        for (int deed = 0; !player.see("cards"); ++deed) {
            if (deed % 20 == 10) player.picture("second-" + std::to_string(deed / 2));
            fight(player, deed);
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
