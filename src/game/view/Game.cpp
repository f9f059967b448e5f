#include "game/view/Game.h"

#include "game/assets/CCAssets.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"

namespace game {

Game::Game() {
    for (auto& layer : layers_) layer = add<PlainLayer>();
    clipToScene();
}

void Game::setLayer(Layer which, std::shared_ptr<BaseUI> layer) {
    remove(*layers_[which]);
    insert(layer, which);
    layers_[which] = std::move(layer);
}

void Game::clipToScene() {
    const float height = static_cast<float>(Global::SCENE_HEIGHT * Global::SCALE_RATE);
    clip = kit::Rect{0, (static_cast<float>(Global::STAGE_HEIGHT) - height) / 2,
                     static_cast<float>(Global::STAGE_WIDTH), height};
}

GameMediator::GameMediator(std::shared_ptr<Game> game) : Mediator(NAME), game_(std::move(game)) {
    on(ENTER_GAME, [this](const Notification&) { enterGame(); });
    on(SHOW_LOGIN_LAYER, [this](const Notification&) { showLogin(); });
    on(notify::FORGET_PLAYER, [this](const Notification&) {
        for (const auto& forget : forgets_) forget();
    });
}

void GameMediator::enterGame() {
    const auto& login = game_->layer(Game::LOGIN);
    login->removeFromParent();
    login->destroy();
    const auto build = [this] {
        CClog(LogTag::SERVER, "GameMediator", "进入游戏成功");
        for (const Game::Layer layer : {Game::SCENE, Game::OPERATOR, Game::DIALOG, Game::CHAT})
            game_->layer(layer)->constructWithAssets();
    };
    CCAssets::instance().loadAssets(
        entering_, {CCpath(AssetsConstant::OPERATOR), CCpath(AssetsConstant::PALACE_BG), CCpath(AssetsConstant::HEAD)},
        build, Loading::SCENE);
}

void GameMediator::showLogin() {
    entering_.end();
    game_->layer(Game::SCENE)->destroy();
    const auto& login = game_->layer(Game::LOGIN);
    if (!login->parent()) game_->insert(login, Game::LOGIN);
    sendNotification(notify::LOGIN_SHOW);
    Global::GAME_STATUS = GameStatus::RESET;
}

}  // namespace game
