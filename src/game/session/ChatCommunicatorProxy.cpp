#include "game/session/ChatCommunicatorProxy.h"

#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/Global.h"
#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/rules/LangChat.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr int ROLLING_TIME = 1200;        // seconds until the bulletins are shown again
constexpr int COMES_BACK_AFTER = 10'000;  // ms

void log(std::string_view text) {
    CClog("chatnet", "ChatCommunicatorProxy", text);
}

void announce(std::string_view text, std::string_view type) {
    if (!text.empty()) sendNotification(ChatCommunicatorProxy::SYSTEM_MSG_SEND, {{"msg", text}, {"type", type}});
}

// The server has taken the player's line, which costs one sound token, or says why not.
void said(int result) {
    if (result == 1) PropDictMode::propReduce(ConstantGlobal::PROP_CHUANYINFU);
    if (result == -2) GlobalMessage::showMsg(LangChat::sentence("netWorldMissProp"));
    if (result == -3) GlobalMessage::showMsg(LangChat::sentence("netBanned"));
    if (result == -4) GlobalMessage::showMsg(LangChat::sentence("onSendData3"));
}

// His own lines stand on his screen since he sent them.
void pass(std::string_view notification, const Value& line) {
    if (line["nickname"].text() == UserInfoModel::strNickName) return;
    Value shown = line;
    shown.set("msg", CommonFunctions::filterHtml(line["msg"].text()));
    if (line.has("msg_type")) shown.set("msgtype", line["msg_type"]);
    sendNotification(notification, shown);
}

}  // namespace

ChatCommunicatorProxy::ChatCommunicatorProxy() : Mediator(NAME) {
    on(OPEN_CHAT, [this](const Notification&) { open(); });
    on(RECONNECT_CHAT, [this](const Notification&) { reConnect(); });
    on(SILENCE_CHAT, [this](const Notification&) { closeSocket(); });
    on(CLOSE_CHAT, [this](const Notification&) { close(); });
}

void ChatCommunicatorProxy::open() {
    close();
    communicator_ = std::make_unique<CommunicatorChat>(Global::CURRENT_SERVER, Global::CURRENT_CHATSERVER_PORT);
    reConnect();
}

void ChatCommunicatorProxy::reConnect() {
    if (!communicator_) return;
    communicator_->listen({
        .connected =
            [this] {
                log("连接聊天socket成功");
                connected_ = true;
                send(NET_COMM_USER_LOGIN, {UserInfoModel::nId});
            },
        .disconnected = [this] { comeBackLater(); },
        .failed =
            [this](const std::string&) {
                log("连接聊天服务器失败");
                comeBackLater();
            },
        .received = [this](int id, std::string_view body) { receive(id, body); },
    });
    if (!communicator_->isConnected()) communicator_->reconnect();
}

void ChatCommunicatorProxy::comeBackLater() {
    connected_ = false;
    kit::Scheduler::current().after(scope_, COMES_BACK_AFTER, [this] { reConnect(); });
}

void ChatCommunicatorProxy::closeSocket() {
    scope_.end();
    if (communicator_) communicator_->listen({});
}

void ChatCommunicatorProxy::close() {
    closeSocket();
    if (communicator_) communicator_->close();
    leaving_ = std::move(communicator_);
    connected_ = false;
    replay_.reset();
}

bool ChatCommunicatorProxy::mayCall() {
    if (PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) == 0)
        return GlobalMessage::showMsg(LangChat::sentence("netWorldMissProp")), false;
    const auto chat = AppFacade::getInstance().retrieveMediator<ChatCommunicatorProxy>();
    if (chat && chat->connected_ && chat->communicator_->isConnected()) return true;
    return say("chat_message_00"), false;
}

bool ChatCommunicatorProxy::send(int id, const Value::List& arguments) {
    kit::Stage::hasActed();
    return connected_ && communicator_->sendCommand(id, Coding::instance().encode(id, arguments, true));
}

void ChatCommunicatorProxy::receive(int id, std::string_view body) {
    log("receive from server:" + std::to_string(id));
    const std::optional<Value> reply = Coding::instance().decode(body, true);
    if (!reply) return;
    switch (id) {
        case NET_COMM_USER_LOGIN:
            return loggedIn((*reply)["result"].integer());
        case NET_COMM_WORLD_CHAT_RECV:
        case NET_COMM_COUNTRY_CHAT_RECV:
            return said((*reply)["result"].integer());
        case NET_COMM_PRIVATE_CHAT_SEND:
            return pass(NET_PERSONRECEIVE, *reply);
        case NET_COMM_COUNTRY_CHAT_SEND:
            return pass(NET_COUNTRYRECEIVE, *reply);
        case NET_COMM_WORLD_CHAT_SEND:
            pass(NET_WORLDRECEIVE, *reply);
            return sendNotification("TOWN_SHOW_SPEECH", {{"nickname", (*reply)["nickname"]},
                                                         {"msg", CommonFunctions::filterHtml((*reply)["msg"].text())}});
        case NET_COMM_TOP_BULLETIN_SEND:
            return announce((*reply)["content"].text(), "BULLETIN");
        case NET_COMM_SCROLL_BULLETIN_SEND:
            return roll((*reply)["arr"]);
        case NET_COMM_SYSTEM_MSG_SEND:
            return announce(CommonFunctions::filterHtml((*reply)["msg"].text()), "SYSTEM");
        default:
            return;
    }
}

void ChatCommunicatorProxy::loggedIn(int result) {
    constexpr int BANNED = -3;
    if (result == BANNED) GlobalMessage::showMsg(LangChat::sentence("netBanned"));
    if (result != 1) return;
    log("登录聊天服务器成功");
    for (const int bulletins : {NET_COMM_TOP_BULLETIN_SEND, NET_COMM_SCROLL_BULLETIN_SEND})
        communicator_->sendCommand(bulletins);
}

void ChatCommunicatorProxy::roll(const Value& bulletins) {
    rollArr_.clear();
    for (const Value& bulletin : bulletins.items()) rollArr_.push_back(bulletin["content"].text());
    replay_ = std::make_shared<TimerObj>(TimerObj{.fun = [this] { replay(); }, .delay = ROLLING_TIME});
    GameLoop::addTimerObj(replay_);
    replay();
}

void ChatCommunicatorProxy::replay() {
    for (const std::string& bulletin : rollArr_) announce(bulletin, "BULLETIN");
}

}  // namespace game
