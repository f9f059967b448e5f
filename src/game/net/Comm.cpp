#include "game/net/Comm.h"

#include <algorithm>
#include <utility>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/net/Coding.h"
#include "game/net/ConnectionQuestion.h"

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
    if (repeated == UNTIL_TOLD) queue.missing.clear();  // the player looks elsewhere, or again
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
    kit::Scheduler::current().after(queue.patience, patience, [this, id] { giveUp(id); });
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

// A deed may have been done, so only the player can repeat it.
void Comm::loseAnswers() {
    for (auto& [id, queue] : queues_) {
        queue.patience.end();
        for (Request& one : std::exchange(queue.requests, {}))
            if (one.repeated == UNTIL_TOLD) queue.missing.push_back(std::move(one));
    }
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

namespace {

// Which command hears the replies of which messages.
struct Route {
    std::string_view command;
    std::vector<int> ids;
    std::string_view type = {};  // of the notification, where it is not the id
};

// clang-format off
const std::vector<Route> ROUTES = {
    {.command = "USERINFO_COMMAND", .ids = {1, 167, 192}},
    {.command = "INTIAL_COMM", .ids = {2, 3, 5, 9, 10, 19, 22, 33, 40, 48, 59, 80, 152, 222}},
    {.command = "COMMANDROOM_COMMAND",
     .ids = {23, 24, 25, 26, 27, 28, 32, 36, 37, 38, 41, 42, 46, 47, 50, 51,
             52, 86, 154, 155, 156, 160, 170, 188, 204, 205, 219, 220, 221, 231, 236, 237}},
    {.command = "HALVEXNPCMAP_COMMAND", .ids = {60, 183, 189}},
    {.command = "CAPTUE_COMMAND", .ids = {199, 203}},
    {.command = "HALVEXLEVELSELECT_COMMAND", .ids = {61, 73, 74, 90, 91, 179}},
    {.command = "TURNBASEDSCREEN_COMMAND",
     .ids = {87, 88, 89, 191, 197, 202, 206, 207, 230, 232, 233, 234, 235, 238, 243}},
    {.command = "ZOVADIZIZRESULT_COMMAND", .ids = {186, 187, 216, 225, 226, 227}},
    {.command = "HALVEXTEAM_COMMAND",
     .ids = {62, 63, 64, 65, 66, 67, 68, 69, 70, 71, 72, 161, 162, 163, 164, 165, 196, 239, 242}},
    {.command = "PROP_COMMAND", .ids = {11, 13, 14, 15, 17, 44, 53, 139, 141, 142, 143, 157, 168, 169, 198, 224}},
    {.command = "equip_command", .ids = {45}, .type = "equip_refresh"},
    {.command = "equip_command", .ids = {171}},
    {.command = "intensifyfurnace_command", .ids = {43}, .type = "intensifyfurnace_equip_artifice"},
    {.command = "TASK_COMMAND", .ids = {56, 57, 58}},
    {.command = "RECRUITING_COMMAND",
     .ids = {29, 30, 31, 34, 35, 39, 49, 54, 55, 153, 158, 159, 212, 213, 214, 215}},
    {.command = "SHOP_COMMAND", .ids = {18}},
    {.command = "LETTER_COMMAND", .ids = {79, 81, 82, 83, 84, 193}},
    {.command = "science command", .ids = {6, 7, 8, 228}},
    {.command = "ARM command", .ids = {20, 21}},
    {.command = "TOWN_COMMAND", .ids = {76, 77, 78, 114, 115, 116, 117, 118, 119, 120, 121, 122, 123, 150, 151}},
    {.command = "GENERALLY_COMMAND", .ids = {4001}},
    {.command = "SACRIFICEROOM_COMMAND", .ids = {4, 172}},
    {.command = "FRIENDS_COMMAND", .ids = {106, 107, 108, 109, 110, 111, 112, 113}},
    {.command = "ATHLETICS_COMMAND", .ids = {173, 174}},
    {.command = "RANK_COMMAND", .ids = {211}},
    {.command = "countryWar_command", .ids = {211}},
    {.command = "RANK_COMMAND", .ids = {102, 103, 104, 105, 184}},
    {.command = "CHARGE_COMMAND", .ids = {190}},
    {.command = "countryWar_command", .ids = {181, 182, 199, 200, 201, 203}},
    {.command = "NOTICE_COMMAND", .ids = {194, 195}},
    {.command = "GemShop_COMMAND", .ids = {217, 218, 223}},
    {.command = "COMPETE_COMMAND", .ids = {124, 125, 126, 127, 128, 129, 130, 131, 132, 133, 134}},
};
// clang-format on

}  // namespace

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
