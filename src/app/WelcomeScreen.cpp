#include "app/WelcomeScreen.h"

#include "game/assets/CCAssets.h"
#include "game/assets/CCloader.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/view/MessageLayer.h"
#include "kit/display/Image.h"
#include "kit/display/Png.h"
#include "kit/display/Tween.h"
#include "kit/platform/Files.h"

namespace game {

WelcomeScreen::WelcomeScreen() {
    const std::string picture = kit::readFile(CCloader::onDisk("/assets/launcher/welcome.png")).value_or("");
    add<kit::Image>(kit::readPng(picture))
        ->cover(static_cast<float>(Global::STAGE_WIDTH), static_cast<float>(Global::STAGE_HEIGHT));
}

void WelcomeScreen::show(std::function<void()> loaded, std::function<void()> callBack) {
    CClog(LogTag::SERVER, "WelcomeScreen", "开始加载初始图片资源");
    CCAssets::Paths files = {CCpath(AssetsConstant::THEME), CCpath(AssetsConstant::UI), CCpath(AssetsConstant::LOGIN),
                             CCpath(std::string(AssetsConstant::NPC) + "/bg/bg")};
    CCAssets::Paths generals;
    for (const int who : MessageLayer::WALKERS)
        generals.push_back(CCpath(std::string(AssetsConstant::GENERALS_RUN) + twice(who)));
    files.insert(files.end(), generals.begin(), generals.end());
    const auto fade = [this, generals, loaded = std::move(loaded), callBack = std::move(callBack)] {
        loaded();
        for (const std::string& file : generals) CCAssets::instance().getAtlas(file);  // they stay for the whole run
        constexpr double SECONDS = 0.2;
        kit::animate(shared_from_this(), {.opacity = 0.f}, {.seconds = SECONDS, .onEnd = [this, callBack] {
                                                                callBack();
                                                                removeFromParent();
                                                            }});
    };
    CCAssets::instance().loadAssets(scope_, files, fade);
}

}  // namespace game
