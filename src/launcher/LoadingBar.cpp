#include "launcher/LoadingBar.h"

#include <cmath>

#include "launcher/Pictures.h"
#include "shell/ShellConfig.h"

namespace launcher {
namespace {

float rate(float stageHeight) {
    return static_cast<float>(shell::ShellConfig::scaleRate(static_cast<int>(stageHeight)));
}

}  // namespace

LoadingBar::LoadingBar(float stageWidth, float stageHeight)
    : LoadingView({.background = picture("loading"),
                   .band = picture("band"),
                   .frame = picture("frame"),
                   .bar = picture("bar"),
                   .glow = picture("glow")},
                  stageWidth / rate(stageHeight), "请保持在wifi环境下进行下载") {
    scaleX = scaleY = rate(stageHeight);
    y = std::floor((stageHeight - shell::ShellConfig::SCENE_HEIGHT * scaleY) / 2);
}

}  // namespace launcher
