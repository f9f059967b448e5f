/*
 * Serves a tiny picture from a loopback server in the test itself and checks that an image loader
 * stays empty until the answer has come.
 */
#include <gtest/gtest.h>

#include "game/assets/UIFactory.h"
#include "kit/display/Png.h"
#include "kit/platform/Files.h"
#include "kit/platform/Loopback.h"

namespace game {
namespace {

TEST(UIFactory, ShowsAPictureOfTheWebWhenItHasCome) {
    kit::SystemClock clock;
    kit::Scheduler scheduler{clock};
    kit::Loopback server;
    const std::string file = testing::TempDir() + "picture.png";
    // Two pixels by one, at four bytes each, make the 8 bytes.
    ASSERT_TRUE(kit::writePng(file, 2, 1, std::string(8, '\xFF')));
    const std::string png = kit::readFile(file).value_or("");

    const std::string address = "http://127.0.0.1:" + std::to_string(server.port) + "/face.png";
    const auto picture = UIFactory::imageLoader(nullptr, {.address = address});
    for (int i = 0; i < 50; ++i) scheduler.advance();
    server.accept();
    // The connection is open but unanswered, so there must be no picture yet.
    EXPECT_FALSE(picture->source());
    server.send("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(png.size()) + "\r\n\r\n" + png);
    ASSERT_TRUE(kit::happens(scheduler, [&] { return picture->source() != nullptr; }));
    EXPECT_EQ(picture->source()->width(), 2);
}

}  // namespace
}  // namespace game
