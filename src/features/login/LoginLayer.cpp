#include "features/login/LoginLayer.h"

#include "features/login/LoginCommand.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Registry.h"

namespace game {

LoginScreen::LoginScreen(std::string_view sheet) : file_(sheet) {
    setAtlases(SheetFile::atlases(sheet));
}

void LoginScreen::lay() {
    UIFactory::image(this, {.source = picture("loginBg")})->cover(Global::sceneWidth(), Global::SCENE_HEIGHT);
    sheet_ = Sheet(*designBox(), SheetFile::items(file_));
    fit();
}

LoginLayer::LoginLayer() : BaseUI({AssetsConstant::LOGIN}) {
    waitsToBeTold = true;
}

void LoginLayer::construct() {
    current_ = add(screens_[titleScreen] = titleScreen());
}

void LoginLayer::show(MakeScreen screen, const Value& data) {
    if (!parent()) return;  // the game has begun; a late reply must not cover it
    constructWithAssets(Loading::SCENE);
    if (!constructed()) return;  // the title comes with the pictures
    std::shared_ptr<LoginScreen>& next = screens_[screen];
    if (!next) next = screen();
    if (next == current_) return;
    current_->removeFromParent();
    next->constructWithAssets(screen == roleCreation ? Loading::SCENE : "");
    current_ = add(next);
    next->shown(data);
}

void LoginLayer::destroy() {
    screens_.clear();  // with the pictures that they still hold
    current_.reset();
    BaseUI::destroy();
}

LoginLayerMediator::LoginLayerMediator(std::shared_ptr<LoginLayer> layer) : Mediator(NAME) {
    const auto shows = [&](std::string_view notification, MakeScreen screen) {
        on(notification, [layer, screen](const Notification& n) { layer->show(screen, n.body); });
    };
    shows(notify::LOGIN_SHOW, titleScreen);
    shows(REGISTER_SHOW, registration);
    shows(SERVERLIST_SHOW, serverList);
    shows(CREATEROLE_SHOW, roleCreation);
    shows(LOGINDIALOG_SHOW, loginForm);
    shows(ACCOUNTLIST_SHOW, accountList);
}

void enterLogin(Registry& game) {
    const auto login = std::make_shared<LoginLayer>();
    game.layer(Game::LOGIN, login);
    game.mediator<LoginLayerMediator>(login);
    game.command<LoginCommand>(LoginCommand::LOGIN_COMMAND);
    game.command<CreateRoleCommand>(CreateRoleCommand::CREATEROLE_COMMAND);
    game.command<RegisterCommand>(RegisterCommand::REGISTER_COMMAND);
}

}  // namespace game
