#pragma once

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <string>
#include <string_view>
#include <thread>

#include "kit/base/Scheduler.h"

namespace kit {

// The other side of a connection, on a free port of this machine.
class Loopback {
public:
    Loopback() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        bind(listener_, reinterpret_cast<sockaddr*>(&address), sizeof address);
        listen(listener_, 4);
        socklen_t length = sizeof address;
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length);
        port = ntohs(address.sin_port);
    }
    ~Loopback() {
        hangUp();
        close(listener_);
    }

    // Somebody wants to connect; what he has sent can be read.
    bool called() const { return isReadable(listener_); }
    bool spokenTo() const { return isReadable(peer_); }

    void accept() { peer_ = ::accept(listener_, nullptr, nullptr); }
    void send(std::string_view bytes) { ::send(peer_, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    std::string receive() {
        char bytes[4096];
        const ssize_t count = recv(peer_, bytes, sizeof bytes, 0);
        return {bytes, count > 0 ? static_cast<std::size_t>(count) : 0};
    }
    void hangUp() {
        if (peer_ >= 0) close(peer_);
        peer_ = -1;
    }

    // As when the network fails in between.
    void breakOff() {
        const linger now{.l_onoff = 1, .l_linger = 0};
        setsockopt(peer_, SOL_SOCKET, SO_LINGER, &now, sizeof now);
        hangUp();
    }

    int port = 0;

private:
    static bool isReadable(int file) {
        pollfd wish{.fd = file, .events = POLLIN, .revents = 0};
        return poll(&wish, 1, 0) > 0;
    }

    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    int peer_ = -1;
};

// Lets frames pass until something has happened; false after two seconds.
inline bool happens(Scheduler& scheduler, const std::function<bool()>& something) {
    for (int i = 0; i < 2000 && !something(); ++i) {
        scheduler.advance();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return something();
}

}  // namespace kit
