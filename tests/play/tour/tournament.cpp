#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

void waitForScene(Player& player, std::string_view scene) {
    player.waitFor(
        std::string(scene), [scene] { return Global::CURRENT_SCENE == scene; }, 60);
}

void signUp(Player& player) {
    sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE);
    player.lookFor("join");
    player.wait(1.5);
    player.picture("welcome");
    player.tap("join");
    player.lookFor("退出");
    player.wait(4);
    player.picture("gathering");
}

void winTournament(Player& player) {
    player.order("strength=1&contenders=31");
    signUp(player);
    player.wait(8);
    player.order("silent=1&hang_up=1");  // they are drawn while his line is lost
    player.wait(8);
    player.order("silent=&hang_up=1");
    player.waitFor(
        "the start", [&] { return !player.see("退出"); }, 60);
    if (Global::CURRENT_SCENE != MenuType::COMPETE) throw std::runtime_error("the fights begin while he still waits");
    player.wait(1);
    player.picture("start");
    for (const char* left : {"16", "8", "4", "2", "1"}) {
        waitForScene(player, MenuType::TURN);
        waitForScene(player, MenuType::COMPETE);
        player.wait(1.5);
        player.picture(std::string(left) + "-left");
        player.wait(4.5);
        player.picture(std::string(left) + "-meet");
    }
    player.lookFor("champion", 60);
    player.wait(1.2);
    player.picture("dragons");
    player.wait(2.5);
    player.picture("champion");
    player.lookFor("退出");
    player.picture("record");
    player.tap("退出");
    player.waitForPalace();
}

void loseAndWatch(Player& player) {
    player.order("strength=900&contenders=11");
    signUp(player);
    waitForScene(player, MenuType::TURN);
    waitForScene(player, MenuType::COMPETE);
    player.lookFor("退出", 60);
    player.wait(1);
    player.picture("beaten");
    waitForScene(player, MenuType::TURN);
    player.lookFor("返回", 60);
    player.picture("watches");
    player.tap("返回");
    waitForScene(player, MenuType::COMPETE);
    player.lookFor("退出", 60);  // below the field, or below the record when that was the last fight
    player.tap("退出");
    waitForScene(player, MenuType::PALACE);
}

void changeHisMind(Player& player) {
    signUp(player);
    player.order("lost=" + std::to_string(NET_COMM_BATTLERACE_LEAVE));
    player.tap("退出");
    player.wait(3);
    player.tap("退出");
    waitForScene(player, MenuType::PALACE);
}

}  // namespace

// From signing up to the champion, who is the player. In the next one he is beaten, and has soon seen enough of the
// others. From the last he goes before it begins, over a bad line.
const Stage tournament("tournament", [](Player& player) {
    winTournament(player);
    loseAndWatch(player);
    changeHisMind(player);
});
