#include "kit/platform/Socket.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <future>
#include <thread>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

constexpr int LONGEST_TRY = 10'000;            // ms to be connected, all of a server's addresses together
constexpr int SHARE = 10;                      // ms of a frame for what arrives, so that a flood can't stop the game
constexpr std::size_t MOST_AT_ONCE = 1 << 20;  // bytes read in one frame

using Addresses = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

std::shared_ptr<Addresses> lookUp(const std::string& host, int port, int flags) {
    addrinfo wish{};
    wish.ai_flags = flags;
    wish.ai_family = AF_UNSPEC;
    wish.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wish, &found);
    return std::make_shared<Addresses>(found, &freeaddrinfo);
}

// Asking for a name can take seconds, so it is done beside the game. Who gives the number is not kept waiting.
std::future<std::shared_ptr<Addresses>> resolved(const std::string& host, int port) {
    std::promise<std::shared_ptr<Addresses>> promise;
    auto future = promise.get_future();
    if (const auto number = lookUp(host, port, AI_NUMERICHOST); *number)
        promise.set_value(number);
    else
        std::thread([host, port, promise = std::move(promise)]() mutable {
            promise.set_value(lookUp(host, port, 0));
        }).detach();
    return future;
}

std::int64_t now() {
    return Scheduler::current().clock().ticks();
}

bool isReady(int file, short what) {
    pollfd wish{.fd = file, .events = what, .revents = 0};
    return poll(&wish, 1, 0) > 0;
}

}  // namespace

struct Socket::Connection {
    enum class State { Resolving, Connecting, Open, Over };

    Connection(const std::string& host, int port) : addresses(resolved(host, port)) {}
    ~Connection() { closeFile(); }

    void advance(const Events& events) {
        if (state == State::Resolving) resolve(events);
        if (state == State::Connecting) finishConnecting(events);
        if (state == State::Open) exchange(events);
    }

    void resolve(const Events& events) {
        const bool isResolved = addresses.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
        if (!isResolved && now() < end) return;
        if (isResolved) found = addresses.get(), next = found->get();
        tryNext(events, "the server's name is not known");
    }

    void tryNext(const Events& events, const std::string& reason) {
        closeFile();
        int left = 0;
        for (const addrinfo* one = next; one; one = one->ai_next) ++left;
        if (left) patience = now() + (end - now()) / left;
        for (; next; next = next->ai_next) {
            file = socket(next->ai_family, next->ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, next->ai_protocol);
            if (file < 0) continue;
            const int on = 1;
            setsockopt(file, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
            const int result = ::connect(file, next->ai_addr, next->ai_addrlen);
            next = next->ai_next;
            if (result == 0 || errno == EINPROGRESS) {
                state = State::Connecting;
                return;
            }
            closeFile();
        }
        fail(events, reason);
    }

    void finishConnecting(const Events& events) {
        const bool isAnswered = isReady(file, POLLOUT);
        if (!isAnswered && now() < patience) return;
        int error = ETIMEDOUT;
        socklen_t length = sizeof error;
        if (isAnswered) getsockopt(file, SOL_SOCKET, SO_ERROR, &error, &length);
        if (error) return tryNext(events, std::strerror(error));
        state = State::Open;
        events.connected();
    }

    void exchange(const Events& events) {
        const bool isFlushed = flush(), lives = receive(events) && isFlushed;
        if (lives || state != State::Open) return;  // the handler may have closed us
        over();
        events.closed();
    }

    // False: nothing will come any more. What comes too fast waits on its way.
    bool receive(const Events& events) {
        char chunk[4096];
        const std::int64_t begin = now();
        for (std::size_t read = 0; read < MOST_AT_ONCE && now() - begin < SHARE && state == State::Open;) {
            const ssize_t count = recv(file, chunk, sizeof chunk, 0);
            if (count <= 0) return count < 0 && (errno == EAGAIN || errno == EINTR);
            events.received({chunk, static_cast<std::size_t>(count)});
            read += static_cast<std::size_t>(count);
        }
        return true;
    }

    bool flush() {
        while (!outgoing.empty()) {
            const ssize_t count = ::send(file, outgoing.data(), outgoing.size(), MSG_NOSIGNAL);
            if (count < 0) return errno == EAGAIN || errno == EINTR;
            outgoing.erase(0, static_cast<std::size_t>(count));
        }
        return true;
    }

    void fail(const Events& events, const std::string& reason) {
        over();
        events.failed(reason);
    }

    void over() {
        state = State::Over;
        closeFile();
    }

    void closeFile() {
        if (file >= 0) ::close(file);
        file = -1;
    }

    State state = State::Resolving;
    std::future<std::shared_ptr<Addresses>> addresses;
    std::shared_ptr<Addresses> found;
    const addrinfo* next = nullptr;
    int file = -1;
    const std::int64_t end = now() + LONGEST_TRY;
    std::int64_t patience = end;  // with the address that is tried
    std::string outgoing;
};

Socket::Socket(Events events) : events_(std::move(events)) {}

Socket::~Socket() = default;

void Socket::connect(const std::string& host, int port) {
    close();
    connection_ = std::make_shared<Connection>(host, port);
    Scheduler::current().everyFrame(scope_, [this, connection = connection_] {
        if (connection == connection_) connection->advance(events_);
    });
}

void Socket::close() {
    scope_.end();
    if (connection_) connection_->over();
    connection_.reset();
}

bool Socket::isConnected() const {
    return connection_ && connection_->state == Connection::State::Open;
}

void Socket::send(std::string_view bytes) {
    if (!isConnected()) return;
    connection_->outgoing.append(bytes);
    connection_->flush();  // what can't leave now, or fails, is the next frame's business
}

}  // namespace kit
