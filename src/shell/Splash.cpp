#include "shell/Splash.h"

#include <algorithm>
#include <cmath>

#include "kit/display/Png.h"
#include "kit/platform/Files.h"
#include "shell/ShellConfig.h"

namespace shell {

Splash::Splash(const std::string& file, float screenWidth, float screenHeight)
    : Image(kit::readPng(kit::readFile(file).value_or(""))) {
    if (width() <= 0) return;
    const auto scale = static_cast<float>(ShellConfig::scaleRate(static_cast<int>(screenHeight)));
    scaleX = scaleY = std::max(scale, screenWidth / width());
    x = std::trunc((screenWidth - width()) / 2);
    y = std::trunc((screenHeight - height()) / 2);
}

}  // namespace shell
