#include "launcher/Pictures.h"

#include "kit/display/Png.h"
#include "kit/platform/Files.h"
#include "shell/ShellConfig.h"

namespace launcher {

namespace {

std::map<std::string, bool> updated;

std::string pathOf(std::string_view name) {
    return "assets/launcher/" + std::string(name) + ".png";
}

kit::TexturePtr read(const std::string& file) {
    return kit::readPng(kit::readFile(file).value_or(""));
}

}  // namespace

void useUpdates(const shell::ShellCacheObject& state) {
    updated = state.loadedAssets;
}

std::string pictureFile(std::string_view name) {
    return kit::programFolder() + pathOf(name);
}

kit::TexturePtr picture(std::string_view name) {
    kit::TexturePtr found;
    if (updated.contains("/" + pathOf(name))) found = read(shell::gameFolder() + pathOf(name));
    return found ? found : read(pictureFile(name));
}

}  // namespace launcher
