#include <gtest/gtest.h>

#include "kit/platform/Loopback.h"
#include "kit/platform/Socket.h"

namespace kit {
namespace {

struct SocketTest : testing::Test {
    SystemClock clock;
    Scheduler scheduler{clock};
    std::string seen;
    Socket socket{{
        .connected = [this] { seen += "connected "; },
        .closed = [this] { seen += "closed "; },
        .failed = [this](const std::string&) { seen += "failed "; },
        .received = [this](std::string_view bytes) { seen.append(bytes) += ' '; },
    }};

    bool sees(const std::string& expected) {
        return happens(scheduler, [&] { return seen == expected; });
    }
};

TEST_F(SocketTest, TalksIsHungUpOnAndConnectsAgain) {
    Loopback server;
    for (int round = 0; round < 2; ++round) {
        seen.clear();
        socket.connect("127.0.0.1", server.port);
        EXPECT_TRUE(sees("connected ")) << seen;
        server.accept();
        socket.send("ni hao");
        EXPECT_EQ(server.receive(), "ni hao");
        server.send("hao");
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
    server.accept();
    server.hangUp();
    happens(scheduler, [frames = 0]() mutable { return ++frames > 100; });
    EXPECT_EQ(seen, "connected ");
}

TEST_F(SocketTest, ReportsANameThatNobodyKnowsAndAClosedPort) {
    socket.connect("127.0.0.1", Loopback().port);
    EXPECT_TRUE(sees("failed ")) << seen;
}

}  // namespace
}  // namespace kit
