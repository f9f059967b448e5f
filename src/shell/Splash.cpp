#include "shell/Splash.h"

#include "kit/display/Png.h"
#include "kit/platform/Files.h"

namespace shell {

Splash::Splash(const std::string& file, float screenWidth, float screenHeight)
    : Image(kit::readPng(kit::readFile(file).value_or(""))) {
    cover(screenWidth, screenHeight);
}

}  // namespace shell
