#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/AppFacade.h"
#include "game/core/GameLoop.h"
#include "game/net/FramedSocket.h"

namespace game {

// What players say to each other, on a connection of its own beside the game's. It opens when the game begins, logs in
// by itself and comes back after a loss. What arrives goes out as notifications, which the chat's screens hear.
class ChatCommunicatorProxy : public Mediator {
public:
    static constexpr std::string_view NAME = "CHAT_COMMUNICATORPROXY";
    static constexpr std::string_view OPEN_CHAT = "OPEN_CHAT", RECONNECT_CHAT = "RECONNECT_CHAT",
                                      SILENCE_CHAT = "SILENCE_CHAT", CLOSE_CHAT = "CLOSE_CHAT";

    // …_RECV is what the server receives, …_SEND what it sends.
    enum Message {
        NET_COMM_USER_LOGIN = 1,
        NET_COMM_PRIVATE_CHAT_RECV = 2,
        NET_COMM_PRIVATE_CHAT_SEND = 3,
        NET_COMM_WORLD_CHAT_RECV = 4,
        NET_COMM_WORLD_CHAT_SEND = 5,
        NET_COMM_TOP_BULLETIN_SEND = 6,
        NET_COMM_SCROLL_BULLETIN_SEND = 7,
        NET_COMM_COUNTRY_CHAT_RECV = 8,
        NET_COMM_COUNTRY_CHAT_SEND = 9,
        NET_COMM_SYSTEM_MSG_SEND = 18,
    };

    static constexpr std::string_view NET_PERSONRECEIVE = "NET_PERSONRECEIVE", NET_WORLDRECEIVE = "NET_WORLDRECEIVE",
                                      NET_COUNTRYRECEIVE = "NET_COUNT5RYRECEIVE",
                                      SYSTEM_MSG_SEND = "SYSTEM_MSG_SEND";  // body: msg, and type SYSTEM or BULLETIN

    ChatCommunicatorProxy();

    // A call to everybody: for a team, or for help. When he has no voice, he reads why.
    static bool mayCall();

    // They tell whether it went out.
    bool chatPerson(std::string_view nickname, std::string_view msg, std::string_view title, int pic = 0) {
        return send(NET_COMM_PRIVATE_CHAT_RECV, {nickname, msg, title, pic});
    }
    bool chatWord(std::string_view msg, int msgtype, std::string_view title, int pic = 0, int args = 0) {
        return send(NET_COMM_WORLD_CHAT_RECV, {msg, msgtype, title, pic, args});
    }
    bool chatCountry(std::string_view msg, std::string_view title, int pic = 0) {
        return send(NET_COMM_COUNTRY_CHAT_RECV, {msg, title, pic});
    }

private:
    void open();
    void reConnect();
    void closeSocket();
    void close();
    void comeBackLater();

    bool send(int id, const Value::List& arguments);
    void receive(int id, std::string_view body);
    void loggedIn(int result);
    void roll(const Value& bulletins);
    void replay();

    std::unique_ptr<CommunicatorChat> communicator_;
    std::unique_ptr<CommunicatorChat> leaving_;  // it may be one of its own messages that has closed it
    bool connected_ = false;
    std::vector<std::string> rollArr_;
    std::shared_ptr<TimerObj> replay_;
    kit::Scope scope_;
};

}  // namespace game
