/*
 * Checks the map of cities and the search for ways across it. The first two tests check the table:
 * names, numbers, distances, and roads that run both ways and join all cities but the capitals.
 * The last test compares pathfinding with stepsBetween, a plain search written here, for each pair
 * of cities and several sets of closed ones. Both searches rest on the links that neighbours reads
 * from linkArr.
 */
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

// Looks up each name in linkArr. A name without a city leaves a null in the result, which the road
// test checks before it follows any link.
std::vector<const Rule_CountryWarPoint*> neighbours(const Rule_CountryWarPoint& city) {
    std::vector<const Rule_CountryWarPoint*> found;
    for (const std::string_view name : kit::split(city.linkArr, "|")) found.push_back(cities().find(name));
    return found;
}

// Collects the cities reachable without entering a capital. Capitals are turned away before the
// insert, so they never count, and a city seen before ends the walk, which keeps circular roads
// from recursing forever.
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
        // Only a capital gets as far as the insert, so a country's second capital fails here; the
        // count of 3 below then gives each country one.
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
            // ASSERT leaves the test on a bad link, so visit below never follows a null.
            ASSERT_TRUE(next && next != &row) << "row " << row.name << ", linkArr = " << row.linkArr;
            const auto back = neighbours(*next);
            // Exactly one road back: 0 means a one-way road, 2 a name listed twice.
            EXPECT_EQ(std::ranges::count(back, &row), 1) << next->name << " has no road back to " << row.name;
        }
        if (row.lv == CAPITAL) continue;
        ++open;
        // Which city is kept makes no difference, since roads run both ways.
        start = &row;
    }
    ASSERT_TRUE(start);
    std::set<std::string> seen;
    visit(*start, seen);
    EXPECT_EQ(seen.size(), open);
}

// Steps between two cities, found the plain way: everybody goes one road further, until somebody arrives.
std::size_t stepsBetween(const Rule_CountryWarPoint& from, const Rule_CountryWarPoint& to,
                         const std::set<int>& closed) {
    std::set<const Rule_CountryWarPoint*> seen{&from}, front{&from};
    for (std::size_t steps = 1; !front.empty(); ++steps) {
        std::set<const Rule_CountryWarPoint*> next;
        for (const Rule_CountryWarPoint* city : front)
            for (const Rule_CountryWarPoint* other : neighbours(*city)) {
                // The goal is tested before isOpen, so a capital or a closed city can be arrived
                // at but not passed through.
                if (other == &to) return steps;
                const bool isOpen = other->lv != CAPITAL && !closed.contains(other->index);
                if (isOpen && seen.insert(other).second) next.insert(other);
            }
        front = next;
    }
    // Nobody got any further, so there is no way; the caller expects an empty path for this 0.
    return 0;
}

TEST(Cities, AreFoundByTheShortestWayFromEverywhere) {
    for (const std::set<int>& closed : {std::set<int>{}, {215, 222}, {204, 216, 226, 228}})
        for (const Rule_CountryWarPoint& from : cities())
            for (const Rule_CountryWarPoint& to : cities()) {
                if (&from == &to) continue;
                const auto way = pathfinding(from.index, to.index, [&](int city) { return !closed.contains(city); });
                const std::size_t steps = stepsBetween(from, to, closed);
                // A path lists both ends, so three steps make four cities.
                EXPECT_EQ(way.size(), steps ? steps + 1 : 0) << from.name << " to " << to.name;
                for (std::size_t i = 1; i < way.size(); ++i)
                    EXPECT_EQ(std::ranges::count(roadsFrom(way[i - 1]), way[i]), 1) << from.name << " to " << to.name;
                // Leaves out the first and last city, which may be closed.
                for (std::size_t i = 1; i + 1 < way.size(); ++i) EXPECT_FALSE(closed.contains(way[i]));
            }
    // Pins the cities themselves, where the loops above compare only the length and the roads
    // used.
    EXPECT_EQ(pathfinding(212, 204, [](int) { return true; }), (std::vector<int>{212, 213, 207, 204}));
}

}  // namespace
}  // namespace game
