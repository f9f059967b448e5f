#include "game/session/Reconnection.h"

#include <utility>

#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/net/ConnectionQuestion.h"
#include "game/net/HttpRequstPool.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/GameCommand.h"
#include "game/session/InitialCommand.h"

namespace game {
namespace {

constexpr int TRY_AGAIN_AFTER = 60'000;  // ms, when a try has ended without a word

kit::Scope way;

void comeBack();

void reopenConnections() {
    server().addEventListeners();
    server().reconnect();
    sendNotification(ChatCommunicatorProxy::RECONNECT_CHAT);
}

void offerRetry(std::string_view why, GlobalAlert::Handler retry, GlobalAlert::Handler leave) {
    ConnectionQuestion::ask({.message = std::string(why),
                             .ok = "重试",
                             .cancel = "退出",
                             .okHandler = std::move(retry),
                             .cancelHandler = std::move(leave)});
}

void loginFailed() {
    offerRetry("连接服务器失败。", comeBack, [] {
        CacheObject::instance().login = false;
        CacheObject::instance().save();
        Global::quit();
    });
}

void logInAgain() {
    HttpRequstPool::request(loginAddress(UserInfoModel::strUserNameWithoutServer, UserInfoModel::strMD5),
                            way.guard([](const std::string&) { reopenConnections(); }), way.guard(loginFailed));
}

void comeBack() {
    way.end();
    Global::GAME_STATUS = GameStatus::RECONNECT;
    server().hangUp();  // a dead line may look open
    kit::Scheduler::current().every(way, TRY_AGAIN_AFTER, [] {
        if (Global::GAME_STATUS == GameStatus::RECONNECT && !ConnectionQuestion::stands()) logInAgain();
    });
    logInAgain();
}

}  // namespace

void Reconnection::begin() {
    CClog("gameReconnect", "GameCommand", "重新连一次。。。。");
    if (Global::GAME_STATUS != GameStatus::RECONNECT) comeBack();
}

void Reconnection::askWhetherToWait() {
    const auto retry = [] {
        if (Global::in_halvex && !Global::inTeach) leaveBattle();
        comeBack();
    };
    offerRetry("网络延迟，请检查您的网络环境", retry,
               [] { sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME); });
}

void Reconnection::arrive() {
    way.end();
    Global::GAME_STATUS = GameStatus::GAME;
    server().askAgain();
    renewPlayer();
    sendNotification(notify::CAME_BACK);
}

void Reconnection::stop() {
    way.end();
}

}  // namespace game
