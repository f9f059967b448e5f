// The game starts twice on one device. The second time it knows the player, his server and his role.

#include <unistd.h>

#include <cstdio>

#include "Player.h"
#include "game/core/CacheObject.h"

namespace {

constexpr const char* SERVER = "江东群雄";

void comeForTheFirstTime(Player& player) {
    auto& servers = *game::CacheObject::instance().serverlist;
    servers.push_back(servers.front());
    servers.back().id = "s2", servers.back().name = SERVER;
    player.tap("选择");
    player.tap(SERVER);
    player.tap("开始游戏");
    player.enterPalace();
}

void comeBack(Player& player) {
    player.read(SERVER);
    player.picture("known-server");
    player.enterPalace();
    player.picture("known-role");
}

}  // namespace

int main(int count, char** arguments) try {
    const char* folder = count > 1 ? arguments[1] : "comeback-pictures";
    const bool isKnown = count > 2;
    {
        Player player(folder);
        player.lookFor("loginBtn");
        (isKnown ? comeBack : comeForTheFirstTime)(player);
    }
    if (!isKnown) execl(arguments[0], arguments[0], folder, "known", nullptr);
    return isKnown ? 0 : 1;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "comeback: %s\n", fault.what());
    return 1;
}
