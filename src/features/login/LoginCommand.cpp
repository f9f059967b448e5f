#include "features/login/LoginCommand.h"

#include "features/login/ChannelSdk.h"
#include "features/login/LoginLayer.h"
#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/net/RetriedRequest.h"
#include "game/net/HttpRequstPool.h"
#include "game/rules/Language.h"
#include "game/session/Say.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

RetriedRequest attempt;  // a new attempt takes the place of an older one

std::string_view refusalOf(int result) {
    constexpr std::string_view REFUSALS[] = {"loginFailed_tips1", "loginFailed_tips2", "loginFailed_tips3"};
    return result <= -1 && result >= -3 ? REFUSALS[-result - 1] : "loginFailed";
}

void fail(std::string_view key, std::string_view logged) {
    HttpLoading::hide();
    CClog(LogTag::ERROR, "LoginCommand", logged);
    if (!ChannelSdk::instance().isGuest()) sendNotification(LoginLayerMediator::LOGINDIALOG_SHOW);
    say(key);
}

void remember(bool password) {
    CacheObject& cache = CacheObject::instance();
    cache.username = UserInfoModel::strUserNameWithoutServer;
    cache.password = password ? UserInfoModel::strMD5 : "";
    cache.currentServer = Global::CURRENT_SERVER;
    cache.currentServerName = Global::CURRENT_SERVER_NAME;
    cache.currentServerID = Global::CURRENT_SERVER_ID;
    cache.login = true;
    cache.save();
}

void answered(const std::string& text, bool keepsPassword) {
    const Value reply = kit::json::read(text).value_or(Value());
    const int result = reply["result"].integer();
    CClog(LogTag::SERVER, "qarn", "login result:{0}", result);
    if (result != 1) return fail(refusalOf(result), Language::text(refusalOf(result)));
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
    if (Global::CURRENT_SERVER.empty() || Global::CURRENT_SERVER_ID.empty()) return say("regist_tip4");

    HttpLoading::show();
    const auto address = [] {
        std::string made = loginAddress(UserInfoModel::strUserNameWithoutServer, UserInfoModel::strMD5);
        CClog(LogTag::SERVER, "qarn", "login request:[{0}]", made);
        return made;
    };
    attempt.start(
        address, [keeps = body["remember"].boolean()](const std::string& text) { answered(text, keeps); },
        [] { fail("loginFailed", "login failed"); });
}

}  // namespace

LoginCommand::LoginCommand() {
    on(LOGIN, [](const Value& body) { login(body); });
    on(ENTER_GAME, [](const Value&) { server().initial(); });
}

}  // namespace game
