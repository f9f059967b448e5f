#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/rules/Table.h"

namespace game {

struct Rule_CountryWarPoint {
    std::string name;
    int index = 0;
    int x = 0, y = 0;
    int lv = 0;           // 4 is a capital
    std::string country;  // 魏, 蜀 or 吴
    std::string linkArr;  // the names of the cities that roads lead to, "|" between them

    COLUMNS(name, index, x, y, lv, country, linkArr)

    static constexpr int CAPITAL = 4;
};

// The number that players and cities know a country by: 魏 1, 吴 2, 蜀 3.
int countryIndex(std::string_view mark);

const std::vector<int>& roadsFrom(int city);  // the cities at their other ends, as the table names them

// The shortest way along the roads, with both its ends; empty when there is none. It may end anywhere, but leads
// through no capital and only through cities that `mayPass`. Of equally short ones it is that of the earlier roads.
std::vector<int> pathfinding(int begin, int end, const std::function<bool(int city)>& mayPass);

}  // namespace game
