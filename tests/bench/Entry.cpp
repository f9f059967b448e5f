#include "Bench.h"
#include "Player.h"
#include "game/core/Global.h"
#include "kit/platform/Device.h"

void measureEntry(const std::string& pictures) {
    const Stopwatch start;
    Player player(pictures);
    player.hurries = false;
    player.wait(0);
    row("first_picture", start.ms(), "ms");
    player.lookFor("loginBtn");
    player.wait(1);
    row("title_memory", static_cast<double>(kit::memoryUse().all) / 1e6, "MB");
    player.tap("loginBtn");
    player.tap("创建角色");
    const Stopwatch entering;
    player.waitFor("the palace", [&] { return game::Global::GAME_STATUS == game::GameStatus::GAME; });
    row("login_to_palace", entering.ms(), "ms");
}
