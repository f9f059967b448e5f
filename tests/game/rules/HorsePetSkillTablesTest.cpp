#include <cmath>
#include <set>

#include "RuleChecks.h"

namespace game {
namespace {

bool isShare(double growth, int base, int part) {
    return std::abs(growth - static_cast<double>(base) / part) < 1e-9;
}

void expectGrowthOfAFifth(const auto& row) {
    EXPECT_FIELD(row, fForceAdd, isShare(row.fForceAdd, row.nForce, 5));
    EXPECT_FIELD(row, fPowerAdd, isShare(row.fPowerAdd, row.nPower, 5));
    EXPECT_FIELD(row, fDefendAdd, isShare(row.fDefendAdd, row.nDefend, 5));
    EXPECT_FIELD(row, fSpeedAdd, isShare(row.fSpeedAdd, row.nSpeed, 5));
}

TEST(HorseTable, HasSixOfEachCoatTheLastTheBest) {
    const auto& horses = Ini_Rules::rulesHorseTextDic();
    ASSERT_EQ(horses.size(), 30);
    std::set<std::string> names;
    for (const Rule_horse_text& row : horses) {
        EXPECT_FIELD(row, strName, names.insert(row.strName).second);
        EXPECT_FIELD(row, nHorsePic, row.nHorsePic == row.nType);
        EXPECT_FIELD(row, nTopLv, row.nTopLv == static_cast<int>(Ini_Rules::rulesHorseDic().size()));
        expectGrowthOfAFifth(row);
        if (row.nType % 6 == 1) continue;
        const Rule_horse_text& lesser = *horses.find(row.nType - 1);
        EXPECT_FIELD(row, nMoney, row.nMoney > lesser.nMoney && row.fUpgrade > lesser.fUpgrade);
        EXPECT_FIELD(row, nForce, statsAt(row, 0).sum() > statsAt(lesser, 0).sum());
    }
}

TEST(PetTable, GrowsDearerAndStrongerWithItsNumber) {
    const auto& pets = Ini_Rules::rulePetTextDic();
    ASSERT_EQ(pets.size(), 31);
    for (const Rule_pet_text& row : pets) {
        const int place = row.nType - 851;
        EXPECT_FIELD(row, nGold, row.nGold == 1000 + 500 * place);
        EXPECT_FIELD(row, nTotal, row.nTotal == 30 + place && row.nTotal == statsAt(row, 0).sum());
        EXPECT_FIELD(row, nTime, row.nTime == row.nTotal);
        EXPECT_FIELD(row, fUpgrade, std::abs(row.fUpgrade - 1 - 0.2 * place) < 1e-9);
        EXPECT_FIELD(row, fOutput, row.heals() ? row.fOutput >= 350 : row.fOutput < 3);
        EXPECT_FIELD(row, nTopLv, row.nTopLv == static_cast<int>(Ini_Rules::rulePetDic().size()));
        expectGrowthOfAFifth(row);
    }
}

TEST(SkillTable, HasFreeNumbersAndCostsAThousandSilverForEachPointOfItsFactor) {
    constexpr int FIRST = 800, TAPPED_ARROW = 821, FIRE_ARROW = 822, FIRST_PET = 851;
    for (const Rule_skill_text& row : Ini_Rules::ruleSkillDict()) {
        EXPECT_FIELD(row, nType, row.nType >= FIRST && row.nType < FIRST_PET);
        EXPECT_FIELD(row, nType, row.nType != TAPPED_ARROW && row.nType != FIRE_ARROW);
        EXPECT_FIELD(row, nGold, row.nGold == 1000 * row.fUpgrade);
        EXPECT_FIELD(row, nTopLv, row.nTopLv == static_cast<int>(Ini_Rules::ruleSkillLvDict().size()));
    }
}

TEST(LevelCosts, RiseFromLevelToLevel) {
    for (const auto* table : {&Ini_Rules::rulesHorseDic(), &Ini_Rules::rulePetDic(), &Ini_Rules::ruleSkillLvDict()}) {
        const std::vector<LevelCost>& rows = table->rows();
        EXPECT_RISING(rows, nLevel);
        EXPECT_RISING(rows, nGold);
        EXPECT_NEVER_FALLING(rows, nProp);
        EXPECT_FIELD(rows.back(), nProp, rows.back().nProp > 100);
    }
    for (const auto& [level, silver, pearls] : {std::tuple{3, 7500, 1}, {8, 18919, 11}, {30, 55343, 180}}) {
        const Rule_skill& row = *Ini_Rules::ruleSkillLvDict().find(level);
        EXPECT_FIELD(row, nGold, row.nGold == silver);
        EXPECT_FIELD(row, nProp, row.nProp == pearls);
    }
}

}  // namespace
}  // namespace game
