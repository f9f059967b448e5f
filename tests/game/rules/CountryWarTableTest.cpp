#include <cmath>
#include <set>

#include "RuleChecks.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr int CAPITAL = 4;
constexpr int ICON = 110;

const Table<Rule_CountryWarPoint>& cities() {
    return Ini_Rules::rule_countryWarPoint();
}

std::vector<const Rule_CountryWarPoint*> neighbours(const Rule_CountryWarPoint& city) {
    std::vector<const Rule_CountryWarPoint*> found;
    for (const std::string_view name : kit::split(city.linkArr, "|")) found.push_back(cities().find(name));
    return found;
}

void visit(const Rule_CountryWarPoint& city, std::set<std::string>& seen) {
    if (city.lv == CAPITAL || !seen.insert(city.name).second) return;
    for (const Rule_CountryWarPoint* next : neighbours(city)) visit(*next, seen);
}

TEST(Cities, HaveNumbersNamesAndRoomOfTheirOwn) {
    EXPECT_GE(cities().size(), 25);
    EXPECT_LE(cities().size(), 30);
    std::set<int> numbers;
    std::set<std::string> capitals;
    for (const Rule_CountryWarPoint& row : cities()) {
        EXPECT_FIELD(row, index, numbers.insert(row.index).second);
        EXPECT_FIELD(row, name, kit::utf16Length(row.name) >= 1 && kit::utf16Length(row.name) <= 4);
        EXPECT_FIELD(row, lv, row.lv >= 1 && row.lv <= CAPITAL);
        EXPECT_FIELD(row, country, row.country == "魏" || row.country == "蜀" || row.country == "吴");
        EXPECT_FIELD(row, country, row.lv != CAPITAL || capitals.insert(row.country).second);
        EXPECT_FIELD(row, x, row.x >= 30 && row.y >= 60);
        for (const Rule_CountryWarPoint& other : cities())
            EXPECT_TRUE(&row == &other || std::hypot(row.x - other.x, row.y - other.y) >= ICON)
                << row.name << " and " << other.name << " overlap";
    }
    EXPECT_EQ(capitals.size(), 3);
    for (const int number : {204, 205, 206, 207, 208, 210, 212, 214, 215, 216, 222})
        EXPECT_TRUE(numbers.contains(number)) << number;
}

TEST(Cities, AreAllReachedByRoadsThatAvoidTheCapitals) {
    const Rule_CountryWarPoint* start = nullptr;
    std::size_t open = 0;
    for (const Rule_CountryWarPoint& row : cities()) {
        for (const Rule_CountryWarPoint* next : neighbours(row)) {
            ASSERT_TRUE(next && next != &row) << "row " << row.name << ", linkArr = " << row.linkArr;
            const auto back = neighbours(*next);
            EXPECT_EQ(std::ranges::count(back, &row), 1) << next->name << " has no road back to " << row.name;
        }
        if (row.lv == CAPITAL) continue;
        ++open;
        start = &row;
    }
    ASSERT_TRUE(start);
    std::set<std::string> seen;
    visit(*start, seen);
    EXPECT_EQ(seen.size(), open);
}

}  // namespace
}  // namespace game
