#include <gtest/gtest.h>

#include <random>

#include "game/net/FramedSocket.h"
#include "kit/platform/Loopback.h"

namespace game {
namespace {

using namespace std::string_literals;

struct FramedSocketTest : testing::Test {
    kit::SystemClock clock;
    kit::Scheduler scheduler{clock};
    kit::Loopback server;
    std::string seen;

    template <class Connection>
    std::unique_ptr<Connection> connected() {
        seen.clear();
        auto socket = std::make_unique<Connection>("127.0.0.1", server.port);
        socket->listen({
            .connected = [this] { seen += "connected "; },
            .disconnected = [this] { seen += "closed "; },
            .failed = [this](const std::string&) { seen += "failed "; },
            .received =
                [this](int id, std::string_view body) {
                    seen += std::to_string(id) + ":" + std::to_string(body.size()) + " ";
                },
        });
        EXPECT_TRUE(sees("connected "));
        server.accept();
        seen.clear();
        return socket;
    }
    bool sees(const std::string& expected) {
        return kit::happens(scheduler, [&] { return seen == expected; });
    }
};

TEST_F(FramedSocketTest, WritesWholeMessages) {
    const auto game = connected<Communicator>();
    game->sendCommand(4, "\0\x03"s);
    EXPECT_EQ(server.receive(), "\x08\0\0\0\0\x04\0\x03"s);
    game->runFlag = false;
    game->sendCommand(4);
    game->runFlag = true;
    game->sendCommand(5);
    EXPECT_EQ(server.receive(), "\x06\0\0\0\0\x05"s);
}

TEST_F(FramedSocketTest, HearsNothingElseUntilTheSoleAnswerHasCome) {
    const auto game = connected<Communicator>();
    game->sendCommandPass(4, "\0\x03"s, 7);
    EXPECT_EQ(server.receive(), "\x0A\0\0\0\0\x04\0\x03\0\0"s);
    server.send("\x06\0\0\0\0\x02\x06\0\0\0\0\x07\x06\0\0\0\0\x02"s);
    EXPECT_TRUE(sees("7:2 2:2 ")) << seen;
}

TEST_F(FramedSocketTest, PutsMessagesTogetherHoweverTheyArrive) {
    const auto game = connected<Communicator>();
    server.send("\x06\0\0\0\0\x02\x06\0\0\0\x0F\xA0\x08\0\0"s);  // one, a heartbeat, the beginning of another
    EXPECT_TRUE(sees("2:2 ")) << seen;
    server.send("\0\0\x03xx"s);
    EXPECT_TRUE(sees("2:2 3:4 ")) << seen;
}

TEST_F(FramedSocketTest, TheChatCountsInTwoBytes) {
    const auto chat = connected<CommunicatorChat>();
    chat->sendCommand(6);
    EXPECT_EQ(server.receive(), "\x04\0\0\x06"s);
    server.send("\x04\0\x04\0\x05\0\0\x07z"s);
    EXPECT_TRUE(sees("7:3 ")) << seen;
}

TEST_F(FramedSocketTest, LeavesAServerThatCountsWrong) {
    for (const std::string& frame : {"\x05\0\0\0\0"s, "\xFF\xFF\xFF\xFF\0"s}) {
        const auto game = connected<Communicator>();
        server.send(frame);
        EXPECT_TRUE(sees("closed ")) << seen;
        EXPECT_FALSE(game->isConnected());
        server.hangUp();
    }
}

TEST_F(FramedSocketTest, LetsNoBytesDoHarmHoweverTheyArrive) {
    std::mt19937 random(7);
    for (int round = 0; round < 40; ++round) {
        const auto game = connected<Communicator>();
        const bool isPlausible = round % 2;  // small numbers make lengths that can be waited for
        for (int piece = 0; piece < 20 && game->isConnected(); ++piece) {
            std::string bytes(1 + random() % 40, '\0');
            for (char& byte : bytes)
                byte = static_cast<char>(isPlausible ? (random() % 3 ? 0 : random() % 12) : random());
            server.send(bytes);
            scheduler.advance();
        }
        server.hangUp();
    }
}

TEST_F(FramedSocketTest, HalfAMessageDoesNotOutliveItsConnection) {
    const auto game = connected<Communicator>();
    server.send("\x08\0\0\0\0\x03"s);
    server.hangUp();
    EXPECT_TRUE(sees("closed ")) << seen;
    game->reconnect();
    EXPECT_TRUE(sees("closed connected ")) << seen;
    server.accept();
    server.send("\x06\0\0\0\0\x02"s);
    EXPECT_TRUE(sees("closed connected 2:2 ")) << seen;
}

}  // namespace
}  // namespace game
