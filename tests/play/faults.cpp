// What a player meets when things go wrong: each time a clear word and a way on.

#include <cstdio>

#include "Player.h"
#include "game/core/Global.h"

namespace {

void enterPalace(Player& player, bool isNew) {
    player.tap("loginBtn");
    if (isNew) player.tap("创建角色");
    player.waitFor("the palace", [] { return game::Global::GAME_STATUS == game::GameStatus::GAME; });
    player.wait(1);
}

}  // namespace

int main(int count, char** arguments) try {
    Player player(count > 1 ? arguments[1] : "fault-pictures");
    player.waitFor("the title screen", [&] { return player.see("loginBtn") != nullptr; });

    player.order("answer_login=nonsense");
    player.tap("loginBtn");
    player.wait(1);
    player.picture("nonsense-at-login");
    player.tap("返回");

    enterPalace(player, true);
    player.order("hang_up=1");
    player.wait(1);
    player.waitFor("the palace again", [&] { return game::Global::GAME_STATUS == game::GameStatus::GAME; });
    player.picture("back-after-hang-up");

    player.order("harm=1");
    player.tap("确定");
    player.waitFor("the title screen", [&] { return player.see("loginBtn") != nullptr; });
    player.picture("left-a-harmful-server");

    enterPalace(player, false);
    player.order("quit=1");
    player.tap("确定");
    player.tap("loginBtn");
    player.waitFor(
        "the way back to the title screen", [&] { return player.see("返回") != nullptr; }, 60);
    player.picture("server-gone");
} catch (const std::exception& fault) {
    std::fprintf(stderr, "faults: %s\n", fault.what());
    return 1;
}
