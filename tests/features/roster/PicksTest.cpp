#include <gmock/gmock.h>

#include "features/roster/Picks.h"
#include "game/model/CommandRoom.h"
#include "game/model/UserInfoModel.h"

namespace game {
namespace {

using testing::ElementsAre;

struct PicksTest : testing::Test {
    ~PicksTest() override {
        CommandRoom::forgetPicks();
        GeneralArrModel::clear();
        UserInfoModel::genCaptain = 0;
        UserInfoModel::generalFormation.assign(UserInfoModel::PLACES, 0);
    }
};

TEST_F(PicksTest, TheChosenPlaceComesFirstThenTheFirstFreeOne) {
    for (const int gid : {1, 2, 3}) Picks::add(gid);
    Picks::remove(2);
    EXPECT_TRUE(Picks::add(4, 5));
    EXPECT_TRUE(Picks::add(5, 5)) << "that place is taken";
    EXPECT_THAT(CommandRoom::flyItemArr, ElementsAre(1, 5, 3, 0, 0, 4));
    EXPECT_TRUE(Picks::add(6) && Picks::add(7));
    EXPECT_FALSE(Picks::add(8)) << "six are the most";
    EXPECT_FALSE(Picks::has(8));
}

TEST_F(PicksTest, NeitherTheCaptainNorWhoIsOnDutyIsGivenUp) {
    for (int gid = 1; gid <= 4; ++gid) {
        const auto general = std::make_shared<GeneralData>();
        general->nId = gid;
        GeneralArrModel::arrGenerals.push_back(general);
    }
    UserInfoModel::genCaptain = 1;
    UserInfoModel::generalFormation = {0, 2};
    const std::vector<GeneralPtr> rest = Picks::candidates(*GeneralArrModel::getGeneralById(3));
    ASSERT_EQ(rest.size(), 1u);
    EXPECT_EQ(rest.front()->nId, 4);
    for (const int gid : {2, 4, 9}) Picks::add(gid);
    Picks::renew(*GeneralArrModel::getGeneralById(3));
    EXPECT_THAT(CommandRoom::flyItemArr, ElementsAre(0, 4, 0, 0, 0, 0)) << "one is on duty by now, one has gone";
}

}  // namespace
}  // namespace game
