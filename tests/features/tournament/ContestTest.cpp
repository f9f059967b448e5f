#include <gmock/gmock.h>

#include "features/tournament/Contest.h"

namespace game {
namespace {

using News = Contest::News;
using testing::Each;
using testing::ElementsAre;

constexpr int WIDTH = 960;

Value players(int count, const std::vector<int>& alive = {}) {
    Value all = Value::list();
    for (int i = 0; i < count; ++i) {
        const bool isDead = !alive.empty() && std::find(alive.begin(), alive.end(), i) == alive.end();
        all.add({{"nickname", "p" + std::to_string(i)}, {"pic", i}, {"isdead", int(isDead)}});
    }
    return all;
}

std::vector<std::string> names(std::initializer_list<int> numbers) {
    std::vector<std::string> all;
    for (const int number : numbers) all.push_back(number < 0 ? "" : "p" + std::to_string(number));
    return all;
}

const Contest::Walk* walkOf(const Contest::Walks& walks, const std::string& name) {
    for (const Contest::Walk& walk : walks)
        if (walk.nickname == name) return &walk;
    return nullptr;
}

TEST(Bracket, StandsWhereTheGroundIsPaintedForIt) {
    const Bracket tree(16, WIDTH);
    std::vector<kit::Point> leaves;
    for (const int leaf : tree.leaves()) leaves.push_back(tree[leaf].at);
    ASSERT_EQ(leaves.size(), 16u);
    const auto isAt = [](float x, float y) {
        return testing::Truly(
            [x, y](const kit::Point& at) { return std::abs(at.x - x) <= 1 && std::abs(at.y - y) <= 1; });
    };
    EXPECT_THAT(leaves[0], isAt(197, 126));
    EXPECT_THAT(leaves[4], isAt(164, 328));
    EXPECT_THAT(leaves[7], isAt(81, 446));
    EXPECT_THAT(leaves[8], isAt(760, 126));
    EXPECT_THAT(leaves[15], isAt(877, 446));
    EXPECT_EQ(Bracket(5, WIDTH).leaves().size(), 8u);
    EXPECT_EQ(Bracket(2, WIDTH).leaves().size(), 2u);
}

TEST(Contest, ANewPlayerTakesThePlaceThatIsFree) {
    for (const auto& [width, x] : {std::pair{WIDTH, 605.f}, {1280, 765.f}, {720, 453.75f}}) {
        Contest contest("p0", width);
        contest.gather(players(8));
        contest.leave("p5");
        contest.join({{"nickname", "new"}});
        EXPECT_EQ(contest.players().at("new").at.x, x);
        EXPECT_EQ(contest.players().at("new").at.y, 140);
    }
}

TEST(Contest, ThePlayerIsAlwaysToBeSeen) {
    Contest contest("p32", WIDTH);
    contest.gather(players(33));
    const auto& all = contest.players();
    EXPECT_TRUE(all.at("p32").isShown);
    EXPECT_EQ(std::count_if(all.begin(), all.end(), [](const auto& one) { return one.second.isShown; }), 32);
}

TEST(Contest, TellsThePlayerHowFarHeComes) {
    Contest contest("p1", WIDTH);
    contest.gather(players(12));
    const auto drawn = names({0, 1, 2, -1, 3, -1, 4, 5, 6, 7, 8, -1, 9, 10, 11, -1});
    Contest::Walks walks;
    EXPECT_EQ(contest.draw(drawn), News::NONE);
    EXPECT_EQ(contest.result(drawn, walks), News::STAYS);
    EXPECT_EQ(walks.size(), 12u);
    EXPECT_EQ(contest.result(names({1, 2, 3, 4, 6, 8, 9, 11}), walks), News::STAYS);
    EXPECT_EQ(contest.result(names({2, 3, 6, 9}), walks), News::BEATEN);
    EXPECT_TRUE(contest.isSelfOut());
    EXPECT_EQ(contest.result(names({2, 9}), walks), News::NONE);
    EXPECT_EQ(contest.result(names({9}), walks), News::NONE);
    EXPECT_EQ(contest.players().at("p9").node, 0) << "the champion stands in the middle";
}

TEST(Contest, PairsFightAndWhoHasNoOpponentGoesUpAlone) {
    Contest contest("p0", WIDTH);
    contest.gather(players(3));
    Contest::Walks walks;
    contest.draw(names({0, 1, 2, -1}));
    contest.toLeaves();
    walks = contest.meet();
    const Contest::Walk *upper = walkOf(walks, "p0"), *lower = walkOf(walks, "p1"), *alone = walkOf(walks, "p2");
    ASSERT_TRUE(upper && lower && alone);
    EXPECT_TRUE(upper->ends == STATUS_FIGHT && upper->looksRight);
    EXPECT_TRUE(lower->ends == STATUS_FIGHT && !lower->looksRight);
    EXPECT_EQ(alone->ends, STATUS_STAND);
}

TEST(Contest, WhoWinsWithoutAFightGoesUpOnce) {
    Contest contest("p0", WIDTH);
    contest.gather(players(4));
    Contest::Walks walks;
    contest.draw(names({0, 1, 2, 3}));
    contest.result(names({0, 1, 2, 3}), walks);
    const auto nodeOf = [&](const char* name) { return contest.players().at(name).node; };
    const int above = contest.tree()[nodeOf("p0")].parent, own = nodeOf("p1");
    EXPECT_EQ(contest.onSingleComplete("p0").size(), 2u);
    EXPECT_TRUE(contest.onSingleComplete("p0").empty());
    contest.result(names({0, 3}), walks);
    EXPECT_EQ(nodeOf("p0"), above);
    EXPECT_EQ(nodeOf("p1"), own);
}

TEST(Contest, WhoIsNotDrawnHearsOfItOnce) {
    Contest contest("p0", WIDTH);
    contest.gather(players(4));
    EXPECT_EQ(contest.draw(names({1, 2, 3, -1})), News::NOT_DRAWN);
}

TEST(Contest, GoesOnWhereItHasComeTo) {
    const auto twelve = Contest::restored(players(32, {0, 2, 5, 7, 9, 11, 13, 15, 17, 19, 21, 23}));
    EXPECT_EQ(twelve.size(), 16u);
    EXPECT_EQ(twelve[4], "p9");
    EXPECT_EQ(twelve[12], "");
    EXPECT_THAT(Contest::restored(players(32, {1, 9, 12, 20, 30})),
                ElementsAre("p1", "", "p9", "p12", "", "p20", "", "p30"));
    EXPECT_THAT(Contest::restored(players(16, {1, 3, 4, 6, 12})),
                ElementsAre("p1", "p3", "p4", "p6", "", "", "p12", ""))
        << "the first bracket was a small one";
    EXPECT_EQ(Contest::restored(players(32)).size(), 32u);
    EXPECT_TRUE(Contest::restored(players(32, {7})).empty());
}

TEST(Opening, IsTwiceADayByTheServersClock) {
    constexpr int ZONE = -8 * 3600, MINUTE = 60, HOUR = 3600;
    const struct {
        int at;  // seconds of the server's day
        const char* time;
        int seconds;
    } TIMES[] = {{12 * HOUR + 5 * MINUTE, "12:00", 5 * MINUTE + 10},
                 {12 * HOUR + 10 * MINUTE + 30, "12:00", -20},
                 {12 * HOUR + 11 * MINUTE, "21:00", 8 * HOUR + 59 * MINUTE + 10},
                 {21 * HOUR + 10 * MINUTE + 59, "21:00", -49},
                 {21 * HOUR + 11 * MINUTE, "12:00", 14 * HOUR + 59 * MINUTE + 10},
                 {30 * MINUTE, "12:00", 11 * HOUR + 40 * MINUTE + 10}};
    for (const auto& [at, time, seconds] : TIMES) {
        const Opening opening = Opening::next((at + ZONE + 86400.0 * 15000) * 1000, ZONE);
        EXPECT_EQ(opening.time, time) << at;
        EXPECT_EQ(opening.seconds, seconds) << at;
    }
}

}  // namespace
}  // namespace game
