#pragma once

#include <map>

#include "game/core/AppFacade.h"
#include "game/view/BaseUI.h"

namespace game {

class LoginScreen;

// The road from the icon to the game: one screen at a time.
class LoginLayer : public BaseUI {
public:
    LoginLayer();

    enum class Screen { Title, Register, ServerList, CreateRole, LoginDialog, AccountList };
    void show(Screen screen, const Value& data);
    void destroy() override;

protected:
    void construct() override;

private:
    std::shared_ptr<LoginScreen> screen(Screen which);

    std::map<Screen, std::shared_ptr<LoginScreen>> screens_;  // kept, but for the title
    std::shared_ptr<LoginScreen> current_;
};

class LoginLayerMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "LOGIN_LAYER_MEDIATOR";
    static constexpr std::string_view REGISTER_SHOW = "REGISTER_SHOW", SERVERLIST_SHOW = "SERVERLIST_SHOW",
                                      CREATEROLE_SHOW = "CREATEROLE_SHOW", LOGINDIALOG_SHOW = "LOGINDIALOG_SHOW",
                                      ACCOUNTLIST_SHOW = "ACCOUNTLIST_SHOW";

    explicit LoginLayerMediator(std::shared_ptr<LoginLayer> layer);
};

// A screen of the road that is told what has changed while it was away.
class LoginScreen : public BaseUI {
public:
    using BaseUI::BaseUI;
    virtual void shown(const Value& data) { static_cast<void>(data); }  // it takes the place of another

protected:
    static constexpr float WIDTH = 960, HEIGHT = 640;  // of the design

    void addLandscape();  // the mountains behind all these screens
    void addBoard(kit::Sprite& box, const kit::Rect& place, const std::string& title);
    void backButton(std::function<void()> back);  // in the corner of the screen
};

}  // namespace game
