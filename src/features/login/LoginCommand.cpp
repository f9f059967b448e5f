/*
 * Answers the commands for logging in, making a role and making an account. Each builds an
 * address, starts the shared request and goes by the result in the reply, where 1 is success. A
 * new account leads to logIn(), a login without a role to the role screen, and a new role to
 * ENTER_GAME, which calls server().initial(). HttpLoading covers the screen once a request is to
 * start, and refuse() takes the cover away before it tells the player why he cannot go on.
 */
#include "features/login/LoginCommand.h"

#include "features/login/ChannelSdk.h"
#include "features/login/LoginLayer.h"
#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/net/HttpRequstPool.h"
#include "game/net/RetriedRequest.h"
#include "game/rules/Language.h"
#include "game/session/Say.h"
#include "kit/base/Digest.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"
#include "shell/ShellConfig.h"

namespace game {
namespace {

RetriedRequest request;  // a new one takes the place of an older one

// A reply that is no JSON becomes an empty Value, so the callers need no case of their own for it.
Value read(const std::string& reply) {
    return kit::json::read(reply).value_or(Value());
}

void refuse(std::string_view key) {
    HttpLoading::hide();
    say(key);
}

// login() must have filled UserInfoModel before; enterOwnRole() relies on that too.
std::string ownLogin() {
    return loginAddress(UserInfoModel::strUserNameWithoutServer, UserInfoModel::strMD5);
}

// ---- the login

std::string_view refusalOf(int result) {
    // A result of -1 is entry 0 and -3 is entry 2; 0, -4 and whatever else lies outside gets the
    // general message.
    constexpr std::string_view REFUSALS[] = {"loginFailed_tips1", "loginFailed_tips2", "loginFailed_tips3"};
    return result <= -1 && result >= -3 ? REFUSALS[-result - 1] : "loginFailed";
}

// A guest has no name or password to type, so he gets the message without the form.
void loginFailed(std::string_view key, std::string_view logged) {
    CClog(LogTag::ERROR, "LoginCommand", logged);
    if (!ChannelSdk::instance().isGuest()) sendNotification(LoginLayerMediator::LOGINDIALOG_SHOW);
    refuse(key);
}

void remember(bool password) {
    CacheObject& cache = CacheObject::instance();
    cache.username = UserInfoModel::strUserNameWithoutServer;
    // The empty text also overwrites a password that was kept earlier.
    cache.password = password ? UserInfoModel::strMD5 : "";
    cache.currentServer = Global::CURRENT_SERVER;
    cache.currentServerName = Global::CURRENT_SERVER_NAME;
    cache.currentServerID = Global::CURRENT_SERVER_ID;
    cache.login = true;
    cache.save();
}

void loggedIn(const std::string& text, bool keepsPassword) {
    const Value reply = read(text);
    const int result = reply["result"].integer();
    CClog(LogTag::SERVER, "qarn", "login result:{0}", result);
    if (result != 1) return loginFailed(refusalOf(result), Language::text(refusalOf(result)));
    // Comes before the question of a role, so the login is kept even when the player leaves while
    // making one.
    remember(keepsPassword);
    if (reply["role_exist"].integer() == 1) {
        CClog(LogTag::ERROR, "LoginCommand", "loginSuccess");
        return server().initial();
    }
    HttpLoading::hide();
    sendNotification(LoginLayerMediator::CREATEROLE_SHOW);
}

void login(const Value& body) {
    UserInfoModel::strUserName = UserInfoModel::strUserNameWithoutServer = Global::QWusername;
    UserInfoModel::strMD5 = kit::lowerCase(Global::QWtoken);
    // Tested before the cover goes up, so leaving here has nothing to take down.
    if (Global::CURRENT_SERVER.empty() || Global::CURRENT_SERVER_ID.empty()) return say("regist_tip4");

    HttpLoading::show();
    const auto address = [] {
        std::string made = ownLogin();
        CClog(LogTag::SERVER, "qarn", "login request:[{0}]", made);
        return made;
    };
    // The wish to keep the password is copied out of body now, since the reply comes later.
    request.start(
        address, [keeps = body["remember"].boolean()](const std::string& text) { loggedIn(text, keeps); },
        [] { loginFailed("loginFailed", "login failed"); });
}

// ---- a role

std::string roleAddress() {
    std::string address = webAddress(Global::CURRENT_SERVER, "/entry/create",
                                     {{"servid", Global::CURRENT_SERVER_ID},
                                      {"username", UserInfoModel::strUserName},
                                      {"password", UserInfoModel::strMD5},
                                      {"nickname", UserInfoModel::strNickName},
                                      {"gtype", std::to_string(UserInfoModel::captainType)},
                                      {"cp_name", std::string(Global::CP_NAME)},
                                      {"time", deviceTime()}});
    CClog(LogTag::SERVER, "CreateRoleCommand", "createRole request:{0}", address);
    return address;
}

void refuseRole(std::string_view key) {
    CClog("createRole", "CreateRoleCommand", Language::text(key));
    refuse(key);
}

void enter() {
    sendNotification(LoginCommand::LOGIN_COMMAND, {}, LoginCommand::ENTER_GAME);
}

// He may have a role already, whose making was never answered: then he plays with that.
void enterOwnRole(std::string_view otherwise) {
    // Asks with the login address and looks only at role_exist; without a role the player reads
    // the first refusal after all. The view in otherwise lasts until then because the callers pass
    // literals.
    const auto known = [otherwise](const std::string& text) {
        read(text)["role_exist"].integer() == 1 ? enter() : refuseRole(otherwise);
    };
    request.start(ownLogin, known, [otherwise] { refuseRole(otherwise); });
}

void roleMade(const std::string& text) {
    constexpr int REFUSED_NAME = -2, TAKEN_NAME = -6;
    const Value code = read(text)["result"];
    // Without a number the result is 0, which is neither success nor a known refusal and so leads
    // to enterOwnRole().
    const int result = code.isNumber() ? code.integer() : 0;
    CClog(LogTag::SERVER, "CreateRoleCommand", "createRole result：{0}", result);
    if (result == REFUSED_NAME) return refuseRole("createRole_tips_3");
    // A taken name may be the player's own from an earlier try, so the login is asked first. If it
    // knows no role, -6 ends as createRole_tips_5 and, say, -1 as createRole_tips_2.
    if (result != 1) return enterOwnRole(result == TAKEN_NAME ? "createRole_tips_5" : "createRole_tips_2");
    CClog("createRole", "CreateRoleCommand", Language::text("createRole_tips_1"));
    enter();
}

// ---- an account

std::string accountAddress(const Value& account) {
    std::string address = webAddress(Global::CURRENT_REGISTER_SERVER, "/role/reg",
                                     {{"username", account["username"].text()},
                                      {"password", kit::md5(account["password"].text())},
                                      {"time", deviceTime()},
                                      {"cp_name", std::string(Global::CP_NAME)}});
    CClog(LogTag::SERVER, "RegisterCommand", "regist request:{0}", address);
    return address;
}

void accountMade(const Value& account, const std::string& text) {
    const int result = read(text)["result"].integer();
    CClog(LogTag::SERVER, "RegisterCommand", "regist result:{0}", result);
    if (result == -1) CClog("Register", "RegisterCommand", Language::text("register_tips_1"));
    if (result != 1) return refuse(result == -1 ? "register_tips_1" : "registerFailed");
    HttpLoading::hide();  // the login covers the screen itself, if it can begin
    // Must come before logIn(): login() takes the server from Global, not from the command's body.
    Global::chooseServer(account["server"].text(), account["serverName"].text(), account["serverID"].text());
    const std::string &name = account["username"].text(), &password = account["password"].text();
    sendNotification(LoginLayerMediator::LOGIN_UPDATE, {{"userName", name}, {"password", password}});
    logIn(name, password, true);
}

}  // namespace

LoginCommand::LoginCommand() {
    on(LOGIN, [](const Value& body) { login(body); });
    on(ENTER_GAME, [](const Value&) { server().initial(); });
}

CreateRoleCommand::CreateRoleCommand() {
    on(CREATE, [](const Value& role) {
        // roleAddress() takes no arguments and reads these two fields, so they are set before the
        // start.
        UserInfoModel::strNickName = role["roleName"].text();
        UserInfoModel::captainType = role["genCaptain"].integer();
        HttpLoading::show();
        request.start(roleAddress, roleMade, [] {
            CClog(LogTag::SERVER, "CreateRoleCommand", "createRole failed");
            refuseRole("createRole_tips_6");
        });
    });
}

RegisterCommand::RegisterCommand() {
    on(REGISTER, [](const Value& account) {
        const shell::ShellConfig& settings = shell::ShellConfig::instance();
        // The empty prefix is ruled out first, since find() would discover it in any address.
        // Otherwise the prefix may stand anywhere in the text.
        const bool isDevelopment = !settings.developmentPrefix.empty() &&
                                   account["server"].text().find(settings.developmentPrefix) != std::string::npos;
        if (isDevelopment) Global::CURRENT_REGISTER_SERVER = settings.developmentAccountService;
        HttpLoading::show();
        // Both callbacks own a copy of account, as they may run after this handler has returned.
        request.start([account] { return accountAddress(account); },
                      [account](const std::string& text) { accountMade(account, text); },
                      [] {
                          CClog(LogTag::ERROR, "RegisterCommand", "regist failed");
                          sendNotification(LoginLayerMediator::REGISTER_SHOW, 0);
                          refuse("registerFailed");
                      });
    });
}

// Only sends the command, and LoginCommand does the rest; remember decides whether the password is
// kept after a success.
void logIn(const std::string& username, const std::string& password, bool remember) {
    sendNotification(LoginCommand::LOGIN_COMMAND,
                     {{"username", username}, {"password", password}, {"remember", remember}}, LoginCommand::LOGIN);
}

}  // namespace game
