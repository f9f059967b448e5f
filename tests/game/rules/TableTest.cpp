#include <gtest/gtest.h>

#include "game/rules/Table.h"

namespace game {
namespace {

struct Tea {
    std::string strName;
    int nType = 0;
    double fHeat = 0;

    COLUMNS(nType, strName, fHeat)
};

std::string complaint(std::string_view file) {
    try {
        readTable<Tea>("Tea.tsv", file);
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "";
}

TEST(Table, ReadsEachColumnIntoTheMemberOfItsName) {
    const auto table = readTable<Tea>("Tea.tsv", "nType\tfHeat\tstrName\n1\t-0.5\t蒙顶\\n石花\\\\n\n7\t3\t\n");
    const std::vector<Tea>& teas = table.rows();
    ASSERT_EQ(teas.size(), 2);
    EXPECT_EQ(teas[0].strName, "蒙顶\n石花\\n");
    EXPECT_EQ(teas[0].fHeat, -0.5);
    EXPECT_EQ(teas[1].nType, 7);
    EXPECT_EQ(teas[1].strName, "");
}

TEST(Table, NamesFileRowAndFieldOfWhatIsWrong) {
    EXPECT_EQ(complaint(""), "Tea.tsv: there is no such table");
    EXPECT_EQ(complaint("nType\tstrName\n"), "Tea.tsv, the first line: fHeat has no column");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\tnCup\n"), "Tea.tsv, the first line: nCup is no field of the row");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\n1\t2\n"), "Tea.tsv, row 1 (1): strName is missing");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\n1\t2\t茶\n2\t2\t茶\t3\n"),
              "Tea.tsv, row 2 (2): strName is followed by more texts than the table has fields");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\n2.5\t2\t茶\n"),
              "Tea.tsv, row 1 (2.5): nType is \"2.5\" and should be a whole number");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\n2\t热\t茶\n"),
              "Tea.tsv, row 1 (2): fHeat is \"热\" and should be a number");
    EXPECT_EQ(complaint("\xEF\xBB\xBFnType\tfHeat\tstrName\n"),
              "Tea.tsv, line 1: save it as UTF-8 without a byte order mark (BOM)");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\r\n"),
              "Tea.tsv, line 1: lines end with LF alone, not with CR LF as on Windows");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\n1\t2\t\"<b>茶</b>\"\n"),
              "Tea.tsv, line 2: a straight double quote, which spreadsheets double and add to: write ' or “ ”");
    EXPECT_EQ(complaint("nType\tfHeat\tstrName\n2\t1\t茶\n1\t1\t茶\n2\t3\t水\n"), "Tea.tsv: two rows have the key 2");
}

TEST(Table, FindsARowByItsKeyAndWalksThemInOrder) {
    const Table<Tea> teas({{"c", 30, 0}, {"a", 10, 0}, {"b", 20, 0}});
    EXPECT_EQ(teas.find(20)->strName, "b");
    EXPECT_EQ(teas.find(30)->strName, "c");
    EXPECT_EQ(teas.find(15), nullptr);
    EXPECT_EQ(teas.find(31), nullptr);
    std::string order;
    for (const Tea& tea : teas) order += tea.strName;
    EXPECT_EQ(order, "abc");
}

}  // namespace
}  // namespace game
