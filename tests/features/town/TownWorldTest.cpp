#include <gtest/gtest.h>

#include "features/town/TownWorld.h"
#include "game/core/Global.h"

namespace game {
namespace {

constexpr int SECOND = Global::FPS;

struct TownWorldTest : testing::Test {
    TownWorld world;

    void SetUp() override { enter(); }
    void enter() { world.enter({.name = "赵云"}, {{.name = "张飞", .id = "1"}, {.name = "关羽", .id = "2"}}); }
    void pass(int frames, bool hidesOthers = false) {
        while (frames-- > 0) world.steer(0, 0), world.frameScript(hidesOthers);
    }
    std::vector<TownWorld::Person> others(int count) {
        std::vector<TownWorld::Person> all;
        for (int i = 0; i < count; ++i) all.push_back({.name = "p" + std::to_string(i)});
        return all;
    }
    int count(RoleVO::Type type) const {
        return static_cast<int>(std::count_if(world.players().begin(), world.players().end(),
                                              [type](const RoleVO& role) { return role.type == type; }));
    }
};

TEST_F(TownWorldTest, TheHeroWalksByWholeUnitsAndEndsOnTheSpot) {
    EXPECT_EQ(world.hero().position, (TownSpot{1300, 500}));
    world.moveTo({1500, 570});
    pass(10);
    EXPECT_EQ(world.hero().position, (TownSpot{1390, 530}));
    pass(13);
    EXPECT_EQ(world.hero().position, (TownSpot{1500, 570}));
    EXPECT_FALSE(world.hero().walking);
}

TEST_F(TownWorldTest, TheStickLeadsAsFarToEitherSide) {
    for (const int side : {1, -1}) {
        world.forget(), enter();
        for (int frame = 0; frame < 30; ++frame) world.steer(side * 0.1, side * 0.004), world.frameScript(false);
        EXPECT_EQ(world.hero().position.x, 1300 + side * 300);
    }
}

TEST_F(TownWorldTest, HeStaysInThePictureWhenHeWalksUpAndDown) {
    int x = 1300;
    for (const int y : {390, 570, 390, 570, 390, 570}) {
        world.moveTo({x += 30, y});
        for (int frame = 0; frame < 20; ++frame) {
            pass(1);
            EXPECT_GE(world.hero().position.x - world.left(), 100);
        }
    }
}

TEST_F(TownWorldTest, HeComesBackBesideTheEndThatHeLeftBy) {
    const struct {
        TownWorld::Exit exit;
        int edge, frames, inside, left;
    } ENDS[] = {{TownWorld::Exit::CITY, 0, 107, 400, 0},
                {TownWorld::Exit::MAP, TownConstant::TOWN_WIDTH, 111, 2100, TownConstant::TOWN_WIDTH - 960}};
    for (const auto& end : ENDS) {
        world.forget(), enter();
        world.moveTo({end.edge, 500});
        pass(end.frames - 1);
        EXPECT_EQ(world.exit(), TownWorld::Exit::NONE);
        pass(1);
        EXPECT_EQ(world.exit(), end.exit);
        world.leave();
        world.passExit(end.exit, true);
        enter();
        EXPECT_EQ(world.hero().position, (TownSpot{end.inside, 500}));
        EXPECT_EQ(world.left(), end.left);
    }
}

TEST_F(TownWorldTest, TheTalkThatHeWentForOpensWhereHisWalkEnds) {
    world.seekNpc(5);
    pass(3);
    world.moveTo({1500, 500});
    pass(60);
    EXPECT_EQ(world.takeTalk(), 5);
    world.moveTo({1300, 500});
    pass(60);
    EXPECT_EQ(world.takeTalk(), 0);
}

TEST_F(TownWorldTest, TheButtonTalksToTheNearest) {
    const struct {
        TownSpot at;
        int npc;
    } PLACES[] = {{{1773, 500}, 5}, {{1772, 500}, 4}, {{600, 549}, 1}, {{600, 550}, 0}};
    for (const auto& place : PLACES) {
        world.moveTo(place.at);
        pass(200);
        EXPECT_EQ(world.talkNpc(), place.npc) << place.at.x << ", " << place.at.y;
    }
}

TEST_F(TownWorldTest, OneLeavesAndTheOneWhoIsAwayComesBack) {
    world.addOtherPlayers(others(3));
    EXPECT_EQ(count(RoleVO::PLAYER), 3);
    pass(35 * SECOND);
    EXPECT_EQ(count(RoleVO::PLAYER), 2);
    pass(6 * SECOND);
    EXPECT_EQ(count(RoleVO::PLAYER), 3);
}

TEST_F(TownWorldTest, TheNextPatrolComesTwoSecondsAfterTheLastSoldierHasArrived) {
    const auto marching = [this] {
        return std::count_if(world.players().begin(), world.players().end(),
                             [](const RoleVO& role) { return role.type == RoleVO::PATROL && role.walking; });
    };
    for (int patrol = 0; patrol < 5; ++patrol) {
        while (marching()) pass(1);
        int frames = 0;
        while (!marching()) pass(1), ++frames;
        EXPECT_EQ(frames, 2 * SECOND);
    }
}

TEST_F(TownWorldTest, WhoGoesWithAnotherPlayerStaysBesideHimAndLeavesWithHim) {
    world.addOtherPlayers({{.name = "马超", .assists = {{.name = "庞德"}, {.name = "马岱"}}}});
    for (int second = 0; second < 20; ++second) {
        pass(SECOND);
        EXPECT_EQ(count(RoleVO::PLAYERASSIST), 2 * count(RoleVO::PLAYER));
    }
    const auto called = [this](std::string_view name) -> const RoleVO& {
        return *std::find_if(world.players().begin(), world.players().end(),
                             [name](const RoleVO& role) { return role.name == name; });
    };
    EXPECT_EQ(called("马岱").target.x, std::min(called("马超").target.x + 100, 2400)) << "he is led to the gate, too";
    pass(15 * SECOND);
    EXPECT_EQ(count(RoleVO::PLAYER) + count(RoleVO::PLAYERASSIST), 0);
}

TEST_F(TownWorldTest, HoursWithManyPlayersLeaveNothingBehind) {
    world.addOtherPlayers(others(200));
    for (int minute = 0; minute < 120; ++minute) {
        pass(60 * SECOND, minute >= 60);  // then nobody wants to see them
        EXPECT_LE(count(RoleVO::PLAYER), 4);
        EXPECT_LE(count(RoleVO::PATROL), 5);
        EXPECT_EQ(count(RoleVO::ASSIST), 2);
        for (const RoleVO& role : world.players())
            EXPECT_TRUE(role.type == RoleVO::PATROL || (role.position.x >= 0 && role.position.x <= 2600)) << role.name;
    }
}

}  // namespace
}  // namespace game
