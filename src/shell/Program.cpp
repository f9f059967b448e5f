#include "shell/Program.h"

#include <cstdio>
#include <exception>

#include "shell/ShellConfig.h"

namespace shell {

int play(const Enter& enter) try {
    constexpr int FRAMES_PER_SECOND = 30;
    const ShellConfig& settings = ShellConfig::instance();
    const kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display(
        {.title = "雁岭星戈", .width = settings.width, .height = settings.height, .fullScreen = settings.fullScreen},
        scheduler);
    const std::shared_ptr<void> entered = enter(display);
    display.run(FRAMES_PER_SECOND);
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}

}  // namespace shell
