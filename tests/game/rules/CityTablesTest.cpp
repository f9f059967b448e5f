/*
 * Checks the tables for buildings, sciences, soldiers, VIP levels and titles. Some tests pin
 * sizes, prices and formulas, while others tie tables to each other, so that a top level has its
 * price row and a science can be reached with the building it depends on. Names and descriptions
 * are compared with the language texts, the item table or the numbers they mention. A change in
 * one table can therefore fail a check on another.
 */
#include "RuleChecks.h"
#include "game/rules/Language.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

TEST(BuildingTable, GivesShrinesTwoPercentALevel) {
    const auto& buildings = Ini_Rules::rulesBuildingTextDic();
    ASSERT_EQ(buildings.size(), 13);
    for (const Rule_building_text& row : buildings) {
        // Each level needs a price row, so a top level above the 50 rows of the build table would
        // have no price.
        EXPECT_FIELD(row, nTopLv, row.nTopLv >= 1 && row.nTopLv <= static_cast<int>(Ini_Rules::ruleBuildDic().size()));
        EXPECT_FIELD(row, fUpgrade, row.fUpgrade >= 1);
    }
    for (const int shrine : {7, 8, 9, 10, 12}) {
        const Rule_building_text& row = *buildings.find(shrine);
        EXPECT_FIELD(row, fOutput, row.fOutput == 0.02);
        EXPECT_FIELD(row, nTopLv, row.nTopLv == 50);
    }
}

TEST(LevelTables, HoldTheGamesPrices) {
    EXPECT_EQ(Ini_Rules::ruleBuildDic().size(), 50);
    EXPECT_EQ(Ini_Rules::ruleScienceDic().size(), 70);
    EXPECT_RISING(Ini_Rules::ruleBuildDic().rows(), nGold);
    EXPECT_RISING(Ini_Rules::ruleScienceDic().rows(), nGold);
    for (const auto& [level, silver] : {std::pair{4, 900}, {8, 2162}, {11, 2747}, {50, 18418}})
        EXPECT_EQ(Ini_Rules::ruleBuildDic().find(level)->nGold, silver) << "row " << level;
    for (const auto& [level, silver, seconds] : {std::tuple{4, 2175, 44}, {41, 139025, 2780}, {70, 2205359, 44107}}) {
        EXPECT_EQ(Ini_Rules::ruleScienceDic().find(level)->nGold, silver) << "row " << level;
        EXPECT_EQ(Ini_Rules::ruleScienceDic().find(level)->nTime, seconds) << "row " << level;
    }
}

TEST(ScienceTable, OpensOneKindOfSoldierAfterTheOther) {
    const auto& sciences = Ini_Rules::ruleScienceTextDic();
    ASSERT_EQ(sciences.size(), 16);
    EXPECT_RISING(sciences.rows(), nBuilding);
    EXPECT_EQ(sciences.find(1)->nBuilding, 1);
    EXPECT_EQ(sciences.find(1)->fUpgrade, 1);  // its first level is priced before the player's sciences are known
    for (const Rule_science_text& row : sciences) {
        EXPECT_FIELD(row, nTopLv, row.nTopLv <= static_cast<int>(Ini_Rules::ruleScienceDic().size()));
        // nBuilding is held against the top level of building 3: it is a level of that building,
        // and a higher one could never be reached.
        EXPECT_FIELD(row, nBuilding, row.nBuilding <= Ini_Rules::rulesBuildingTextDic().find(3)->nTopLv);
        // The name stands both here and in the language texts, so renaming a science takes a
        // change in both.
        EXPECT_EQ(row.strName, Language::text("infantry_" + std::to_string(row.nType))) << "row " << row.nType;
    }
}

TEST(SoldierTable, GrowsWithItsNumber) {
    ASSERT_EQ(Ini_Rules::ruleArm_text().size(), 26);
    for (const Rule_arm& row : Ini_Rules::ruleArm_text()) {
        EXPECT_FIELD(row, nPic, row.nPic == row.nType);
        EXPECT_FIELD(row, nAttackRate, row.nAttackRate == 74 + row.nType);
        EXPECT_FIELD(row, nSpeedAdd, row.nSpeedAdd == 9 + 2 * row.nType);
        // The price is one more than the number, 26 for type 25, but the last type has 0.
        EXPECT_FIELD(row, nGold, row.nGold == (row.nType < 26 ? row.nType + 1 : 0));
        EXPECT_FIELD(row, nSkill, row.nSkill == 800 + row.nKind);
        // Only the first 16 types have a science, the one with their own number; types 17 to 26
        // carry 0.
        EXPECT_FIELD(row, nScience, row.nScience == (row.nType <= 16 ? row.nType : 0));
    }
}

TEST(VipTable, NamesWhatEachLevelGrants) {
    const auto& levels = Ini_Rules::ruleVipDic();
    ASSERT_EQ(levels.size(), 15);
    EXPECT_RISING(levels.rows(), nMoney);
    for (const Rule_vip& row : levels) {
        EXPECT_FIELD(row, strName, row.strName == "特权 VIP " + std::to_string(row.nType));
        EXPECT_FIELD(row, nWarNum, row.nWarNum == row.nType && row.nBuilding == row.nType);
        // The description quotes the price in digits, so a new nMoney needs a new text as well.
        EXPECT_FIELD(row, strIntro, row.strIntro.find(std::to_string(row.nMoney)) != std::string::npos);
        // Counts UTF-16 units, because size() would count three bytes for a usual Chinese
        // character.
        const std::size_t length = kit::utf16Length(row.strIntro);
        EXPECT_FIELD(row, strIntro, length >= 74 && length <= 92);
        // 0 stands for no equipment, so there is no item to look up and no name for the text to
        // end with.
        if (row.nEquip == 0) continue;
        ASSERT_TRUE(item(row.nEquip)) << "row " << row.nType << ", nEquip";
        EXPECT_FIELD(row, strIntro, row.strIntro.ends_with(item(row.nEquip)->strName));
    }
}

TEST(TitleTable, ClimbsFromNothing) {
    const std::vector<Rule_title>& titles = Ini_Rules::ruleTitleVec();
    ASSERT_EQ(titles.size(), 66);
    // A player without any repute already holds the first title, so the lookup has a row to start
    // from.
    EXPECT_EQ(titles[0].nRepute, 0);
    EXPECT_RISING(titles, nRepute);
    EXPECT_NEVER_FALLING(titles, nLevel);
    EXPECT_GE(titles[6].nLevel, 7);  // from rank 6 on, players stand further out on the world map
    for (const Rule_title& row : titles) EXPECT_FIELD(row, strTitle, kit::utf16Length(row.strTitle) <= 5);
}

}  // namespace
}  // namespace game
