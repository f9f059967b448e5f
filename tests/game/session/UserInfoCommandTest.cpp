#include "ServerBeside.h"

namespace game {
namespace {

using User = UserInfoModel;

struct UserInfoCommandTest : ServerBeside {};

TEST_F(UserInfoCommandTest, TakesOnlyPlacesThatAFormationHas) {
    const auto place = [](int pos, int gid) { return Value{{"pos", pos}, {"gid", gid}}; };
    logIn({{"arr", Value::list({place(4, 7), place(-1, 8), place(30'000, 9), place(0, 5)})}});
    EXPECT_EQ(User::generalQueue, (std::vector{5, 7}));
    EXPECT_EQ(User::formationNum(), 2);
    EXPECT_EQ(User::generalFormation.size(), 9U);
    EXPECT_EQ(User::bloodProp, (std::vector{1, 2, 3, 4, 5})) << "the usual order when he has chosen none";
    EXPECT_EQ(User::passRoundNpcType, 10'000);
}

TEST_F(UserInfoCommandTest, CountsTheChallengesOfTheLoginsOwnDay) {
    constexpr int NOON = 1393992000, MIDNIGHT = NOON - 12 * 3600;  // 2014-03-05 in Beijing
    for (const auto& [lastAttack, expected] : {std::pair{MIDNIGHT, 6}, {MIDNIGHT - 1, 0}, {NOON, 6}, {0, 0}}) {
        logIn({{"server_time", NOON},
               {"server_time_zone", -8 * 3600},
               {"attack_player_time", lastAttack},
               {"attack_player_num", 6}});
        EXPECT_EQ(User::attackNum, expected) << lastAttack - MIDNIGHT;
    }
}

TEST_F(UserInfoCommandTest, RemembersEightRolesEachOnce) {
    for (const int role : {1, 1, 2, 3, 4, 5, 6, 7, 8, 9}) logIn({{"nickname", "君主" + std::to_string(role)}});
    Persistence::finish();
    const std::vector<SavedAccount> accounts = Persistence::load().value().userNameArr;
    ASSERT_EQ(accounts.size(), 8U);
    EXPECT_EQ(accounts.back().roleName, "君主8");
}

}  // namespace
}  // namespace game
