#include "launcher/Pictures.h"

#include "kit/display/Png.h"
#include "kit/platform/Files.h"

namespace launcher {

std::string pictureFile(std::string_view name) {
    return kit::programFolder() + "assets/launcher/" + std::string(name) + ".png";
}

kit::TexturePtr picture(std::string_view name) {
    return kit::readPng(kit::readFile(pictureFile(name)).value_or(""));
}

}  // namespace launcher
