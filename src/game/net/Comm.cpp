#include "game/net/Comm.h"

#include <algorithm>
#include <utility>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/net/Coding.h"
#include "game/net/ConnectionQuestion.h"
#include "game/net/Routes.h"

namespace game {
namespace {

constexpr int LONG_WAIT = 1000;  // ms for one answer, until the player hears that his tap was felt
constexpr int LONGEST_WAIT = 30'000;
constexpr int HOLDS_AFTER = 60'000;  // ms; a loss after that is a new misfortune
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

bool Comm::ask(int id, Value::List arguments, Heard heard, Repeated repeated) {
    auto& requests = queues_[id].requests;
    const Value asked = std::move(arguments);
    const auto isSame = [&](const Request& one) { return one.arguments == asked; };
    if (repeated == ONCE && std::any_of(requests.begin(), requests.end(), isSame)) return false;
    requests.push_back({asked, std::move(heard), repeated == UNTIL_TOLD});
    if (requests.size() == 1) sendFirst(id);
    return true;
}

void Comm::sendFirst(int id) {
    Queue& queue = queues_[id];
    queue.patience.end();
    queue.isLost = false;
    if (queue.requests.empty()) return;
    kit::Scheduler::current().after(queue.patience, LONG_WAIT, [] { GlobalMessage::showMsg("正在等待服务器…"); });
    kit::Scheduler::current().after(queue.patience, LONGEST_WAIT, [this] { giveUp(); });
    send(id, queue.requests.front().arguments.items());
}

Comm::Request Comm::answered(int id) {
    auto& requests = queues_[id].requests;
    if (requests.empty()) return {};
    Request first = std::move(requests.front());
    requests.pop_front();
    sendFirst(id);
    return first;
}

Value Comm::onItsWay(int id) const {
    const auto queue = queues_.find(id);
    return queue == queues_.end() || queue->second.requests.empty() ? Value()
                                                                    : queue->second.requests.front().arguments;
}

void Comm::forget() {
    queues_.clear();
}

// A deed may have been done, so only the player can repeat it.
void Comm::loseAnswers() {
    for (auto& [id, queue] : queues_) {
        queue.patience.end();
        std::erase_if(queue.requests, [](const Request& one) { return !one.isList; });
        queue.isLost = !queue.requests.empty();
    }
}

void Comm::askAgain() {
    for (auto& [id, queue] : queues_)
        if (queue.isLost) sendFirst(id);
}

// What this connection still answers would be taken for the answer to something else.
void Comm::giveUp() {
    const bool wasConnected = isConnected();
    hangUp();
    if (wasConnected) closeHandler();
}

void Comm::hangUp() {
    loseAnswers();
    if (communicator_) communicator_->close();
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
    forget();
    if (communicator_) communicator_->listen({});
}

void Comm::connectHandler() {
    loseAnswers();
    opened_ = now();
    HttpLoading::hide();
    ask(NET_COMM_USERINFO, {1});
}

void Comm::closeHandler() {
    loseAnswers();
    if (now() - opened_ > HOLDS_AFTER) reconnectCount = 0;
    if (++reconnectCount == 1) return sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);
    connectError("SocketDisconnected");
    reconnectCount = 0;
}

void Comm::connectError(std::string_view reason) {
    CClog(LogTag::SERVER, "Comm", "{0}:{1}", TIME_OUT, reason);
    ConnectionQuestion::tell(TIME_OUT);
    HttpLoading::hide();
    if (Global::in_halvex) sendNotification(notify::TANK_LEAVE);
}

void Comm::dataHandler(int id, std::string_view body) {
    Global::PRE_RECEIVE_MSG = now();
    CClog("net", "Comm", "receive frome server:{0}", id);
    if (const std::optional<Value> reply = Coding::instance().decode(body)) hear(id, *reply);
}

void Comm::hear(int id, const Value& reply) {
    const Request request = answered(id);
    const Value before = std::exchange(question_, request.arguments);
    for (const Route& route : ROUTES) {
        if (std::find(route.ids.begin(), route.ids.end(), id) == route.ids.end()) continue;
        sendNotification(route.command, reply, route.type.empty() ? std::to_string(id) : std::string(route.type));
    }
    if (request.heard) request.heard(reply);
    question_ = before;
}

}  // namespace game
