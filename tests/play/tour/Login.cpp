#include "Tour.h"
#include "game/core/Global.h"

void enterGame(Player& player) {
    player.tap("选择");
    player.wait(1);
    player.picture("servers");
    player.tap("返回");

    player.order("refuse_login=-3");
    player.tap("loginBtn");
    player.wait(1);
    player.picture("login-refused");
    game::sendNotification("REGISTER_SHOW");
    player.wait(1);
    player.picture("registration");
    game::sendNotification("ACCOUNTLIST_SHOW");
    player.wait(1);
    player.picture("accounts");
    game::sendNotification("LOGIN_SHOW");

    player.tap("loginBtn");
    player.waitFor("the captains", [&] { return player.see("创建角色") != nullptr; });
    player.wait(1);
    player.picture("captains");
    player.tap("创建角色");
    player.waitFor("the palace", [&] { return game::Global::GAME_STATUS == game::GameStatus::GAME; });
    player.wait(2);
    player.picture("palace");
}
