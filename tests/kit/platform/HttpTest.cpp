/*
 * Checks httpGet against a Loopback server in the same thread, so the two sides take turns: the
 * scheduler advances until the client has connected, then the test accepts and answers by hand.
 * Success and failure arrive through one callback, which fills reply, and ok tells them apart.
 * Loopback's accept and receive block, so the client must have done its part before they are
 * called.
 */
#include <gtest/gtest.h>

#include "kit/platform/Http.h"
#include "kit/platform/Loopback.h"

namespace kit {
namespace {

struct HttpTest : testing::Test {
    SystemClock clock;
    Scheduler scheduler{clock};
    Scope scope;
    Loopback server;
    std::optional<HttpReply> reply;

    // The 50 advances let the client connect before accept. The predicate after it only counts: it
    // turns true on its 21st call, which leaves about 20 ms for the request to go out.
    void ask(HttpOptions options = {}) {
        httpGet(
            scope, "http://127.0.0.1:" + std::to_string(server.port) + "/list?name=%E8%B5%B5",
            [this](const HttpReply& given) { reply = given; }, std::move(options));
        for (int i = 0; i < 50; ++i) scheduler.advance();
        server.accept();
        happens(scheduler, [n = 0]() mutable { return ++n > 20; });
    }
    bool answered() {
        return happens(scheduler, [this] { return reply.has_value(); });
    }
};

TEST_F(HttpTest, AsksAndGivesTheAnswerOnce) {
    ask();
    EXPECT_TRUE(server.receive().starts_with("GET /list?name=%E8%B5%B5 HTTP/1.1\r\n"));
    server.send("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n[]");
    ASSERT_TRUE(answered());
    EXPECT_TRUE(reply->ok);
    EXPECT_EQ(reply->body, "[]");
}

TEST_F(HttpTest, FollowsAServerThatHasMoved) {
    ask();
    server.send("HTTP/1.1 302 Found\r\nLocation: /new\r\nContent-Length: 5\r\n\r\nmoved");
    // Takes the first request out of the connection, so that the next receive finds the one for
    // /new. No second accept follows, so the client must ask again on the same connection.
    server.receive();
    for (int i = 0; i < 50; ++i) scheduler.advance();
    EXPECT_TRUE(server.receive().starts_with("GET /new HTTP/1.1\r\n"));
    server.send("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere");
    ASSERT_TRUE(answered());
    EXPECT_EQ(reply->body, "here");
}

TEST_F(HttpTest, EveryFailureEndsInTheSameCallback) {
    const std::pair<const char*, int> ANSWERS[] = {
        {"HTTP/1.1 500 Busy\r\nContent-Length: 2\r\n\r\nno", 500},
        {"HTTP/1.1 200 OK\r\nContent-Length: 200\r\n\r\ncut", 200},
        {"HTTP/1.1 200 OK\r\n\r\nmore than ten bytes", 200},
        {"HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n", 302},
    };
    for (const auto& [answer, status] : ANSWERS) {
        // Without this, the reply of the case before would satisfy answered at once.
        reply.reset();
        ask({.largest = 10});
        server.send(answer);
        // Ends the body that came without a length, and closes this connection before the next ask
        // accepts another.
        server.hangUp();
        ASSERT_TRUE(answered()) << answer;
        EXPECT_FALSE(reply->ok) << answer;
        EXPECT_EQ(reply->status, status) << answer;
    }
}

TEST_F(HttpTest, GivesUpASilentServer) {
    // One idle second fits into the two that answered waits at least.
    ask({.idleSeconds = 1});
    ASSERT_TRUE(answered());
    EXPECT_FALSE(reply->ok);
}

TEST(Http, TheTimeInWhichTheGameIsBusyIsNotTheServers) {
    ManualClock clock;
    Scheduler scheduler{clock};
    Scope scope;
    Loopback server;
    std::optional<HttpReply> reply;
    httpGet(scope, "http://127.0.0.1:" + std::to_string(server.port), [&](const HttpReply& given) { reply = given; });
    // The minute passes before the client has had a single turn, and another before the server
    // answers. Neither may use up the time allowed to the server.
    clock.pass(60'000);
    for (int i = 0; i < 50; ++i) scheduler.advance();
    server.accept();
    clock.pass(60'000);
    scheduler.advance();
    server.send("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n[]");
    ASSERT_TRUE(happens(scheduler, [&] { return reply.has_value(); }));
    EXPECT_TRUE(reply->ok) << reply->error;
}

TEST_F(HttpTest, AnEndedOwnerHearsNothing) {
    ask();
    scope.end();
    server.send("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n[]");
    // happens turns true on a reply or after 100 frames, so it is the reply behind && that
    // decides: the test passes only while it is still empty.
    EXPECT_FALSE(happens(scheduler, [this, n = 0]() mutable { return reply || ++n > 100; }) && reply);
}

}  // namespace
}  // namespace kit
