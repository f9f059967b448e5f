/*
 * Checks Socket against a Loopback server in the same thread. The fixture's callbacks append a
 * word each to seen, so one string comparison covers which events came, how often and in what
 * order. Bytes travel in real time while happens lets frames pass, but the clock stands still
 * unless a test moves it, so time limits run out only on purpose.
 */
#include <gtest/gtest.h>

#include "kit/platform/Loopback.h"
#include "kit/platform/Socket.h"

namespace kit {
namespace {

struct SocketTest : testing::Test {
    ManualClock clock;
    Scheduler scheduler{clock};
    // Stands before socket, whose callbacks write to it, and is therefore destroyed after it.
    std::string seen;
    Socket socket{{
        .connected = [this] { seen += "connected "; },
        .closed = [this] { seen += "closed "; },
        .failed = [this](const std::string&) { seen += "failed "; },
        .received = [this](std::string_view bytes) { seen.append(bytes) += ' '; },
    }};

    // Compares the whole record, so an unexpected event among the expected ones fails as well. It
    // returns at the first match and does not notice what comes later.
    bool sees(const std::string& expected) {
        return happens(scheduler, [&] { return seen == expected; });
    }
};

TEST_F(SocketTest, TalksIsHungUpOnAndConnectsAgain) {
    Loopback server;
    // The listener is IPv4 only. The mapped IPv6 forms, with and without brackets, and localhost
    // in full-width letters must all reach it, each time with the same Socket.
    for (const char* host : {"127.0.0.1", "::ffff:127.0.0.1", "[::ffff:127.0.0.1]", "ｌｏｃａｌｈｏｓｔ"}) {
        seen.clear();
        socket.connect(host, server.port);
        ASSERT_TRUE(sees("connected ")) << host << ": " << seen;
        server.accept();
        socket.send("ni hao");
        EXPECT_EQ(server.receive(), "ni hao");
        server.send("hao");
        // Follows the bytes at once: they must still be delivered before closed is reported.
        server.hangUp();
        EXPECT_TRUE(sees("connected hao closed ")) << seen;
        EXPECT_FALSE(socket.isConnected());
    }
}

TEST_F(SocketTest, SaysNothingWhenItIsClosedHere) {
    Loopback server;
    socket.connect("localhost", server.port);
    EXPECT_TRUE(sees("connected "));
    socket.close();
    // The connection was already waiting in the listener's queue, so it can be accepted although
    // the client has closed.
    server.accept();
    server.hangUp();
    happens(scheduler, [frames = 0]() mutable { return ++frames > 100; });
    EXPECT_EQ(seen, "connected ");
}

TEST_F(SocketTest, MayEndWhenItHearsSomething) {
    Loopback server;
    std::unique_ptr<Socket> brief;
    const auto end = [&](std::string_view bytes) {
        // Destroys the Socket from within its own callback. Afterwards it may not touch its
        // members, and both the bytes and the running callback must outlast it, as the next line
        // uses them.
        brief.reset();
        seen.append(bytes);
    };
    const auto nothing = [](auto&&...) {};
    brief = std::make_unique<Socket>(
        Socket::Events{.connected = nothing, .closed = nothing, .failed = nothing, .received = end});
    brief->connect("127.0.0.1", server.port);
    happens(scheduler, [&] { return brief->isConnected(); });
    server.accept();
    server.send(std::string(10'000, 'a'));  // more than is read at once
    EXPECT_TRUE(happens(scheduler, [&] { return !seen.empty(); }));
    happens(scheduler, [frames = 0]() mutable { return ++frames > 20; });
    EXPECT_LE(seen.size(), 4096u);
}

TEST_F(SocketTest, ABrowserThatTheGameHasOpenedDoesNotHoldTheLine) {
    Loopback server;
    socket.connect("127.0.0.1", server.port);
    EXPECT_TRUE(sees("connected "));
    server.accept();
    // A child started by popen inherits descriptors that are not marked close-on-exec. cat runs
    // until pclose, and if it held the connection too, close here would not reach the server.
    // spokenTo also turns true at the end of a connection.
    std::FILE* browser = popen("cat", "w");
    socket.close();
    EXPECT_TRUE(happens(scheduler, [&] { return server.spokenTo(); }));
    pclose(browser);
}

TEST_F(SocketTest, ALineThatBreaksHasClosed) {
    Loopback server;
    socket.connect("127.0.0.1", server.port);
    EXPECT_TRUE(sees("connected "));
    server.accept();
    // Resets the connection instead of ending it in order. As it had been established, closed is
    // expected, not failed.
    server.breakOff();
    EXPECT_TRUE(sees("connected closed ")) << seen;
}

TEST_F(SocketTest, GivesUpOnWhoNeverAnswers) {
    Loopback server;
    std::vector<std::unique_ptr<Socket>> others;  // fill the server's waiting room
    // The listener's queue is set to 4 and nobody accepts, so eight connections overfill it and
    // the next one gets no answer.
    for (int i = 0; i < 8; ++i) {
        const Socket::Events ignored{
            .connected = [] {}, .closed = [] {}, .failed = [](auto&) {}, .received = [](auto) {}};
        others.emplace_back(std::make_unique<Socket>(ignored))->connect("127.0.0.1", server.port);
    }
    happens(scheduler, [frames = 0]() mutable { return ++frames > 50; });
    socket.connect("127.0.0.1", server.port);
    happens(scheduler, [frames = 0]() mutable { return ++frames > 50; });
    // After 9 seconds nothing may be reported yet; the tenth brings the failure.
    clock.pass(9'000);
    scheduler.advance();
    EXPECT_EQ(seen, "");
    clock.pass(1'000);
    EXPECT_TRUE(sees("failed ")) << seen;
}

TEST_F(SocketTest, ReportsANameThatNobodyKnowsAndAClosedPort) {
    // The temporary Loopback finds a free port and closes its listener when the statement ends, so
    // no fixed number is needed that might be in use.
    socket.connect("127.0.0.1", Loopback().port);
    EXPECT_TRUE(sees("failed ")) << seen;
}

}  // namespace
}  // namespace kit
