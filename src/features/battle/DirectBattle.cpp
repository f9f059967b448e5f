#include "features/battle/DirectBattle.h"

#include "features/battle/GameWorld.h"
#include "game/assets/CCAssets.h"
#include "game/assets/CCloader.h"
#include "game/battle/Arena.h"
#include "game/battle_hud/BattleHud.h"
#include "game/core/Global.h"
#include "game/view/MusicPlayer.h"

namespace game {

DirectBattle::DirectBattle(kit::Display& display) : display_(display), input_(display.window(), display.stage()) {
    display_.onEvent = [this](const kit::WindowEvent& event) {
        event.kind == kit::WindowEvent::Kind::Close ? display_.stop() : input_.take(event);
    };
    AssetsConstant::initAssetsScale();
    kit::registerFont(std::string(Global::FONT_NAME), CCloader::onDisk("/assets/fonts/SimHei.otf"),
                      CCloader::onDisk("/assets/fonts/SimHei-Bold.otf"));
    Global::fitScreen(display_.window().width(), display_.window().height());
    display_.setTextScale(static_cast<float>(Global::SCALE_RATE));
    MusicPlayer::setConfig(0, 0);
    CCAssets::instance().loadAssets(scope_, {CCpath(AssetsConstant::THEME), CCpath(AssetsConstant::UI)},
                                    [this] { begin(); });
}

DirectBattle::~DirectBattle() {
    display_.onEvent = {};
    display_.stage().removeAll();
}

void DirectBattle::begin() {
    theme_ = std::make_unique<QARNTheme>(display_.stage());
    BattleOverlay::make = [] { return std::make_shared<BattleHud>(); };
    const auto world = display_.stage().add<GameWorld>(directBattle());
    world->fit();
    world->constructWithAssets();
}

}  // namespace game
