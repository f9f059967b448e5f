/*
 * Checks the generals and the table of what their levels cost. Growth, factor and stars must
 * follow from a general's four values, and his stars in turn choose the entry of STARS that limits
 * his rates and price. Other tests look at the table as a whole, for gaps, double names and the
 * order by strength, and pin a few generals field by field. The last test works out from the level
 * table whether weak generals can soar and how far an experience item carries.
 */
#include <cmath>
#include <ranges>
#include <set>

#include "RuleChecks.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

// Limits for generals of one star count; both ends are allowed.
struct Star {
    int minRate, maxRate, minMultiRate, maxMultiRate, minMoney, maxMoney;
};

// The empty first entry lets a star count serve as the index without subtracting 1.
constexpr Star STARS[] = {{},
                          {10, 10, 0, 0, 963, 1414},
                          {9, 19, 0, 0, 1381, 1943},
                          {8, 16, 0, 0, 1902, 2570},
                          {7, 14, 0, 9, 2569, 3476},
                          {6, 11, 8, 13, 3271, 4569},
                          {5, 9, 7, 11, 4450, 5637},
                          {4, 7, 5, 9, 5522, 7317},
                          {3, 5, 4, 7, 6945, 8870},
                          {2, 3, 3, 5, 8446, 10531},
                          {1, 2, 3, 3, 10058, 11793}};

const std::vector<Rule_general_text>& generals() {
    return Ini_Rules::ruleGeneralDict().rows();
}

// Collects the different values of one column. The column is given as a pointer to a member, as in
// all(&Rule_general_text::nStar).
template <class Field>
std::set<int> all(Field field) {
    std::set<int> values;
    for (const Rule_general_text& row : generals()) values.insert(row.*field);
    return values;
}

// Fractions such as 11.8 have no exact double, so the table's number and the quotient may differ
// in the last bits.
bool isNear(double value, double other) {
    return std::abs(value - other) < 1e-9;
}

TEST(GeneralTable, DerivesAGeneralsGrowthAndPriceFromHisValues) {
    for (const Rule_general_text& row : generals()) {
        EXPECT_FIELD(row, nTotal, row.nTotal == row.nPower + row.nForce + row.nDefend + row.nSpeed);
        EXPECT_FIELD(row, fPowerAdd, isNear(row.fPowerAdd, row.nPower / 5.0));
        EXPECT_FIELD(row, fForceAdd, isNear(row.fForceAdd, row.nForce / 5.0));
        EXPECT_FIELD(row, fDefendAdd, isNear(row.fDefendAdd, row.nDefend / 10.0));
        EXPECT_FIELD(row, fSpeedAdd, isNear(row.fSpeedAdd, row.nSpeed / 10.0));
        // Rounds to two decimals: a total of 149 gives 1.9866…, so 1.99, and a total of 75 gives
        // exactly 1.
        EXPECT_FIELD(row, fUpgrade, isNear(row.fUpgrade, std::round(row.nTotal / 75.0 * 100) / 100));
        // Integer division makes a star of every 8 points: 75 gives 9 / 8 = 1 and 149 gives 83 / 8
        // = 10. Changing one of the four values can thus move a general into another entry of
        // STARS.
        EXPECT_FIELD(row, nStar, row.nStar == (row.nTotal - 66) / 8 && row.nStar >= 1 && row.nStar <= 10);
        EXPECT_FIELD(row, nTopLv, row.nTopLv == 70 && row.nFlyTopLv == 50 && row.nSkill == -1);
        EXPECT_FIELD(row, nPower, row.nPower >= 27 && row.nPower <= 70);
        EXPECT_FIELD(row, nForce, row.nForce >= 16 && row.nForce <= 51);
        EXPECT_FIELD(row, nDefend, row.nDefend >= 9 && row.nDefend <= 29);
        EXPECT_FIELD(row, nSpeed, row.nSpeed >= 7 && row.nSpeed <= 32);
        // EXPECT_FIELD lets the test run on, so this ends it before a general below one star is
        // measured against the empty entry.
        ASSERT_GE(row.nStar, 1);
        const Star& star = STARS[row.nStar];
        EXPECT_FIELD(row, nRate, row.nRate >= star.minRate && row.nRate <= star.maxRate);
        EXPECT_FIELD(row, nMultiRate, row.nMultiRate >= star.minMultiRate && row.nMultiRate <= star.maxMultiRate);
        EXPECT_FIELD(row, nMoney, row.nMoney >= star.minMoney && row.nMoney <= star.maxMoney);
    }
}

TEST(GeneralTable, GivesEachFigureItsSexAndItsWayToFight) {
    for (const Rule_general_text& row : generals()) {
        const int figure = row.nHeadPic;
        // Figures 1 to 6 have sex 2 and the others 1. Figures 1, 7 and 8 have attack type 2, and
        // those from 22 on are kept for ten stars.
        EXPECT_FIELD(row, nSex, row.nSex == (figure <= 6 ? 2 : 1));
        EXPECT_FIELD(row, nAttackType, row.nAttackType == (figure == 1 || figure == 7 || figure == 8 ? 2 : 1));
        EXPECT_FIELD(row, nHeadPic, figure < 22 || row.nStar == 10);
    }
}

