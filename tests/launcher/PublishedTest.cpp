#include <gtest/gtest.h>

#include "launcher/Published.h"

namespace launcher {

TEST(Published, DecidesHowToGoOn) {
    const struct {
        const char* reply;
        Next next;
    } cases[] = {
        {R"({"version": "1.0.1", "hotupdate": "1", "lastTotalUpdate": "1.0.0"})", Next::PLAY},
        {R"({"version": "1.0.2", "hotupdate": "1", "lastTotalUpdate": "1.0.1"})", Next::LOAD_PACK},
        {"{\"version\": \"1.0.2\", \"hotupdate\": 1, \"lastTotalUpdate\": \"1.0.0\",\r\n}", Next::LOAD_PACK},
        {R"({"version": "1.0.2", "lastTotalUpdate": "1.0.0", "hotupdate": 1})", Next::LOAD_PACK},
        {R"({"version": "1.0.2", "lastTotalUpdate": "1.0.0", "hotupdate": "1", "apk_url": ""})", Next::LOAD_PACK},
        {R"({"version": "1.0.3", "hotupdate": "1", "lastTotalUpdate": "1.0.2"})", Next::OFFER_PACKAGE},
        {R"({"version": "1.0.2", "hotupdate": "0", "lastTotalUpdate": "1.0.0"})", Next::OFFER_PACKAGE},
        {R"({"version": "1.0.2", "hotupdate": "1"})", Next::OFFER_PACKAGE},
        {R"({"hotupdate": "1"})", Next::PLAY},
    };
    for (const auto& [reply, next] : cases) {
        const auto published = readPublished(reply);
        ASSERT_TRUE(published) << reply;
        EXPECT_EQ(nextStep("1.0.1", *published), next) << reply;
    }
    for (const char* reply : {"", "<html>", "[]"}) EXPECT_FALSE(readPublished(reply)) << reply;
}

}  // namespace launcher
