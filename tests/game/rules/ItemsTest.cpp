#include <gtest/gtest.h>

#include "game/rules/Ini_Rules.h"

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
    const auto atLevel = [](int level) { return *Ini_Rules::ruleBuildDic().find(level); };
    EXPECT_EQ(mergeGain(50, 21, atLevel(20).nArtifice), 11);  // 5 and 6.3
    EXPECT_EQ(mergeGain(200, 200, atLevel(1).nArtifice), 6);
    EXPECT_EQ(mergeGain(200, 200, atLevel(1).nStone), 1);
    EXPECT_EQ(atLevel(50).nArtifice, 55);
}

}  // namespace
}  // namespace game
