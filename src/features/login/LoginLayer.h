#pragma once

#include "game/core/CacheObject.h"
#include "game/sheets/Sheet.h"
#include "game/view/BaseUI.h"
#include "kit/controls/TextInput.h"

namespace game {

// One screen of the road from the icon to the game, before its mountains: a file of data/screens/login.
class LoginScreen : public BaseUI {
public:
    explicit LoginScreen(std::string_view sheet);
    virtual void shown(const Value& data) { static_cast<void>(data); }  // it takes the place of another

protected:
    void lay();

    Sheet sheet_;

private:
    std::string file_;
};

using MakeScreen = std::shared_ptr<LoginScreen> (*)();
std::shared_ptr<LoginScreen> titleScreen(), loginForm(), registration(), serverList(), accountList(), roleCreation();

// Shows one of them at a time.
class LoginLayer : public BaseUI {
public:
    LoginLayer();

    void show(MakeScreen screen, const Value& data);
    void destroy() override;

protected:
    void construct() override;

private:
    std::map<MakeScreen, std::shared_ptr<LoginScreen>> screens_;
    std::shared_ptr<LoginScreen> current_;
};

class LoginLayerMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "LOGIN_LAYER_MEDIATOR";
    static constexpr std::string_view REGISTER_SHOW = "REGISTER_SHOW", SERVERLIST_SHOW = "SERVERLIST_SHOW",
                                      CREATEROLE_SHOW = "CREATEROLE_SHOW", LOGINDIALOG_SHOW = "LOGINDIALOG_SHOW",
                                      ACCOUNTLIST_SHOW = "ACCOUNTLIST_SHOW";

    // What the screens hear while others are shown.
    static constexpr std::string_view LOGIN_UPDATE = "LOGIN_UPDATE";                // body: userName, password
    static constexpr std::string_view SERVER_UPDATE = "SERVER_UPDATE";              // body: the chosen server's name
    static constexpr std::string_view ACCOUNT_UPDATE = "ACCOUNT_UPDATE";            // body: a SavedAccount
    static constexpr std::string_view REGISTSERVER_UPDATE = "REGISTSERVER_UPDATE";  // body: server, ip, serverid
    static constexpr std::string_view SERVERLIST_XMLLOAD = "SERVERLIST_XMLLOAD";    // a new list has come

    explicit LoginLayerMediator(std::shared_ptr<LoginLayer> layer);
};

// The body of SERVERLIST_SHOW: who opens the list, and is shown again when a server is chosen.
enum ServerListOpener { FROM_LOGIN = 1, FROM_REGISTRATION, FROM_TITLE };

// "s9——s16": the servers stand in groups of eight.
inline constexpr std::size_t SERVER_GROUP = 8;
std::string serverGroup(const std::vector<ServerInfo>& servers, std::size_t group);

// Takes a role off the list with every password of the account on this device, also that of the login which the game
// would offer again.
void forgetAccount(const SavedAccount& account);

// A nickname takes only what can be drawn, and of that as much as is not too heavy: one for each Latin letter and digit
// and two for everything else.
void limitNickname(kit::TextInput& field);

}  // namespace game
