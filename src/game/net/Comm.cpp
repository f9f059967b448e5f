#include "game/net/Comm.h"

#include <algorithm>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/net/Coding.h"
#include "game/net/Routes.h"

namespace game {
namespace {

constexpr std::string_view TIME_OUT = "连接服务器超时，请您重新登录游戏……";

std::int64_t now() {
    return kit::Scheduler::current().clock().ticks();
}

}  // namespace

Comm& Comm::instance() {
    static Comm comm;
    return comm;
}

void Comm::initial() {
    removeEventListeners();  // a connection of an earlier login must not speak for this one
    communicator_ = std::make_unique<Communicator>(Global::CURRENT_SERVER, Global::CURRENT_SERVER_PORT);
    addEventListeners();
}

void Comm::send(int id, const Value::List& arguments) {
    if (communicator_) communicator_->sendCommand(id, Coding::instance().encode(id, arguments));
    Global::PRE_SEND_MSG = now();
}

void Comm::reconnect() {
    if (communicator_) communicator_->reconnect();
}

void Comm::addEventListeners() {
    if (!communicator_) return;
    communicator_->listen({
        .connected = [this] { connectHandler(); },
        .disconnected = [this] { closeHandler(); },
        .failed = [this](const std::string& reason) { connectError(reason); },
        .received = [this](int id, std::string_view body) { dataHandler(id, body); },
    });
}

void Comm::removeEventListeners() {
    if (communicator_) communicator_->listen({});
}

void Comm::connectHandler() {
    HttpLoading::hide();
    sendCommand(NET_COMM_USERINFO, 1);
}

void Comm::closeHandler() {
    if (++reconnectCount == 1) return sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);
    connectError("SocketDisconnected");
    reconnectCount = 0;
}

void Comm::connectError(std::string_view reason) {
    CClog(LogTag::SERVER, "Comm", "{0}:{1}", TIME_OUT, reason);
    loseConnection();
    HttpLoading::hide();
    if (Global::in_halvex) sendNotification(notify::TANK_LEAVE);
}

void loseConnection() {
    GlobalAlert::show(TIME_OUT, {}, [] { sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME); });
}

void Comm::dataHandler(int id, std::string_view body) {
    Global::PRE_RECEIVE_MSG = now();
    CClog("net", "Comm", "receive frome server:{0}", id);
    const std::optional<Value> reply = Coding::instance().decode(body);
    if (!reply) return;
    for (const Route& route : ROUTES) {
        if (std::find(route.ids.begin(), route.ids.end(), id) == route.ids.end()) continue;
        sendNotification(route.command, route.raw ? Value(body) : *reply,
                         route.type.empty() ? std::to_string(id) : std::string(route.type));
    }
}

}  // namespace game
