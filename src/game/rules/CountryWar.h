#pragma once

#include <string>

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
    const std::string& key() const { return name; }
};

}  // namespace game
