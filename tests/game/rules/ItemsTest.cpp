#include <gtest/gtest.h>

#include "game/rules/Items.h"

namespace game {
namespace {

TEST(Items, GradesEquipmentByItsValueTheThresholdIncluded) {
    constexpr std::pair<int, int> GRADES[] = {{-3, 1},  {0, 1},    {35, 1},   {36, 2},   {100, 3},
                                              {101, 4}, {450, 10}, {451, 11}, {500, 11}, {900, 11}};
    for (const auto& [value, grade] : GRADES) EXPECT_EQ(equipmentGrade(value), grade) << value;
    EXPECT_EQ(equipmentColour(35), "#FFFFFF");
    EXPECT_EQ(equipmentColour(501), "#9e009e");
}

TEST(Items, CapsWhatAMergeAdds) {
    EXPECT_EQ(mergeGain(50, 21, furnaceCap(20)), 11);  // 5 and 6.3
    EXPECT_EQ(mergeGain(200, 200, furnaceCap(1)), 6);
    EXPECT_EQ(mergeGain(200, 200, gemShopCap(1)), 1);
    EXPECT_EQ(furnaceCap(50), 55);
}

}  // namespace
}  // namespace game
