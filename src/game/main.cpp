#include <cstdio>
#include <exception>

#include "game/app/qarn.h"
#include "game/core/Global.h"
#include "game/core/Settings.h"

int main() try {
    const game::Settings& settings = game::Settings::instance();
    const kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display(
        {.title = "雁岭星戈", .width = settings.width, .height = settings.height, .fullScreen = settings.fullScreen},
        scheduler);
    game::qarn entry(display);
    entry.initial();
    display.run(game::Global::FPS);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
