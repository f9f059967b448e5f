// Prints what the client costs, one row a figure: name, value, unit.

#include <chrono>
#include <cstdio>
#include <cstring>
#include <string>

#include "Player.h"
#include "Scene.h"
#include "game/core/Global.h"
#include "kit/platform/Device.h"

namespace {

using Clock = std::chrono::steady_clock;

void row(const char* name, double value, const char* unit) {
    std::printf("%s %.2f %s\n", name, value, unit);
    std::fflush(stdout);
}

double msSince(Clock::time_point begin) {
    return std::chrono::duration<double, std::milli>(Clock::now() - begin).count();
}

void scene() {
    const SceneCosts costs = measureScene();
    row("tree_10000_images", costs.treeMs, "ms");
    row("array_10000_quads", costs.arrayMs, "ms");
    row("tree_frames", costs.treeRate, "1/s");
    row("sdl_geometry_frames", costs.sdlRate, "1/s");
}

void play(const std::string& pictures) {
    const Clock::time_point start = Clock::now();
    Player player(pictures);
    player.wait(0);
    row("first_picture", msSince(start), "ms");
    player.waitFor("the title screen", [&] { return player.see("loginBtn") != nullptr; });
    player.wait(1);
    row("title_memory", static_cast<double>(kit::memoryInUse()) / 1e6, "MB");
    player.tap("loginBtn");
    player.tap("创建角色");
    const Clock::time_point entering = Clock::now();
    player.waitFor("the palace", [&] { return game::Global::GAME_STATUS == game::GameStatus::GAME; });
    row("login_to_palace", msSince(entering), "ms");
}

}  // namespace

int main(int count, char** arguments) try {
    if (count > 1 && std::strcmp(arguments[1], "scene") == 0)
        scene();
    else
        play(count > 1 ? arguments[1] : "bench-pictures");
} catch (const std::exception& fault) {
    std::fprintf(stderr, "bench: %s\n", fault.what());
    return 1;
}
