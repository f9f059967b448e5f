#include "shell/ShellConfig.h"

#include <cstdlib>

#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/base/Resource.h"
#include "kit/platform/Files.h"

namespace shell {
namespace {

void overlay(ShellConfig& settings, std::string_view json) {
    if (const auto values = kit::json::read(json)) kit::fromValue(*values, settings);
}

ShellConfig load() {
    ShellConfig settings;
    overlay(settings, kit::resource("settings.json"));
    const char* own = std::getenv("GAME_SETTINGS");
    if (own) overlay(settings, kit::readFile(own).value_or(""));
    return settings;
}

}  // namespace

const ShellConfig& ShellConfig::instance() {
    static const ShellConfig settings = load();
    return settings;
}

std::string ShellConfig::packOwner() {
    return kit::fromHex(instance().packKey);
}

// The screen's height in scene heights, from which a larger scale begins.
double ShellConfig::scaleRate(int screenHeight) {
    const double ratio = static_cast<double>(screenHeight) / SCENE_HEIGHT;
    if (ratio < 1) return ratio;
    if (ratio > 2) return 2;
    if (ratio > 1.6) return 1.5;
    return ratio > 1.4 ? 1.3 : 1;
}

std::string gameFolder() {
    return kit::storageFolder() + std::string(ShellConfig::APP_NAME) + "/";
}

}  // namespace shell
