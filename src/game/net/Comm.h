#pragma once

#include <memory>
#include <string_view>

#include "game/net/CommunicatorConstant.h"
#include "game/net/FramedSocket.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// The game's one door to its server.
class Comm {
public:
    static Comm& instance();

    void initial();  // a new connection to the chosen server, which logs in
    Communicator* communicator() { return communicator_.get(); }  // null before the first login
    bool isConnected() const { return communicator_ && communicator_->isConnected(); }

    // The arguments in the order of the message's schema. Lost, but noticed, when the connection is down.
    template <class... Arguments>
    void sendCommand(int id, Arguments&&... arguments) {
        send(id, Value::List{Value(std::forward<Arguments>(arguments))...});
    }

    void reconnect();
    void addEventListeners();
    void removeEventListeners();

    int reconnectCount = 0;  // closes by the server since the last alert

private:
    void send(int id, const Value::List& arguments);
    void connectHandler();
    void connectError(std::string_view reason);
    void closeHandler();
    void dataHandler(int id, std::string_view body);

    std::unique_ptr<Communicator> communicator_;
};

// The server is silent for good: the player hears of it, and goes back to the login.
void loseConnection();

}  // namespace game
