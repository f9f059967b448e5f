#include <gtest/gtest.h>

#include "features/login/LoginLayer.h"
#include "game/core/OwnStorage.h"
#include "kit/controls/TextInput.h"

namespace game {
namespace {

struct LoginTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    OwnStorage storage;
};

TEST_F(LoginTest, ANicknameStopsGrowingWhenItIsTooHeavy) {
    const struct {
        const char *written, *more, *kept;
    } CASES[] = {
        {"常山赵子龙", "将", "常山赵子龙将"},       {"常山赵子龙将", "军", "常山赵子龙将"},
        {"abcdefghijk", "1", "abcdefghijk1"},       {"abcdefghijk1", "2", "abcdefghijk1"},
        {"abcdefghijk", "_", "abcdefghijk"},        {"子龙abcdefg", "é", "子龙abcdefg"},
        {"", "常山赵子龙将军万岁", "常山赵子龙将"}, {"赵", "\u200B云😀\u3000将", "赵云将"},
    };
    for (const auto& one : CASES) {
        const auto field = std::make_shared<kit::TextInput>();
        limitNickname(*field);
        field->setText(one.written);
        field->take({.kind = kit::WindowEvent::Kind::Text, .text = one.more});
        EXPECT_EQ(field->text(), one.kept);
        field->setText("子龙");
        EXPECT_EQ(field->text(), "子龙") << "after " << one.kept;
    }
}

TEST_F(LoginTest, ServersGoByEights) {
    std::vector<ServerInfo> servers(17);
    servers[0].id = "1", servers[8].id = "s9", servers[16].id = "test";
    EXPECT_EQ(serverGroup(servers, 0), "s1——s8");
    EXPECT_EQ(serverGroup(servers, 1), "s9——s16");
    EXPECT_EQ(serverGroup(servers, 2), "stest——s7");
}

TEST_F(LoginTest, ADeletedAccountLeavesNoPasswordBehind) {
    CacheObject& cache = CacheObject::instance();
    const SavedAccount zhao{.username = "zhao", .password = "a", .ip = "10.0.0.1", .roleName = "子龙"};
    const SavedAccount elsewhere{.username = "zhao", .password = "b", .ip = "10.0.0.2", .roleName = "子龙"};
    cache.userNameArr = {zhao, elsewhere};
    cache.userIdDic = {{"10.0.0.1", {.username = "zhao", .password = "a"}},
                       {"10.0.0.2", {.username = "zhao", .password = "b"}}};
    cache.currentServer = "10.0.0.1", cache.username = "zhao", cache.password = "a", cache.passwordMD5 = "a";
    cache.save();

    forgetAccount(cache.userNameArr.front());
    cache.save();

    Persistence::finish();
    const CacheObject next = Persistence::load().value();  // as the next start finds it
    ASSERT_EQ(next.userNameArr.size(), 1U);
    EXPECT_EQ(next.userNameArr[0].password, "b");
    EXPECT_EQ(next.userIdDic.at("10.0.0.1").password + next.password + next.passwordMD5, "");
    EXPECT_EQ(next.userIdDic.at("10.0.0.2").password, "b");
    cache.userNameArr = {{.username = "zhao", .ip = "10.0.0.1", .roleName = "子龙"}};
    cache.save();
    Persistence::finish();
    EXPECT_EQ(Persistence::load()->userNameArr[0].password, "") << "the same role, saved anew without a password";
}

}  // namespace
}  // namespace game
