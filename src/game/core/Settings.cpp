#include "game/core/Settings.h"

#include <cstdlib>

#include "kit/base/Json.h"
#include "kit/base/Record.h"
#include "kit/base/Resource.h"
#include "kit/platform/Files.h"

namespace game {
namespace {

void overlay(Settings& settings, std::string_view json) {
    if (const auto values = kit::json::read(json)) kit::fromValue(*values, settings);
}

Settings load() {
    Settings settings;
    overlay(settings, kit::resource("settings.json"));
    const char* own = std::getenv("GAME_SETTINGS");
    if (own) overlay(settings, kit::readFile(own).value_or(""));
    return settings;
}

}  // namespace

const Settings& Settings::instance() {
    static const Settings settings = load();
    return settings;
}

}  // namespace game
