#include <gtest/gtest.h>

#include "features/palace/Palace.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

TEST(Palace, ShowsThreeGeneralsAndCountsAll) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    GeneralArrModel::clear();
    for (int id = 1; id <= 5; ++id) {
        const auto general = std::make_shared<GeneralData>();
        general->nId = id;
        general->nForce = 10 * id;
        GeneralArrModel::pushGeneral(general);
    }
    const struct {
        std::vector<int> formation;
        std::array<int, 3> standing;  // middle, left, right
        int combatNum;
    } CASES[] = {
        // clang-format off
        {{4, 0, 0, 0, 0, 0, 0, 0, 0}, {4, 0, 0}, 40},
        {{1, 2, 0, 0, 0, 0, 0, 0, 0}, {2, 1, 0}, 30},
        {{0, 0, 3, 4, 5, 0, 0, 0, 0}, {3, 4, 5}, 120},
        {{1, 2, 3, 4, 5, 0, 0, 0, 0}, {2, 1, 3}, 150},
        {{99, 1, 0, 0, 0, 0, 0, 0, 0}, {1, 0, 0}, 10},
        // clang-format on
    };
    for (const auto& one : CASES) {
        UserInfoModel::generalFormation = one.formation;
        std::array<int, 3> standing{};
        for (std::size_t slot = 0; slot < 3; ++slot)
            if (const GeneralPtr general = Palace::standing()[slot]) standing[slot] = general->nId;
        EXPECT_EQ(standing, one.standing);
        EXPECT_EQ(UserInfoModel::battle(), one.combatNum);
    }
    GeneralArrModel::clear();
}

}  // namespace
}  // namespace game
