/*
 * Checks merging, where one piece of equipment is used up to raise another: the price and gain,
 * the pieces offered, and the booking of the server's answer. The dictionaries and the player's
 * purse are static, so each test starts from the same 50 PROP_MS, 5000 gold and 10 money. Pieces
 * are made by piece() and then looked up by id through EQUIPMENT_MERGING.
 */
#include <gmock/gmock.h>

#include "game/core/Prompts.h"
#include "game/crafting/Merging.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using testing::ElementsAre;

struct MergingTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};

    void SetUp() override {
        EquipmentDictMode::clear(), StoneDictModel::clear();
        PropDictMode::dictProp = {{ConstantGlobal::PROP_MS, 50}};
        UserInfoModel::gold = 5000, UserInfoModel::money = 10;
        UserInfoModel::intensifyLv = 1;
    }
    // The facade is one for the whole program; clearing it keeps this test's listeners out of the
    // next.
    void TearDown() override { AppFacade::getInstance().clear(); }

    // Adds a piece to the dictionary and then sets its main value and wearer there; -1 means that
    // nobody wears it.
    static EquipmentData& piece(int id, int type, int value, int wearer = -1) {
        EquipmentDictMode::equipmentIncrease(id, type, 0, 0);
        EquipmentData& made = *EquipmentDictMode::find(id);
        made.mainValue() = value, made.gid = wearer;
        return made;
    }
    static std::vector<int> idsOf(const std::vector<MergeItem>& items) {
        std::vector<int> ids;
        for (const MergeItem& item : items) ids.push_back(item.id);
        return ids;
    }
};

// The price counts values and extras of both pieces. In the first case 100 + 5 + 40 = 145, times
// level 2 and 10, makes 2900 silver, and 145 * 2 / 2 makes 145 stones. In the second 51 * 3 / 2 =
// 76.5 is cut to 76 stones. At level 0 both are 0.
TEST_F(MergingTest, TheFirstIsFreeAndExtrasCountInThePriceAlone) {
    const struct {
        MergeItem kept, used;
        int furnace, silver, stones, gain;
    } CASES[] = {
        {{.value = 100, .extra = 5, .level = 2}, {.value = 40}, 3, 2900, 145, 8},
        {{.value = 20, .extra = 5, .level = 3}, {.value = 11, .extra = 15}, 4, 1530, 76, 5},
        {{.value = 30, .level = 0}, {.value = 4000}, 1, 0, 0, 6},
        {{.value = 1}, {.value = 3}, 50, 0, 0, 0},
        {{.value = 2}, {.value = 6}, 50, 0, 0, 1},
        {{.value = 1}, {.value = 23}, 50, 0, 0, 6},
    };
    for (const auto& one : CASES) {
        SCOPED_TRACE(std::to_string(one.kept.value) + " and " + std::to_string(one.used.value));
        // Set before the calls, since the furnace level is not among their arguments.
        UserInfoModel::intensifyLv = one.furnace;
        const MergeCost cost = mergeCost(one.kept, one.used);
        EXPECT_EQ(cost.silver, one.silver);
        EXPECT_EQ(cost.stones, one.stones);
        EXPECT_EQ(EQUIPMENT_MERGING.gain(one.kept, one.used), one.gain);
    }
}

// Worn pieces come first, here 20 before 90, so the value does not rank them; the rest follow by
// falling value: 60, 10, 9, 9. Piece 7 belongs to another tab. Partners for piece 4 leave out
// itself, the worn ones and piece 6 of another type.
TEST_F(MergingTest, WhatIsWornStandsFirstAndIsNeverUsedUp) {
    piece(1, 1001, 90, 9), piece(2, 1001, 20, 10), piece(3, 1002, 9), piece(4, 1001, 10), piece(5, 1001, 9);
    piece(6, 2001, 60), piece(7, 3001, 60);
    EXPECT_THAT(idsOf(EQUIPMENT_MERGING.onTab(0)), ElementsAre(2, 1, 6, 4, 5, 3)) << "bows stand beside swords";
    EXPECT_THAT(idsOf(EQUIPMENT_MERGING.partnersOf(*EQUIPMENT_MERGING.find(4))), ElementsAre(5, 3));
}

// The answer names the new attack and what was spent, not what is left: 5000 - 600 = 4400 gold, 10
// - 2 = 8 money, 50 - 30 = 20 PROP_MS. The used piece 12 disappears.
TEST_F(MergingTest, TheServersAnswerIsBookedOnceWithoutAnyDialog) {
    piece(11, 1001, 30).artificeNum = 1;
    piece(12, 1001, 30);
    StoneDictModel::stoneIncrease(9, 5501, 12, 0, 11);
    // Puts gem 9 into the first place of piece 11, so its 12 must be added to the server's 36.
    EquipmentDictMode::find(11)->nStoreArr[0] = 9;
    EQUIPMENT_MERGING.hear({{"result", 1},
                            {"A_equipid", 11},
                            {"B_equipid", 12},
                            {"attack", 36},
                            {"gold", 600},
                            {"money", 2},
                            {"pnum", 30}});
    EXPECT_EQ(EquipmentDictMode::find(11)->attack, 48) << "the server counts without the gem in it";
    EXPECT_EQ(EquipmentDictMode::find(11)->artificeNum, 2);
    EXPECT_FALSE(EquipmentDictMode::find(12));
    EXPECT_EQ(UserInfoModel::gold, 4400);
    EXPECT_EQ(UserInfoModel::money, 8);
    EXPECT_EQ(PropDictMode::count(ConstantGlobal::PROP_MS), 20);

    // A failed result books nothing, even though the message names a number of PROP_MS.
    EQUIPMENT_MERGING.hear({{"result", -116}, {"A_equipid", 11}, {"pnum", 5}});
    EXPECT_EQ(EquipmentDictMode::find(11)->artificeNum, 2);
    EXPECT_EQ(PropDictMode::count(ConstantGlobal::PROP_MS), 20);
}

}  // namespace
}  // namespace game
