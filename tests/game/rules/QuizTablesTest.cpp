#include <map>
#include <set>

#include "RuleChecks.h"

namespace game {
namespace {

bool hasFourAnswers(const auto& row) {
    const std::set<std::string> answers{row.strItem1, row.strItem2, row.strItem3, row.strItem4};
    return answers.size() == 4 && !answers.contains("");
}

bool isNumber(const std::string& answer) {
    return answer.find_first_not_of("0123456789") == std::string::npos;
}

TEST(LevelQuiz, AsksWhatFitsItsPanel) {
    const auto& questions = Ini_Rules::ruleNpcQuestion();
    ASSERT_EQ(questions.size(), 66);
    std::set<int> right;
    for (const Rule_npc_question& row : questions) {
        EXPECT_FIELD(row, strTitle, isBetween(row.strTitle, 3, 7));
        EXPECT_FIELD(row, strContent, isBetween(row.strContent, 24, 195));
        EXPECT_FIELD(
            row, strContent,
            !(row.strContent.find("<br>") != std::string::npos && row.strContent.find('\n') != std::string::npos));
        EXPECT_FIELD(row, strExplain, isBetween(row.strExplain, 7, 131));
        EXPECT_FIELD(row, strExplain, row.strExplain.find_first_of("<\n") == std::string::npos);
        EXPECT_FIELD(row, strItem1, hasFourAnswers(row));
        const int digits =
            isNumber(row.strItem1) + isNumber(row.strItem2) + isNumber(row.strItem3) + isNumber(row.strItem4);
        EXPECT_FIELD(row, strItem1, digits == 0 || digits == 4);
        right.insert(row.nAnswer);
    }
    EXPECT_EQ(right, (std::set<int>{1, 2, 3, 4}));
}

// A shrine shows the picture of the level quiz of the same number, and knows a right answer by its reward alone.
TEST(ShrineRiddles, ShareTheirPictureAndPayMoreThanAnotherTryCosts) {
    const auto& riddles = Ini_Rules::ruleBuildingQuestion();
    ASSERT_EQ(riddles.size(), 65);
    std::map<int, int> levels;
    int shrine = 0;
    for (const Rule_building_question& row : riddles) {
        const Rule_npc_question* quiz = Ini_Rules::ruleNpcQuestion().find(row.nType);
        ASSERT_TRUE(quiz) << "row " << row.nType;
        EXPECT_FIELD(row, strContent, row.strContent == quiz->strContent && row.strItem1 == quiz->strItem1);
        EXPECT_FIELD(row, nBuilding, row.nBuilding == shrine || !levels.contains(row.nBuilding));
        shrine = row.nBuilding;
        EXPECT_FIELD(row, nLevel, row.nLevel == ++levels[row.nBuilding]);
        EXPECT_FIELD(row, strItem1, hasFourAnswers(row));
        EXPECT_FIELD(row, nProp, item(row.nProp));
        EXPECT_FIELD(row, nGold, row.nGold > 2 * buildingUpgradeCost(row.nBuilding, row.nLevel));
    }
    EXPECT_EQ(levels, (std::map<int, int>{{7, 13}, {8, 13}, {9, 13}, {10, 13}, {12, 13}}));
}

TEST(TownQuiz, RewardsEachQuestion) {
    int number = 0;
    for (const Rule_tower_question& row : Ini_Rules::ruleTownQuestion()) {
        EXPECT_FIELD(row, nType, row.nType == ++number);  // he asks one after the other
        EXPECT_FIELD(row, strItem1, hasFourAnswers(row));
        EXPECT_FIELD(row, nAnswer, row.nAnswer >= 1 && row.nAnswer <= 4);
        EXPECT_FIELD(row, strContent, !row.strContent.empty() && !row.strExplain.empty());
        EXPECT_FIELD(row, nGold, row.nGold > 0);
        EXPECT_FIELD(row, nProp, item(row.nProp));
    }
}

}  // namespace
}  // namespace game
