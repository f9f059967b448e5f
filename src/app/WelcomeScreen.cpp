#include "app/WelcomeScreen.h"

#include "game/assets/CCAssets.h"
#include "game/assets/CCloader.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/view/MessageLayer.h"
#include "kit/display/Image.h"
#include "kit/display/Tween.h"

namespace game {

WelcomeScreen::WelcomeScreen() {
    add<kit::Image>(CCloader::picture("/assets/launcher/welcome.png"))
        ->cover(static_cast<float>(Global::STAGE_WIDTH), static_cast<float>(Global::STAGE_HEIGHT));
}

void WelcomeScreen::show(std::function<void()> loaded, std::function<void()> callBack) {
    CClog(LogTag::SERVER, "WelcomeScreen", "开始加载初始图片资源");
    CCAssets::Paths generals;
    for (const int who : MessageLayer::WALKERS) generals.push_back(CCpath(AssetsConstant::GENERALS_RUN, who));
    const auto fade = [this, generals, loaded = std::move(loaded), callBack = std::move(callBack)] {
        loaded();
        for (const std::string& file : generals) CCAssets::instance().getAtlas(file);  // they stay for the whole run
        callBack();                                                                    // what comes next shines through
        constexpr double SECONDS = 0.2;
        kit::animate(shared_from_this(), {.opacity = 0.f},
                     {.seconds = SECONDS, .onEnd = [this] { removeFromParent(); }});
    };
    CCAssets::Paths files = generals;
    for (const std::string_view atlas : {AssetsConstant::THEME, AssetsConstant::UI, AssetsConstant::LOGIN})
        files.push_back(CCpath(atlas));
    CCAssets::instance().loadAssets(scope_, files, fade);
}

}  // namespace game
