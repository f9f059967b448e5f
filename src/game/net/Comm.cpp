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
constexpr int SAYS_SO_EVERY = 3000;
constexpr int LONGEST_WAIT = 30'000, SHORT_PATIENCE = 10'000;
constexpr int HOLDS_AFTER = 60'000;  // ms; a loss after that is a new misfortune
constexpr std::string_view TIME_OUT = "连接服务器超时，请您重新登录游戏……";

std::int64_t now() {
    return kit::Scheduler::current().clock().ticks();
}

std::int64_t wall() {
    return kit::Scheduler::current().clock().wall();
}

// A late answer to it is taken for nothing else.
bool speaksForItself(Comm::Repeated kind) {
    return kind == Comm::UNTIL_TOLD || kind == Comm::AT_ONCE;
}

}  // namespace

Comm& server() {
    static Comm comm;
    return comm;
}

void Comm::initial() {
    removeEventListeners();  // a connection of an earlier login must not speak for this one
    reconnectCount = 0;
    communicator_ = std::make_unique<Communicator>(Global::CURRENT_SERVER, Global::CURRENT_SERVER_PORT);
    addEventListeners();
}

void Comm::send(int id, const Value::List& arguments) {
    if (communicator_) communicator_->sendCommand(id, Coding::instance().encode(id, arguments));
    Global::PRE_SEND_MSG = now();
}

bool Comm::ask(int id, Value::List arguments, Heard heard, Repeated repeated) {
    Queue& queue = queues_[id];
    auto& requests = queue.requests;
    const Value asked = std::move(arguments);
    const auto isSame = [&](const Request& one) { return one.arguments == asked; };
    const bool isOnce = repeated == ONCE || repeated == AT_ONCE;
    if (isOnce && std::any_of(requests.begin(), requests.end(), isSame)) return false;
    if (repeated == UNTIL_TOLD)
        queue.missing.clear();  // the player looks elsewhere, or again
    else
        kit::Stage::hasActed();
    requests.push_back({asked, std::move(heard), repeated});
    if (requests.size() == 1) sendFirst(id);
    return true;
}

void Comm::sendFirst(int id) {
    Queue& queue = queues_[id];
    queue.patience.end();
    if (queue.requests.empty()) return;
    const auto tell = [] { GlobalMessage::showMsg("正在等待服务器……"); };
    const int patience = speaksForItself(queue.requests.front().repeated) ? SHORT_PATIENCE : LONGEST_WAIT;
    kit::Scheduler::current().after(queue.patience, LONG_WAIT, tell);
    kit::Scheduler::current().every(queue.patience, SAYS_SO_EVERY, tell);
    kit::Scheduler::current().after(queue.patience, patience, [this, id] {
        // An answer that came while the machine stood still is heard in this frame.
        kit::Scheduler::current().after(queues_[id].patience, 0, [this, id] { giveUp(id); });
    });
    send(id, queue.requests.front().arguments.items());
}

Comm::Request Comm::answered(int id) {
    Queue& queue = queues_[id];
    if (queue.requests.empty()) {  // late, if it was asked for at all
        const std::deque<Request> late = std::exchange(queue.missing, {});
        return late.empty() ? Request() : late.front();
    }
    Request first = std::move(queue.requests.front());
    queue.requests.pop_front();
    sendFirst(id);
    return first;
}

Value Comm::onItsWay(int id) {
    const auto& requests = queues_[id].requests;
    return requests.empty() ? Value() : requests.front().arguments;
}

bool Comm::awaits(int id) {
    return !queues_[id].requests.empty() || !queues_[id].missing.empty();
}

bool Comm::isAwaited() const {
    return std::ranges::any_of(queues_, [](const auto& one) { return !one.second.requests.empty(); });
}

// A deed may have been done, so only the player can repeat it.
void Comm::loseAnswers() {
    for (auto& [id, queue] : queues_) {
        queue.patience.end();
        for (Request& one : std::exchange(queue.requests, {})) {
            if (one.repeated == UNTIL_TOLD)
                queue.missing.push_back(std::move(one));
            else if (id != NET_COMM_USERINFO)  // which opens each connection
                lostDeeds_.insert(id);
        }
    }
}

bool Comm::hasLostDeed() {
    return std::ranges::any_of(std::exchange(lostDeeds_, {}), [this](int id) { return queues_[id].requests.empty(); });
}

void Comm::askAgain() {
    for (auto& [id, queue] : queues_)
        for (Request& list : std::exchange(queue.missing, {})) {
            list.isSecondTry = false;
            queue.requests.push_back(std::move(list));
            if (queue.requests.size() == 1) sendFirst(id);
        }
}

// What this connection still answers would be taken for the answer to something else.
void Comm::giveUp(int id) {
    Queue& queue = queues_[id];
    Request given = queue.requests.front();
    if (speaksForItself(given.repeated)) {
        const bool isLast = std::exchange(given.isSecondTry, true);
        queue.requests.pop_front();
        if (given.repeated == UNTIL_TOLD) (isLast ? queue.missing : queue.requests).push_back(std::move(given));
        if (isLast) GlobalMessage::showMsg("服务器暂时没有回应，请稍后再看");
        return sendFirst(id);
    }
    const bool wasConnected = isConnected();
    hangUp();
    if (wasConnected) closeHandler();
}

void Comm::hangUp() {
    loseAnswers();
    if (communicator_) communicator_->close();
}

void Comm::reconnect(std::function<void()> inVain) {
    inVain_ = std::move(inVain);
    if (communicator_) communicator_->reconnect();
}

void Comm::addEventListeners() {
    if (!communicator_) return;
    communicator_->listen({
        .connected = [this] { connectHandler(); },
        .disconnected = [this] { closeHandler(); },
        .failed =
            [this](const std::string& reason) {
                if (const auto inVain = std::exchange(inVain_, {})) return inVain();
                connectError(reason);
            },
        .received = [this](int id, std::string_view body) { dataHandler(id, body); },
    });
}

void Comm::removeEventListeners() {
    forget();
    inVain_ = {};
    if (communicator_) communicator_->listen({});
}

void Comm::connectHandler() {
    loseAnswers();
    opened_ = now();
    openedByWall_ = wall();
    ask(NET_COMM_USERINFO, {1});
}

void Comm::closeHandler() {
    loseAnswers();
    if (const auto inVain = std::exchange(inVain_, {})) return inVain();
    const std::int64_t held = std::max(now() - opened_, wall() - openedByWall_);  // ticks stand still in a sleep
    if (held > HOLDS_AFTER) reconnectCount = 0;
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
    inVain_ = {};
    ConnectionQuestion::withdraw();
    CClog("net", "Comm", "receive frome server:{0}", id);
    if (const std::optional<Value> reply = Coding::instance().decode(body)) hear(id, *reply);
}

void Comm::hear(int id, const Value& reply) {
    const Request request = answered(id);
    const Value before = std::exchange(question_, request.arguments);
    const bool hasCommand = passToCommand(id, reply);
    if (request.heard) request.heard(reply);
    if (!hasCommand && request.arguments.isNull()) CClog(LogTag::WARNING, "Comm", "nobody hears message {0}", id);
    question_ = before;
}

}  // namespace game
