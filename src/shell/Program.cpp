#include "shell/Program.h"

#include <exception>

#include "kit/display/Png.h"
#include "kit/display/TextField.h"
#include "kit/platform/Files.h"
#include "shell/ShellConfig.h"

namespace shell {
namespace {

constexpr const char* TITLE = "雁岭星戈";

}  // namespace

int play(const Enter& enter) try {
    constexpr int FRAMES_PER_SECOND = 30;
    const ShellConfig& settings = ShellConfig::instance();
    const kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display({.title = TITLE,
                          .width = settings.width,
                          .height = settings.height,
                          .widest = settings.widest,
                          .fullScreen = settings.fullScreen,
                          .isLarge = true,
                          .name = "yanling"},
                         scheduler);
    if (auto icon = kit::readPixels(kit::readFile(kit::programFolder() + "assets/launcher/icon.png").value_or("")))
        display.window().setIcon(icon->width, icon->height, std::move(icon->rgba));
    const std::string font = kit::programFolder() + "assets/fonts/SimHei";  // a system may have no Chinese letters
    kit::registerFont(kit::TextFormat().font, font + ".otf", font + "-Bold.otf");
    const std::shared_ptr<void> entered = enter(display);
    display.run(FRAMES_PER_SECOND);
    return 0;
} catch (const std::exception& fault) {
    kit::showFault(TITLE, fault.what());
    return 1;
}

}  // namespace shell
