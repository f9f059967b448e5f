#include <gtest/gtest.h>

#include "game/rules/Ini_Rules.h"
#include "game/rules/Player.h"

namespace game {
namespace {

TEST(Vip, GrantsNothingAtLevelZeroAndExactPercentagesAbove) {
    EXPECT_EQ(privileges(0), Privileges{});
    EXPECT_EQ(privileges(1), (Privileges{61, 1, 4, 0, 5}));
    EXPECT_EQ(privileges(2), (Privileges{62, 2, 5, 5, 5}));
    EXPECT_EQ(privileges(15), (Privileges{75, 15, 5, 38, 38}));
}

TEST(Nickname, FollowsThePatternThatWasDrawn) {
    const auto& lists = Ini_Rules::ruleNickNameArr();
    const std::string first = lists[0][0], second = lists[1][0], ornament = lists[2][0], whole = lists[3][0];
    const std::pair<int, std::string> NAMES[] = {{0, first + second},
                                                 {11, first + second},
                                                 {12, whole},
                                                 {15, whole},
                                                 {16, first + ornament + second},
                                                 {17, ornament + first + second + ornament},
                                                 {18, ornament + first + second},
                                                 {19, first + second + ornament}};
    for (const auto& [pattern, name] : NAMES) {
        double next = (pattern + 0.5) / 20;
        EXPECT_EQ(randomNickname([&] { return std::exchange(next, 0); }), name) << pattern;
    }
}

}  // namespace
}  // namespace game
