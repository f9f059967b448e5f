#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "kit/base/Scope.h"

namespace kit {

// A TCP connection that never makes the game wait. Its events come with the scheduler's frames. One object can connect
// again and again; closing it here raises no event.
class Socket {
public:
    struct Events {
        std::function<void()> connected;
        std::function<void()> closed;                           // by the other side, or lost with the line
        std::function<void(const std::string& reason)> failed;  // it never opened
        std::function<void(std::string_view bytes)> received;
    };

    explicit Socket(Events events);
    ~Socket();

    void connect(const std::string& host, int port);  // leaves an older connection without a word
    void close();
    bool isConnected() const;
    void send(std::string_view bytes);  // dropped when not connected

private:
    struct Connection;
    std::shared_ptr<const Events> events_;
    std::shared_ptr<Connection> connection_;
    Scope scope_;
};

}  // namespace kit
