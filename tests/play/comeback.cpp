// The game starts again and again on one device. It knows the player, his server and his role, also when his keyring
// was locked in between.

#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "Player.h"
#include "game/core/CacheObject.h"

namespace {

constexpr const char* SERVER = "江东群雄";

// Beside the game, where its keyring is.
void run(const std::string& command) {
    if (std::system(("DBUS_SESSION_BUS_ADDRESS=$GAME_KEYRING " + command).c_str()) != 0)
        throw std::runtime_error(command);
}

void comeForTheFirstTime(Player& player) {
    player.wait(1);  // the server's own list has come by then
    auto& servers = *game::CacheObject::instance().serverlist;
    servers.push_back(servers.front());
    servers.back().id = "s2", servers.back().name = SERVER;
    player.tap("选择");
    player.tap("servers1");
    player.tap("开始游戏");
    player.enterPalace();
}

void comeBack(Player& player) {
    player.read(SERVER);
    player.picture("known-server");
    player.enterPalace();
    player.picture("known-role");
}

// He is not taken for somebody new, whom the keyring would remember in his place.
void comeBackToALockedKeyring(Player& player) {
    player.read("账号在系统密钥环中，请先解锁。");
    player.picture("locked-keyring");
    run("tests/play/open_keyring.py");
    player.tap("loginBtn");
    player.waitForPalace();
}

}  // namespace

int main(int count, char** arguments) try {
    const std::string folder = count > 1 ? arguments[1] : "comeback-pictures",
                      start = count > 2 ? arguments[2] : "first";
    if (start == "locked")
        run("gdbus call --session --dest org.freedesktop.secrets --object-path /org/freedesktop/secrets "
            "--method org.freedesktop.Secret.Service.Lock \"['/org/freedesktop/secrets/collection/login']\" "
            ">/dev/null");
    {
        Player player(folder);
        player.lookFor("loginBtn");
        (start == "first" ? comeForTheFirstTime : start == "known" ? comeBack : comeBackToALockedKeyring)(player);
    }
    if (start == "locked") return 0;
    execl(arguments[0], arguments[0], folder.c_str(), start == "first" ? "known" : "locked", nullptr);
    return 1;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "comeback: %s\n", fault.what());
    return 1;
}
