#include <gtest/gtest.h>

#include "game/net/RetriedRequest.h"
#include "kit/platform/Loopback.h"

namespace game {
namespace {

struct RetriedRequestTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Loopback servers[2];  // each try after the first asks the second
    int tries = 0;
    std::vector<std::string> heard;
    RetriedRequest request;

    void start(const std::string& name) {
        request.start([this] { return "http://127.0.0.1:" + std::to_string(servers[tries++ > 0].port) + "/"; },
                      [this, name](const std::string& reply) { heard.push_back(name + " " + reply); },
                      [this, name] { heard.push_back(name + " failed"); });
    }
    void answer(kit::Loopback& server, const std::string& text) {
        kit::happens(scheduler, [n = 0]() mutable { return ++n > 20; });
        server.accept();
        server.receive();
        server.send("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(text.size()) + "\r\n\r\n" + text);
        kit::happens(scheduler, [n = 0]() mutable { return ++n > 50; });
    }
    void pass(int seconds) {
        clock.pass(seconds * 1000);
        scheduler.advance();
    }
};

TEST_F(RetriedRequestTest, AsksASilentServerFiveTimesInTenSeconds) {
    start("login");
    for (const int expected : {1, 2, 2, 3, 3, 4, 4, 5, 5}) {
        pass(1);
        EXPECT_EQ(tries, expected);
        EXPECT_TRUE(heard.empty());
    }
    pass(1);
    pass(5);
    EXPECT_EQ(tries, 5);
    EXPECT_EQ(heard, std::vector<std::string>{"login failed"});
}

TEST_F(RetriedRequestTest, HearsOneAnswerWhicheverTryBringsIt) {
    start("login");
    pass(2);
    answer(servers[1], "second");
    answer(servers[0], "first");
    pass(10);
    EXPECT_EQ(heard, std::vector<std::string>{"login second"});
    EXPECT_EQ(tries, 2);
}

TEST_F(RetriedRequestTest, ANewAttemptSilencesTheOldOne) {
    start("old");
    start("new");
    answer(servers[0], "late");
    EXPECT_TRUE(heard.empty());
    answer(servers[1], "fresh");
    EXPECT_EQ(heard, std::vector<std::string>{"new fresh"});
}

}  // namespace
}  // namespace game
