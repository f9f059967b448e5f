#include "Bench.h"
#include "Player.h"
#include "launcher/qarnShell.h"

void measureLauncher(const std::string& pictures) {
    Player player(pictures, {.enter = launcher::qarnShell::launch});
    player.hurries = false;
    player.wait(0);
    const Stopwatch start;
    player.lookFor("loginBtn");
    row("launcher_to_login", start.ms(), "ms");
}
