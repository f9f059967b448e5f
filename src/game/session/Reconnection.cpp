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

constexpr int NEXT_TRY = 3000, LONGEST_TRY = 20'000;  // ms
constexpr int SAYS_SO_AFTER = 1000, SAYS_SO_EVERY = 3000;
constexpr int ASKS_AFTER = 20'000;  // a machine that wakes up finds its network first

kit::Scope way;      // until the server greets him again
kit::Scope attempt;  // of which it may take several

void comeBack();
void tryNow();

void tryLater() {
    attempt.end();
    kit::Scheduler::current().after(attempt, NEXT_TRY, tryNow);
}

void reopenConnections() {
    server().addEventListeners();
    server().reconnect(attempt.guard(tryLater));
    sendNotification(ChatCommunicatorProxy::RECONNECT_CHAT);
}

void offerRetry(std::string_view why, GlobalAlert::Handler retry, GlobalAlert::Handler leave) {
    ConnectionQuestion::ask({.message = std::string(why),
                             .ok = "重试",
                             .cancel = "退出",
                             .okHandler = std::move(retry),
                             .cancelHandler = std::move(leave)});
}

void askWhetherToGoOn() {
    offerRetry("连接服务器失败。", comeBack, [] {
        CacheObject::instance().login = false;
        CacheObject::instance().save();
        Global::quit();
    });
}

void tryNow() {
    attempt.end();
    server().hangUp();  // a dead line may look open
    kit::Scheduler::current().after(attempt, LONGEST_TRY, tryNow);
    HttpRequstPool::request(loginAddress(UserInfoModel::strUserNameWithoutServer, UserInfoModel::strMD5),
                            attempt.guard([](const std::string&) { reopenConnections(); }), attempt.guard(tryLater));
}

void saySo() {
    if (!ConnectionQuestion::stands()) GlobalMessage::showMsg("网络中断，正在重新连接……");
}

// The tries go on behind the question, which leaves when one of them succeeds.
void comeBack() {
    way.end();
    Global::GAME_STATUS = GameStatus::RECONNECT;
    kit::Scheduler::current().after(way, SAYS_SO_AFTER, saySo);
    kit::Scheduler::current().every(way, SAYS_SO_EVERY, saySo);
    kit::Scheduler::current().every(way, ASKS_AFTER, askWhetherToGoOn);
    tryNow();
}

}  // namespace

void Reconnection::begin() {
    CClog("gameReconnect", "GameCommand", "重新连一次。。。。");
    const bool isOver = ConnectionQuestion::isLastWord();  // also when the machine has slept since
    if (Global::GAME_STATUS != GameStatus::RECONNECT && !isOver) comeBack();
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
    Global::GAME_STATUS = GameStatus::GAME;
    server().askAgain();
    renewPlayer();
    sendNotification(notify::CAME_BACK);
    if (server().hasLostDeed()) GlobalMessage::showMsg("刚才的操作没有等到回应，请核对后再试");
}

void Reconnection::stop() {
    way.end();
    attempt.end();
}

}  // namespace game
