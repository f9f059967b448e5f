#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "kit/base/Scheduler.h"
#include "kit/platform/Socket.h"

namespace game {

// A connection that carries whole messages. On the wire each is a length in little-endian order, which counts itself,
// then the message's id and fields in big-endian order. The game's and the chat's differ in two numbers.
class FramedSocket {
public:
    struct Kind {
        int lengthBytes;  // of the length field
        int heartbeatId;
        std::size_t longestFrame;
        std::string_view logTag;
        std::string_view name;
    };
    struct Events {
        std::function<void()> connected = [] {};
        std::function<void()> disconnected = [] {};  // it was open and has ended, but not by close()
        std::function<void(const std::string& reason)> failed = [](auto&) {};            // it never opened
        std::function<void(int id, std::string_view body)> received = [](int, auto) {};  // the body begins with the id
    };

    FramedSocket(const Kind& kind, std::string host, int port);  // connects at once
    FramedSocket(const FramedSocket&) = delete;

    void listen(Events events) { events_ = std::move(events); }
    bool isConnected() const { return socket_.isConnected(); }
    // False: too long, or the connection is not open. With a soleId all messages but that one are dropped until it
    // comes.
    bool sendCommand(int id, std::string_view payload = {}, int soleId = 0);
    bool sendCommandPass(int id, std::string payload, int soleId = 0);  // an empty text behind it
    void reconnect();                                                   // when it is not open
    void close() { socket_.close(); }

    bool runFlag = true;  // false: nothing goes out or is passed on

private:
    bool write(std::string_view body);
    void heartbeat();
    void read(std::string_view bytes);
    void pass(std::string_view body);
    void opened();
    void refuse(std::size_t length);

    const Kind kind_;
    std::string host_;
    int port_;
    Events events_;
    int soleId_ = 0;        // 0: all are welcome
    std::string buffered_;  // the beginning of a message whose rest is on its way
    kit::Scope scope_;
    kit::Timer heart_;
    kit::Socket socket_;
};

// The connection that carries the game.
class Communicator : public FramedSocket {
public:
    Communicator(std::string host, int port)
        : FramedSocket(
              {.lengthBytes = 4, .heartbeatId = 4000, .longestFrame = 4 << 20, .logTag = "net", .name = "Communicator"},
              std::move(host), port) {}
};

// The connection that carries what players say.
class CommunicatorChat : public FramedSocket {
public:
    CommunicatorChat(std::string host, int port)
        : FramedSocket({.lengthBytes = 2,
                        .heartbeatId = 1024,
                        .longestFrame = 32767,
                        .logTag = "chatnet",
                        .name = "CommunicatorChat"},
                       std::move(host), port) {}
};

}  // namespace game
