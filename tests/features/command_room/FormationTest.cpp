#include "CommandRoomFixture.h"
#include "features/command_room/Formation.h"
#include "features/command_room/GeneralCards.h"
#include "features/command_room/GeneralInfo.h"
#include "features/command_room/Offers.h"
#include "features/command_room/PlaceDialogs.h"

namespace game {
namespace {

TEST_F(CommandRoomTest, WhoIsLetGoNearAPlaceTakesIt) {
    EXPECT_EQ(Formation::placeAt({922, 490}, 0), -1) << "50 away";
    EXPECT_EQ(Formation::placeAt({922, 489}, 0), 1);
    EXPECT_EQ(Formation::placeAt({922, 489}, 1), -1) << "his own";
    EXPECT_EQ(Formation::records({12, 0, 0, 0, 11, 0, 0, 0, 0, 13}),
              Value::list({{{"pos", 0}, {"gid", 12}}, {{"pos", 4}, {"gid", 11}}, {{"pos", 9}, {"gid", 13}}}));
}

TEST_F(CommandRoomTest, MovesThatAreNotSavedOutliveNewsOfTheFormation) {
    const struct {
        const char* what;
        std::vector<int> moved, formation, now;
    } CASES[] = {
        {"nothing new", {0, 12, 11}, {11, 12, 0}, {0, 12, 11}},
        {"one has left", {0, 12, 11}, {11, 0, 0}, {0, 0, 11}},
        {"one has come to a place that is free", {0, 12, 11}, {11, 12, 13, 0}, {13, 12, 11, 0}},
        {"and one to his own", {12, 0, 0}, {12, 0, 13}, {12, 0, 13}},
        {"one for another in a full formation", {12, 11}, {11, 13}, {13, 11}},
    };
    for (const auto& one : CASES) EXPECT_EQ(Formation::renewed(one.moved, one.formation), one.now) << one.what;
}

TEST_F(CommandRoomTest, AFormationThatALostLineSwallowedIsSavedOnceMoreWithoutWhoHasLeftSince) {
    const auto comeBack = [] {
        server().forget();
        sendNotification(notify::CAME_BACK);
        return server().onItsWay(NET_COMM_GENERAL_FORMATION)[1];
    };
    Formation::save({0, 11, 0, 12, 0, 0, 0, 0, 0});
    Player::generalFormation = {11, 0, 0, 0, 0, 0, 0, 0, 0};  // 12 rests
    EXPECT_EQ(comeBack(), Value::list({{{"pos", 1}, {"gid", 11}}}));
    server().hear(NET_COMM_GENERAL_FORMATION, {{"result", 1}});
    EXPECT_EQ(comeBack(), Value());
}

TEST_F(CommandRoomTest, TheRoomAndTheGeneralsPageTellWhetherALevelIsWithinReach) {
    const auto set = [](int silver, int ingots, int pearls, int experience) {
        Player::gold = silver, Player::money = ingots;
        PropDictMode::dictProp = {{PEARL, pearls}};
        GeneralData& one = *general(12);
        one.nLv = 25, one.lastExperience = experience;
        Data_CommandRoom::setNextLevels(one);
        return one.nTotalExp;
    };
    const int need = set(0, 0, 0, 0);
    const struct {
        int silver, ingots, pearls, experience;
        bool room, page;
    } CASES[] = {
        {need, 0, 43, 0, false, true},  // the last coin counts on one of them only
        {need + 1, 0, 43, 0, true, true}, {need + 1, 0, 42, 0, false, false},
        {need + 1, 1, 42, 0, true, true}, {0, 0, 0, need, true, false},
    };
    for (const auto& one : CASES) {
        set(one.silver, one.ingots, one.pearls, one.experience);
        EXPECT_EQ(Formation::canRaise(*general(12)), one.room) << one.silver << " " << one.pearls;
        EXPECT_EQ(GeneralInfo::mayRise(*general(12)), one.page) << one.silver << " " << one.pearls;
    }
    set(0, 0, 0, need);
    GeneralInfo::raise(*general(12));
    EXPECT_EQ(asked(NET_COMM_GENERAL_UPGRADE), Value::list({12, 43})) << "whether he has them is for the server to say";
}

TEST_F(CommandRoomTest, AListShowsTheStrongestOfWhatNobodyWears) {
    for (const auto& [id, type] : {std::pair(1, 3001), {2, 3061}, {3, 2111}, {4, 3031}}) own(id, type);
    own(5, 3061, 13);
    const std::vector<Choice> helmets = GeneralCards::pieces(3);
    ASSERT_EQ(helmets.size(), 16U);
    EXPECT_EQ((std::array{helmets[0].id, helmets[1].id, helmets[2].id, helmets[3].id}), (std::array{2, 4, 1, 0}));
}

TEST_F(CommandRoomTest, AnOfferIsBoughtForTheLastCoinAndTakesTheFirstFreePlace) {
    const struct {
        int place, silver;
        std::string question;
        int message;
        Value request;
    } CASES[] = {
        {3, 9'999, "确定要花费1万银子购买义从白马吗", NET_COMM_HORSE_BUY, {}},
        {3, 10'000, "确定要花费1万银子购买义从白马吗", NET_COMM_HORSE_BUY, Value::list({8})},
        {0, 20'000, "确定要花费2万银子招募去卑吗", NET_COMM_GENERAL_BUY, Value::list({105, 1, 1})},
    };
    for (const auto& one : CASES) {
        Player::gold = one.silver;
        Offers::buy(*Offers::at(one.place));
        EXPECT_EQ(witness->question->message, one.question);
        witness->question->okHandler();
        EXPECT_EQ(asked(one.message), one.request);
    }
    EXPECT_THAT(read(), testing::ElementsAre("您的银子数量不足!"));
}

TEST(EmbattleInfoDialog, AdvisesByTheTwoStrongestValues) {
    const struct {
        int force, power, defend, speed;
        std::string_view text;
    } CASES[] = {{300, 300, 300, 100, "embattle_info_5"},
                 {100, 200, 300, 300, "embattle_info_9"},
                 {1, 2, 3, 4, "embattle_info_4"},
                 {9, 2, 9, 4, "embattle_info_10"}};
    for (const auto& one : CASES) {
        const GeneralData general{.nForce = one.force, .nDefend = one.defend, .nPower = one.power, .nSpeed = one.speed};
        EXPECT_EQ(EmbattleInfoDialog::adviceFor(general), one.text);
    }
}

TEST(Formation, IsSeenWithoutAnybodyUnderAButton) {
    constexpr float ROOM = 1722, NARROW = 960, WIDE = 1517;
    EXPECT_EQ(Formation::clearView({4}, -100, ROOM, NARROW), -100) << "nothing to mend";
    const float view = Formation::clearView({1, 5}, -125, ROOM, NARROW);
    EXPECT_LT(Formation::feetOf(1).x + view, 735) << "left of the button for training";
    EXPECT_GT(Formation::feetOf(5).x + view, 75) << "not behind the edge";
    EXPECT_LT(Formation::feetOf(12).x + Formation::clearView({1, 5, 12}, 0, ROOM, WIDE), 1290) << "an offer";
    EXPECT_GT(Formation::feetOf(8).x + Formation::clearView({1, 8, 9, 10, 11, 12}, -584, ROOM, 1138), 0) << "not gone";
}

}  // namespace
}  // namespace game
