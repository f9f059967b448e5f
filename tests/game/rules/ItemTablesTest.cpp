#include <map>
#include <set>

#include "RuleChecks.h"

namespace game {
namespace {

enum Kind { TIMED = 2, EQUIPMENT = 6, SKILL = 7, CRYSTAL = 11, EXPERIENCE = 12, GEM = 13 };

constexpr int CRYSTALS = 5000;
constexpr int NOT_IN_THE_SHOP = 500;
constexpr int TOP_BLACKSMITH = 50;

TEST(ItemTable, HasWhatScreensAskForByNumber) {
    const std::pair<int, const char*> OUTPUTS[] = {{1, "1000"}, {2, "2000"},  {3, "5000"},   {4, "7500"},
                                                   {5, "9999"}, {7, "50000"}, {8, "500000"}, {9, "5000000"}};
    for (const auto& [type, output] : OUTPUTS) EXPECT_EQ(item(type)->strOutput, output) << type;
    const int NEEDED[] = {12, 14, 16, 19, 21, 22, 23, 25, 26, 27, 28, 29, 30, 31, 32, 5001, 5002, 5003, 5004, 5005};
    for (const int type : NEEDED) EXPECT_TRUE(item(type)) << "item " << type;
    for (const int type : {14, 19, 23, 25, 26, 28}) EXPECT_GT(item(type)->nMoney, 0) << "item " << type;
    EXPECT_EQ(item(12)->nMoney, 1);
    for (const int type : {7, 8, 9, 10, 12, 22}) EXPECT_EQ(item(type)->nPic, type) << "screens show picture " << type;
}

TEST(ItemTable, SellsForAPriceAtAPlaceOfItsOwn) {
    std::set<int> places;
    for (const Rule_prop& row : Ini_Rules::rulePropDict()) {
        const bool sold = row.nCanBuy == 1 && row.nPropKind != NOT_IN_THE_SHOP;
        EXPECT_FIELD(row, nMoney, !sold || row.nMoney > 0);
        EXPECT_FIELD(row, nOrder, !sold || places.insert(row.nOrder).second);
        EXPECT_FIELD(row, nTime, row.nKind != TIMED || row.nTime > 0);
        EXPECT_FIELD(row, strIntro, !row.strIntro.empty() && !row.strName.empty());
    }
}

TEST(ItemTable, KnowsEveryEquipmentSkillPetAndGem) {
    const auto knows = [](int type, const std::string& name, int kind) {
        ASSERT_TRUE(item(type)) << type;
        EXPECT_EQ(item(type)->strName, name) << "row " << type << ", strName";
        EXPECT_EQ(item(type)->nKind, kind) << "row " << type << ", nKind";
    };
    for (const Rule_skill_text& row : Ini_Rules::ruleSkillDict()) knows(row.nType, row.strName, SKILL);
    for (const Rule_pet_text& row : Ini_Rules::rulePetTextDic()) knows(row.nType, row.strName, -1);
    for (const Rule_stone& row : Ini_Rules::ruleStoneDict()) knows(row.nType, row.strName, GEM);
    for (const Rule_equip& row : Ini_Rules::ruleEquipmentDict())
        EXPECT_FIELD(row, nType, item(row.nType) && item(row.nType)->nKind == EQUIPMENT);
}

int valueOf(const auto& row) {
    return row.nKind <= 2 ? row.nForce : row.nKind == 3 ? row.nPower : row.nKind == 4 ? row.nDefend : row.nSpeed;
}

void expectOneValue(const auto& row) {
    EXPECT_FIELD(row, nKind, row.nKind >= 1 && row.nKind <= 5);
    EXPECT_GT(valueOf(row), 0) << "row " << keyOf(row);
    EXPECT_EQ(valueOf(row), row.nForce + row.nPower + row.nDefend + row.nSpeed) << "row " << keyOf(row);
}

TEST(EquipmentTable, GivesEachPieceOneValueAndSaysIt) {
    const char* NAMES[] = {"", "武力", "弓武", "体力", "防御", "闪避"};
    const std::pair<int, int> PICTURES[] = {{}, {1, 5}, {6, 7}, {8, 10}, {11, 12}, {13, 15}};
    for (const Rule_equip& row : Ini_Rules::ruleEquipmentDict()) {
        expectOneValue(row);
        EXPECT_EQ(row.strDesc, NAMES[row.nKind] + ("+" + std::to_string(valueOf(row)))) << "row " << row.nType;
        EXPECT_FIELD(row, nMergeProp, row.nMergeProp == CRYSTALS + row.nKind);
        EXPECT_FIELD(row, nImage, row.nImage >= PICTURES[row.nKind].first && row.nImage <= PICTURES[row.nKind].second);
    }
}

// The blacksmith shows a run of types with one name as one recipe, and asks the server for a kind and a level.
TEST(EquipmentTable, MakesOneRecipeOfEachLevelThatCanBeReached) {
    std::map<std::pair<int, int>, std::vector<const Rule_equip*>> recipes;
    for (const Rule_equip& row : Ini_Rules::ruleEquipmentDict()) recipes[{row.nKind, row.nLevel}].push_back(&row);
    EXPECT_EQ(recipes.size(), 5 * 20);

    std::set<std::string> names;
    const Rule_equip* easier = nullptr;
    for (const auto& [recipe, types] : recipes) {
        const Rule_equip& first = *types.front();
        EXPECT_EQ(types.size(), 10) << "row " << first.nType;
        EXPECT_FIELD(first, nLevel, valueOf(first) == 10 * (first.nLevel - 1) + 1);
        EXPECT_FIELD(first, nLevel, valueOf(first) < 4 * TOP_BLACKSMITH);
        EXPECT_TRUE(names.insert(item(first.nType)->strName).second) << "row " << first.nType << ", strName";
        for (std::size_t i = 0; i < types.size(); ++i) {
            const Rule_equip& row = *types[i];
            EXPECT_FIELD(row, nType, row.nType == first.nType + static_cast<int>(i));
            EXPECT_FIELD(row, nLevel, valueOf(row) == valueOf(first) + static_cast<int>(i));
            EXPECT_FIELD(row, nMerge, row.nMerge == first.nMerge && row.nMergeGold == first.nMergeGold);
            EXPECT_EQ(item(row.nType)->strName, item(first.nType)->strName) << "row " << row.nType << ", strName";
        }
        if (easier && easier->nKind == first.nKind) {
            EXPECT_FIELD(first, nMerge, first.nMerge > easier->nMerge);
            EXPECT_FIELD(first, nMergeGold, first.nMergeGold > easier->nMergeGold);
        }
        easier = &first;
    }
}

TEST(GemTable, KeepsEachColourInItsRangeAndGrowsWithTheGrade) {
    const char* COLOURS[] = {"", "红", "蓝", "绿", "黄", "紫"};
    std::map<int, int> last;
    for (const Rule_stone& row : Ini_Rules::ruleStoneDict()) {
        expectOneValue(row);
        EXPECT_FIELD(row, nKind, row.nType > 5400 + 100 * row.nKind && row.nType <= 5450 + 100 * row.nKind);
        EXPECT_FIELD(row, strName, row.strName.find(COLOURS[row.nKind]) != std::string::npos);
        EXPECT_GT(valueOf(row), last[row.nKind]) << "row " << row.nType;
        last[row.nKind] = valueOf(row);
    }
    EXPECT_EQ(last.size(), 5);
}

// The name of what a place of the command room sells: generals, generals, equipment, horses.
std::string soldAt(int place, int type) {
    const auto nameIn = [&](const auto& table) {
        const auto* row = table.find(type);
        return row ? row->strName : "nothing that is sold here";
    };
    if (place <= 2) return nameIn(Ini_Rules::ruleGeneralDict());
    if (place == 4) return nameIn(Ini_Rules::rulesHorseTextDic());
    return Ini_Rules::ruleEquipmentDict().find(type) ? nameIn(Ini_Rules::rulePropDict()) : "no equipment";
}

TEST(OfferTable, SellsEachThingOnceForOneCurrency) {
    std::set<int> types;
    std::map<int, int> levels;
    for (const Rule_good_buy& row : Ini_Rules::ruleGoodBuy()) {
        EXPECT_FIELD(row, nLevel, row.nLevel == ++levels[row.nPos]);
        EXPECT_FIELD(row, nType, types.insert(row.nType).second);
        EXPECT_FIELD(row, nGold, (row.nGold > 0) != (row.nMoney > 0));
        EXPECT_FIELD(row, strName, row.strName == soldAt(row.nPos, row.nType));
    }
    EXPECT_EQ(levels.size(), 4);
    EXPECT_EQ(levels.begin()->first, 1);
}

}  // namespace
}  // namespace game
