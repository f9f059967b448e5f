#include <gmock/gmock.h>

#include "features/country_war/CountryWalk.h"
#include "features/country_war/WarDialogs.h"
#include "game/model/UserInfoModel.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::Optional;
using Step = CountryWalk::Step;
using War = CountryWarPointModel;

constexpr int SHU = 3, WU = 2;
constexpr int CHENGDU = 202, CHANGAN = 205, HANZHONG = 215, JIANGZHOU = 216, ZITONG = 218, YUNNAN = 220;

struct Walk : testing::Test {
    CountryWalk walk;
    void SetUp() override { walk.stand(CHENGDU); }
    static std::vector<int> toChangan() { return {CHENGDU, ZITONG, HANZHONG, CHANGAN}; }
};

TEST_F(Walk, GivesUpEachCityThatItTookButNoneThatItPassed) {
    EXPECT_THAT(walk.begin(toChangan()), Optional(Step{ZITONG, true}));
    EXPECT_THAT(walk.accepted(true), Optional(Step{HANZHONG, true}));
    EXPECT_THAT(walk.accepted(false), Optional(Step{CHANGAN, false}));
    EXPECT_EQ(walk.accepted(true), std::nullopt);
    EXPECT_FALSE(walk.isWalking());
    EXPECT_EQ(walk.here(), CHANGAN);
}

TEST_F(Walk, WaitsBehindARefusalAndGoesOnFromWhereItIs) {
    walk.begin(toChangan());
    walk.accepted(true);
    walk.refused();
    walk.stand(ZITONG);
    EXPECT_TRUE(walk.isWalking());
    EXPECT_EQ(walk.here(), ZITONG);
    EXPECT_THAT(walk.goal(), Optional(CHANGAN));
    EXPECT_THAT(walk.begin({ZITONG, HANZHONG, CHANGAN}), Optional(Step{HANZHONG, true}));
}

TEST_F(Walk, AnAnswerCountsForTheCityThatItWasAskedFor) {
    walk.begin(toChangan());
    walk.ask();
    EXPECT_EQ(walk.from(), ZITONG);
    EXPECT_EQ(walk.begin({ZITONG, CHENGDU, JIANGZHOU}), std::nullopt) << "he is on his way into 梓潼";
    EXPECT_THAT(walk.accepted(true), Optional(Step{CHENGDU, true}));
    EXPECT_EQ(walk.here(), ZITONG);
}

TEST_F(Walk, TurnsRoundUntilItStandsAtTheGate) {
    walk.begin(toChangan());
    walk.stand(CHENGDU);
    EXPECT_EQ(walk.from(), CHENGDU);
    EXPECT_EQ(walk.begin(toChangan()), std::nullopt) << "news from elsewhere don't stop the figure";
    EXPECT_THAT(walk.wayAhead(), ElementsAre(CHENGDU, ZITONG, HANZHONG, CHANGAN));
    EXPECT_THAT(walk.begin({CHENGDU, JIANGZHOU, CHANGAN}), Optional(Step{JIANGZHOU, true})) << "梓潼 has been taken";
    EXPECT_THAT(walk.accepted(true), Optional(Step{CHANGAN, true}));
    EXPECT_EQ(walk.goal(), std::nullopt) << "the last step is not planned anew";
}

TEST_F(Walk, EndsWhenItsLastStepIsRefused) {
    walk.begin({CHENGDU, ZITONG});
    walk.ask();
    walk.stand(CHENGDU);
    EXPECT_TRUE(walk.isWalking()) << "the answer is still to come";
    walk.refused();
    walk.stand(CHENGDU);
    EXPECT_FALSE(walk.isWalking());
    walk.accepted(true);
    EXPECT_EQ(walk.here(), CHENGDU) << "he has become governor where he stands";
}

TEST(Front, LiesBehindTheCitiesOfTheOwnCountry) {
    const auto hold = [](int city, const char* player, int country) {
        return Value{{"halvexLevel", city}, {"nickname", player}, {"country", country}};
    };
    War::upCAPTURE_NPC(Value::list({hold(ZITONG, "丙", SHU), hold(HANZHONG, "乙", WU)}));
    const WarFront front = warFront(CHENGDU, SHU);
    EXPECT_THAT(front.cities, ElementsAre(HANZHONG, JIANGZHOU, YUNNAN));
    EXPECT_TRUE(front.roads.contains({HANZHONG, ZITONG}));
    EXPECT_FALSE(front.roads.contains({CHANGAN, HANZHONG}));
    War::restart();
}

TEST(Hold, IsCountedUpToADay) {
    for (const auto& [left, written] :
         {std::pair{86400, "00:00:00"}, {86399, "00:00:01"}, {82739, "1:01:01"}, {0, "24:00:00"}, {-1, "24:00:00"}})
        EXPECT_EQ(heldFor(left), written);
}

}  // namespace
}  // namespace game
