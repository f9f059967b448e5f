#include "launcher/Pictures.h"

#include "kit/display/Png.h"
#include "kit/platform/Files.h"

namespace launcher {

kit::TexturePtr picture(std::string_view name) {
    const std::string file = kit::programFolder() + "assets/launcher/" + std::string(name) + ".png";
    const kit::TexturePtr texture = kit::readPng(kit::readFile(file).value_or(""));
    return texture ? texture : kit::Texture::fromColour(kit::BLACK);
}

}  // namespace launcher
