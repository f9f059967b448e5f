/*
 * Checks the 72 solo levels and the 72 campaign stages against the formulas their rows follow.
 * Both tests hand each row and its number, 1 to 72, to expectEnemy for the shared rules and then
 * check what is particular to their own table. The stage test also compares each stage with the
 * solo level of the same number, so scenes and soldiers have to be changed in both tables
 * together.
 */
#include <set>

#include "RuleChecks.h"

namespace game {
namespace {

// What a solo level and the campaign stage of the same number have in common.
void expectEnemy(const auto& row, int number) {
    // Integer division gives six numbers to a kind: 6 gives 11 / 6 = 1, 7 gives 12 / 6 = 2, and 72
    // gives 12.
    EXPECT_FIELD(row, nKind, row.nKind == (number + 5) / 6);
    EXPECT_FIELD(row, nGenLevel, row.nGenLevel == std::min(number, 70));
    EXPECT_FIELD(row, nGen, Ini_Rules::ruleGeneralDict().find(row.nGen));
    EXPECT_FIELD(row, nScence, row.nScence >= 4 && row.nScence <= 14);
    EXPECT_FIELD(row, nSkillNum, row.nSkillNum == (number % 6 == 0 ? 2 : 1));
    EXPECT_FIELD(row, nBlood, row.nBlood >= 1 && row.nBlood <= 5);
    for (const int arm : {row.nArm1, row.nArm2, row.nArm3}) EXPECT_TRUE(Ini_Rules::ruleArm_text().find(arm)) << number;
}

TEST(LevelTable, IsLedByTheGeneralsInTheirOrder) {
    ASSERT_EQ(Ini_Rules::ruleNpcTextDict().size(), 72);
    for (const Rule_npc& row : Ini_Rules::ruleNpcTextDict()) {
        expectEnemy(row, row.nType);
        EXPECT_FIELD(row, nGen, row.nGen == row.nType);
        EXPECT_FIELD(row, strName, row.strName == Ini_Rules::ruleGeneralDict().find(row.nGen)->strName);
        EXPECT_FIELD(row, strKindName, row.strKindName == row.strName);
        EXPECT_FIELD(row, nCaptive, row.nCaptive >= 1 && row.nCaptive <= 12);
        EXPECT_FIELD(row, nTime, row.nTime == 50 + 5 * row.nType);
    }
    EXPECT_EQ(Ini_Rules::ruleNpcTextDict().find(6)->strName, "王朗") << "the first lesson names him";
}

TEST(StageTable, HasSixStagesToACampaignEachWithAGeneralOfItsOwn) {
    const std::vector<Rule_round_npc>& stages = Ini_Rules::ruleRoundNpcTextVec();
    ASSERT_EQ(stages.size(), 72);
    std::set<int> generals;
    for (std::size_t i = 0; i < stages.size(); ++i) {
        const Rule_round_npc& row = stages[i];
        const int number = static_cast<int>(i) + 1;
        EXPECT_FIELD(row, nType, row.nType == 10000 + number);
        // Compares addresses, so the list and the lookup must hand out the same object and not two
        // equal copies.
        EXPECT_EQ(&row, Ini_Rules::ruleRoundNpcTextDic().find(row.nType));
        expectEnemy(row, number);
        // insert reports false for a general already in the set, so the second stage he leads
        // fails.
        EXPECT_FIELD(row, nGen, generals.insert(row.nGen).second);
        // The count starts again in each campaign: stage 7 ends in 6 % 6 + 1 = 1.
        EXPECT_FIELD(row, strName, row.strName == row.strKindName + std::to_string((number - 1) % 6 + 1));
        EXPECT_FIELD(row, strKindName, row.strKindName == campaignName(row.nKind));

        const Rule_npc& solo = *Ini_Rules::ruleNpcTextDict().find(number);
        EXPECT_FIELD(row, nScence, row.nScence == solo.nScence);
        EXPECT_FIELD(row, nArm1, row.nArm1 == solo.nArm1 && row.nArm2 == solo.nArm2 && row.nArm3 == solo.nArm3);
    }
}

}  // namespace
}  // namespace game
