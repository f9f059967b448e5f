#include "features/login/LoginLayer.h"

#include "features/login/AccountForms.h"
#include "features/login/AccountList.h"
#include "features/login/CreateRole.h"
#include "features/login/Login.h"
#include "features/login/ServerList.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/rules/Language.h"

namespace game {

LoginLayer::LoginLayer() : BaseUI({AssetsConstant::LOGIN}) {
    waitsToBeTold = true;
}

std::shared_ptr<LoginScreen> LoginLayer::screen(Screen which) {
    static const std::map<Screen, std::function<std::shared_ptr<LoginScreen>()>> MAKE = {
        {Screen::Title, std::make_shared<Login>},
        {Screen::Register, std::make_shared<Register>},
        {Screen::ServerList, std::make_shared<ServerList>},
        {Screen::CreateRole, std::make_shared<CreateRole>},
        {Screen::LoginDialog, std::make_shared<LoginDialog>},
        {Screen::AccountList, std::make_shared<AccountList>},
    };
    std::shared_ptr<LoginScreen>& kept = screens_[which];
    if (!kept) kept = MAKE.at(which)();
    return kept;
}

void LoginLayer::construct() {
    screens_.erase(Screen::Title);
    current_ = add(screen(Screen::Title));
}

void LoginLayer::show(Screen which, const Value& data) {
    if (!parent()) return;  // the game has begun; a late reply must not cover it
    constructWithAssets(Loading::SCENE);
    if (!constructed()) return;  // the title comes with the pictures
    const std::shared_ptr<LoginScreen> next = screen(which);
    if (next == current_) return;
    if (current_) current_->removeFromParent();
    next->constructWithAssets(which == Screen::CreateRole ? Loading::SCENE : std::string_view());
    current_ = add(next);
    next->shown(data);
}

void LoginLayer::destroy() {
    for (const Screen which : {Screen::Title, Screen::Register, Screen::LoginDialog, Screen::CreateRole})
        if (const auto found = screens_.find(which); found != screens_.end() && found->second->constructed())
            found->second->destroy();
    screens_.clear();  // with the pictures that they still hold
    current_.reset();
    BaseUI::destroy();
}

LoginLayerMediator::LoginLayerMediator(std::shared_ptr<LoginLayer> layer) : Mediator(NAME) {
    using Screen = LoginLayer::Screen;
    static constexpr std::pair<std::string_view, Screen> SCREENS[] = {
        {notify::LOGIN_SHOW, Screen::Title},     {REGISTER_SHOW, Screen::Register},
        {SERVERLIST_SHOW, Screen::ServerList},   {CREATEROLE_SHOW, Screen::CreateRole},
        {LOGINDIALOG_SHOW, Screen::LoginDialog}, {ACCOUNTLIST_SHOW, Screen::AccountList}};
    for (const auto& [notification, screen] : SCREENS)
        on(notification, [layer, shown = screen](const Notification& n) { layer->show(shown, n.body); });
}

void LoginScreen::addLandscape() {
    UIFactory::image(this, {.source = picture("loginBg")})->cover(Global::sceneWidth(), Global::SCENE_HEIGHT);
}

void LoginScreen::addBoard(kit::Sprite& box, const kit::Rect& place, const std::string& title) {
    constexpr float TITLE_Y = 20;
    const auto board = box.add<kit::SlicedImage>(picture("dialogBg"), kit::Rect{30, 70, 320, 220});
    board->x = place.x, board->y = place.y;
    board->setWidth(place.width), board->setHeight(place.height);
    UIFactory::label(
        &box,
        {.text = title, .x = place.x, .y = place.y + TITLE_Y, .width = place.width, .theme = LABEL_YELLOW_CENTER});
}

void LoginScreen::backButton(std::function<void()> back) {
    UIFactory::button(this, {.label = Language::msg("cityBar_btn_back"),
                             .x = Global::SCENE_WIDTH - 110.F,
                             .y = Global::SCENE_HEIGHT - 60,
                             .width = 100,
                             .theme = BUTTON_NAME_GREEN,
                             .onTriggered = std::move(back)});
}

}  // namespace game