TEST(GeneralTable, HasPeopleOfEveryStarFigureAndCountry) {
    // Builds the set 1 to last. Comparing whole sets finds a number that is missing as well as one
    // out of range.
    const auto upTo = [](int last) {
        const auto numbers = std::views::iota(1, last + 1);
        return std::set<int>(numbers.begin(), numbers.end());
    };
    EXPECT_EQ(all(&Rule_general_text::nType), upTo(static_cast<int>(generals().size())));
    EXPECT_EQ(all(&Rule_general_text::nStar), upTo(10));
    EXPECT_EQ(all(&Rule_general_text::nHeadPic), upTo(26));
    EXPECT_EQ(all(&Rule_general_text::nCountry), upTo(4));
    // Only the first 300 rows have to be sorted by total; rows after them may stand in any order.
    // Equal totals are allowed.
    for (int i = 1; i < 300; ++i) EXPECT_FIELD(generals()[i], nTotal, generals()[i].nTotal >= generals()[i - 1].nTotal);
}

TEST(GeneralTable, NamesEverybodyOnceAndTellsHisLife) {
    std::set<std::string> names;
    for (const Rule_general_text& row : generals()) {
        EXPECT_FIELD(row, strName, names.insert(row.strName).second);
        EXPECT_FIELD(row, strName, isBetween(row.strName, 2, 4));
        const std::size_t length = kit::utf16Length(row.strIntro);
        EXPECT_FIELD(row, strIntro, length >= 37 && length <= 83);
    }
}

// The captains a player can choose, and whom he fights first. The account service knows them by number.
TEST(GeneralTable, KeepsThoseWhomANewPlayerMeets) {
    // These rows are pinned by number, so inserting a general before them or sorting the table
    // anew fails here even if nobody's values change.
    const struct {
        int nType;
        const char* strName;
        int nHeadPic, nPower, nForce, nDefend, nSpeed, nMoney;
    } KNOWN[] = {{1, "刘禅", 7, 33, 18, 14, 10, 1015},     {284, "孙策", 15, 57, 48, 20, 20, 10531},
                 {289, "貂蝉", 6, 60, 39, 23, 25, 10485},  {294, "吕布", 26, 61, 51, 19, 17, 11734},
                 {298, "赵云", 23, 59, 50, 18, 22, 11597}, {300, "关羽", 25, 60, 51, 18, 20, 11793}};
    for (const auto& known : KNOWN) {
        const Rule_general_text& row = *Ini_Rules::ruleGeneralDict().find(known.nType);
        EXPECT_FIELD(row, strName, row.strName == known.strName);
        EXPECT_FIELD(row, nHeadPic, row.nHeadPic == known.nHeadPic);
        EXPECT_FIELD(row, nPower, row.nPower == known.nPower);
        EXPECT_FIELD(row, nForce, row.nForce == known.nForce);
        EXPECT_FIELD(row, nDefend, row.nDefend == known.nDefend);
        EXPECT_FIELD(row, nSpeed, row.nSpeed == known.nSpeed);
        EXPECT_FIELD(row, nMoney, row.nMoney == known.nMoney);
    }
}

TEST(GeneralLevels, LetAnybodySoarWhoKeepsSixResting) {
    const std::vector<Rule_general>& rows = Ini_Rules::ruleGeneralExpDict().rows();
    // ASSERT stops a short table here, before rows[49] is read below.
    ASSERT_EQ(rows.size(), 70);
    EXPECT_RISING(rows, nExp);
    EXPECT_RISING(rows, nFlyGold);
    EXPECT_RISING(rows, nFlyBattle);
    EXPECT_RISING(rows, nFlyProp);
    EXPECT_NEVER_FALLING(rows, nProp);
    EXPECT_FIELD(rows[0], nProp, rows[0].nProp > 0);

    const int weakest = 75 + 14;  // a general of one star at level 1, who soars with the factor 1
    // Index 49 is row 50, the last soaring level, so six of the weakest must reach its strength
    // together: 6 × 89 = 534.
    EXPECT_LE(rows[49].nFlyBattle, 6 * weakest);

    int climbed = 3;  // what an experience item does for a young general
    // Pays twice nExp for each row, starting with index 3. The body moves climbed on before the
    // next row is paid, so at the end it is the index of the row that used up the rest. Reaching 6
    // means that 50,000 more than covers rows 3, 4 and 5.
    for (int experience = 50'000 - rows[3].nExp * 2; experience > 0; experience -= rows[climbed].nExp * 2) ++climbed;
    EXPECT_GE(climbed, 6);
}

}  // namespace
}  // namespace game
