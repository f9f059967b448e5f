#include <gmock/gmock.h>

#include <map>

#include "game/battle_hud/ResultPanelBase.h"

namespace game {
namespace {

TEST(CountUp, GrowsInWholeStepsAndEndsExactly) {
    const auto frames = [](int exp, int gold) {
        CountUp count(exp, gold);
        int needed = 0, lastExp = 0, lastGold = 0;
        while (count.next()) ++needed, lastExp = count.exp(), lastGold = count.gold();
        EXPECT_EQ(count.exp(), exp);
        EXPECT_EQ(count.gold(), gold);
        return std::vector{needed, lastExp, lastGold};
    };
    EXPECT_THAT(frames(900, 560), testing::ElementsAre(28, 896, 560));
    EXPECT_THAT(frames(1, 1), testing::ElementsAre(22, 0, 0));
    EXPECT_THAT(frames(0, 8), testing::ElementsAre(25, 0, 0));
    EXPECT_THAT(frames(0, 0), testing::ElementsAre(0, 0, 0));
}

TEST(BattleAdvice, OffersMoreToWhoHasComeFurther) {
    const auto levels = [](int passed) { return BattleAdvice::ofLevels(passed).size(); };
    EXPECT_THAT((std::vector{levels(0), levels(1), levels(6), levels(11), levels(14)}),
                testing::ElementsAre(2, 3, 6, 10, 13));
    const auto stages = [](int passed) { return BattleAdvice::ofStages(passed).size(); };
    EXPECT_THAT((std::vector{stages(0), stages(10000), stages(10001), stages(10009), stages(10016)}),
                testing::ElementsAre(1, 1, 2, 6, 12));

    std::map<std::string, int> drawn;
    for (int i = 0; i < 200; ++i) ++drawn[BattleAdvice::oneOf(BattleAdvice::ofLevels(0)).button()];
    EXPECT_THAT(drawn, testing::ElementsAre(testing::Pair("酒馆招将", 200)));
}

}  // namespace
}  // namespace game
