#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string_view>

#include "game/net/CommunicatorConstant.h"
#include "game/net/FramedSocket.h"
#include "kit/base/Scope.h"
#include "kit/base/Value.h"
#include "kit/display/Stage.h"

namespace game {

using kit::Value;

// The game's one door to its server.
class Comm {
public:
    void initial();  // a new connection to the chosen server, which logs in
    Communicator* communicator() { return communicator_.get(); }  // null before the first login
    bool isConnected() const { return communicator_ && communicator_->isConnected(); }

    // Asks the server and hears its answer, whatever stands on the screen by then:
    //
    //     server().ask(NET_COMM_MAIL_DEL, {letter}, [letter](const Value& reply) { … });
    //
    // The handler changes the models, after the command that hears the reply by its name; what it does to a view goes
    // through that view's `scope().guard(…)`. Answers don't say what they answer, so of each id one request is on its
    // way and the next ones wait for it. The same one is not sent twice while it waits; of draws each counts
    // (EACH_TIME). An answer that never comes ends the connection; a new one, or a reset, forgets all that wait.
    //
    // A battle begins AT_ONCE, or the player may ask for it again.
    using Heard = std::function<void(const Value& reply)>;
    enum Repeated { ONCE, EACH_TIME, UNTIL_TOLD, AT_ONCE };
    bool ask(int id, Value::List arguments = {}, Heard = {}, Repeated = ONCE);  // false: the same one waits already

    // Asks UNTIL_TOLD for what a screen shows: again on a new connection, and at the player's next look. Nobody is sent
    // away for a list that never comes. There is nothing to show no sooner than an answer says so:
    //
    //     if (letters.empty() && !server().awaits(NET_COMM_MAIL_INFO)) …
    //
    void fetch(int id, Value::List arguments = {}, Heard heard = {}) {
        ask(id, std::move(arguments), std::move(heard), UNTIL_TOLD);
    }

    const Value& question() const { return question_; }     // what the reply being heard answers; null: it came unasked
    Value onItsWay(int id);                                 // the arguments of that request; null: none
    void hear(int id, const Value& reply);                  // as from the connection
    void forget() { queues_.clear(), lostDeeds_.clear(); }  // all that wait
    void askAgain();                                        // for the lists that have not come
    bool awaits(int id);
    bool isAwaited() const;  // an answer to anything is still to come
    bool hasLostDeed();      // with the last connection, and nobody has asked for it again; says so once

    // Sends what has no answer, or one that its command hears by name whoever asked. The arguments in the order of the
    // message's schema. Lost, but noticed, when the connection is down.
    template <class... Arguments>
    void sendCommand(int id, Arguments&&... arguments) {
        kit::Stage::hasActed();
        send(id, Value::List{Value(std::forward<Arguments>(arguments))...});
    }

    void hangUp();                                      // without a word: nobody comes back by himself
    void reconnect(std::function<void()> inVain = {});  // which hears when the server is not reached, or says nothing
    void addEventListeners();
    void removeEventListeners();

    int reconnectCount = 0;  // losses since a connection has held

private:
    void send(int id, const Value::List& arguments);
    void connectHandler();
    void connectError(std::string_view reason);
    void closeHandler();
    void dataHandler(int id, std::string_view body);

    struct Request {
        Value arguments;
        Heard heard;
        Repeated repeated = ONCE;
        bool isSecondTry = false;
    };
    struct Queue {
        std::deque<Request> requests;  // the first is on its way
        std::deque<Request> missing;   // lists that have not come, though they were asked for twice
        kit::Scope patience;
    };
    void loseAnswers();
    void sendFirst(int id);
    Request answered(int id);
    void giveUp(int id);

    std::map<int, Queue> queues_;
    std::set<int> lostDeeds_;
    Value question_;
    std::int64_t opened_ = 0, openedByWall_ = 0;  // ms
    std::function<void()> inVain_;
    std::unique_ptr<Communicator> communicator_;
};

Comm& server();

}  // namespace game
