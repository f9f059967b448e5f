#include "game/app/WelcomeScreen.h"

#include <algorithm>
#include <cmath>

#include "game/assets/CCAssets.h"
#include "game/assets/CCloader.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "kit/display/Image.h"
#include "kit/display/Png.h"
#include "kit/display/Tween.h"
#include "kit/platform/Files.h"

namespace game {

WelcomeScreen::WelcomeScreen() {
    const std::string file = CCloader::onDisk("/assets/launcher/welcome.png");
    const auto splash = add<kit::Image>(kit::readPng(kit::readFile(file).value_or("")));
    const auto width = static_cast<float>(Global::STAGE_WIDTH), height = static_cast<float>(Global::STAGE_HEIGHT);
    const auto scale = static_cast<float>(Global::SCALE_RATE);
    if (splash->width() <= 0) return;
    splash->scaleX = splash->scaleY = std::max(scale, width / splash->width());
    splash->x = std::trunc((width - splash->width()) / 2);
    splash->y = std::trunc((height - splash->height()) / 2);
}

void WelcomeScreen::show(std::function<void()> loaded, std::function<void()> callBack) {
    CClog(LogTag::SERVER, "WelcomeScreen", "开始加载初始图片资源");
    const auto figure = [](int who) { return CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(who)); };
    const auto fade = [this, loaded = std::move(loaded), callBack = std::move(callBack)] {
        loaded();
        constexpr double SECONDS = 0.2;
        kit::animate(shared_from_this(), {.opacity = 0.f}, {.seconds = SECONDS, .onEnd = [this, callBack] {
                                                                callBack();
                                                                removeFromParent();
                                                            }});
    };
    CCAssets::instance().loadAssets(
        scope_,
        {CCpath(AssetsConstant::THEME), CCpath(AssetsConstant::UI), CCpath(AssetsConstant::LOGIN),
         CCpath(std::string(AssetsConstant::NPC) + "/bg/bg"), figure(1), figure(23), figure(15)},
        fade);
}

}  // namespace game
