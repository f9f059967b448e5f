#include <gtest/gtest.h>

#include "game/net/HttpRequstPool.h"
#include "shell/ShellConfig.h"

namespace game {
namespace {

TEST(WebAddress, KnowsAServerByEveryKindOfAddress) {
    const std::string port = ":" + std::to_string(shell::ShellConfig::instance().httpPort);
    const std::pair<const char*, std::string> CASES[] = {
        {"10.0.0.1", "http://10.0.0.1"},
        {"::1", "http://[::1]"},
        {"[::1]", "http://[::1]"},
    };
    for (const auto& [server, address] : CASES)
        EXPECT_EQ(webAddress(server, "/x", {}), address + (port == ":80" ? "" : port) + "/x");
    EXPECT_EQ(webAddress("https://play.example", "/x", {}), "https://play.example/x");
}

}  // namespace
}  // namespace game
