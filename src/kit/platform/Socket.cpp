#include "kit/platform/Socket.h"

#include <curl/curl.h>
#include <fcntl.h>

#include "kit/base/Scheduler.h"
#include "kit/platform/Http.h"

namespace kit {
namespace {

constexpr int LONGEST_TRY = 10'000;            // ms to be connected, all of a server's addresses together
constexpr int SHARE = 10;                      // ms of a frame for what arrives, so that a flood can't stop the game
constexpr std::size_t MOST_AT_ONCE = 1 << 20;  // bytes read in one frame

std::int64_t now() {
    return Scheduler::current().clock().ticks();
}

// Else a browser that the game opens would hold the line when the game has left it.
int keepFromOthers(void*, curl_socket_t file, curlsocktype) {
    return fcntl(file, F_SETFD, FD_CLOEXEC);
}

}  // namespace

struct Socket::Connection {
    enum class State { Connecting, Open, Over };

    Connection(const std::string& host, int port) {
        const std::string address = "http://" + hostInAddress(host) + ":" + std::to_string(port);
        curl_easy_setopt(line, CURLOPT_URL, address.c_str());
        curl_easy_setopt(line, CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(line, CURLOPT_PROXY, "");
        curl_easy_setopt(line, CURLOPT_CONNECTTIMEOUT_MS, long{LONGEST_TRY});  // shared among a server's addresses
        curl_easy_setopt(line, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(line, CURLOPT_QUICK_EXIT, 1L);  // a name that is still asked for keeps nobody waiting
        curl_easy_setopt(line, CURLOPT_SOCKOPTFUNCTION, &keepFromOthers);
        curl_multi_add_handle(lines, line);
    }
    ~Connection() { over(); }

    void advance(const Events& events) {
        if (state == State::Connecting) finishConnecting(events);
        if (state == State::Open) exchange(events);
    }

    void finishConnecting(const Events& events) {
        int left = 0;
        curl_multi_perform(lines, &left);
        const CURLMsg* message = curl_multi_info_read(lines, &left);
        if (!message && now() < end) return;
        const CURLcode result = message ? message->data.result : CURLE_OPERATION_TIMEDOUT;
        if (result == CURLE_OK) {
            state = State::Open;
            return events.connected();
        }
        over();
        events.failed(curl_easy_strerror(result));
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
            std::size_t count = 0;
            const CURLcode result = curl_easy_recv(line, chunk, sizeof chunk, &count);
            if (result != CURLE_OK || count == 0) return result == CURLE_AGAIN;
            events.received({chunk, count});
            read += count;
        }
        return true;
    }

    bool flush() {
        while (!outgoing.empty()) {
            std::size_t count = 0;
            const CURLcode result = curl_easy_send(line, outgoing.data(), outgoing.size(), &count);
            if (result != CURLE_OK) return result == CURLE_AGAIN;
            outgoing.erase(0, count);
        }
        return true;
    }

    void over() {
        if (std::exchange(state, State::Over) == State::Over) return;
        curl_multi_remove_handle(lines, line);
        curl_easy_cleanup(line);
        curl_multi_cleanup(lines);
    }

    State state = State::Connecting;
    CURLM* lines = curl_multi_init();
    CURL* line = curl_easy_init();
    const std::int64_t end = now() + LONGEST_TRY;
    std::string outgoing;
};

Socket::Socket(Events events) : events_(std::make_shared<const Events>(std::move(events))) {}

Socket::~Socket() {
    close();
}

void Socket::connect(const std::string& host, int port) {
    close();
    connection_ = std::make_shared<Connection>(host, port);
    // What hears an event may close the socket, or end it.
    Scheduler::current().everyFrame(scope_,
                                    [events = events_, connection = connection_] { connection->advance(*events); });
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
