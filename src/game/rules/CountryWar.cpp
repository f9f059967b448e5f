/*
 * Builds a graph of the cities from the table once, on first use, and searches it breadth first
 * for the shortest way. Cities are known by their index; names serve only to resolve the table's
 * links.
 */
#include "game/rules/CountryWar.h"

#include <algorithm>
#include <map>

#include "game/rules/Ini_Rules.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

struct Crossing {
    bool isCapital = false;
    std::vector<int> roads;
};

const std::map<int, Crossing>& crossings() {
    static const std::map<int, Crossing> ALL = [] {
        std::map<int, Crossing> all;
        const auto& table = Ini_Rules::rule_countryWarPoint();
        for (const Rule_CountryWarPoint& city : table) {
            Crossing& crossing = all[city.index];
            crossing.isCapital = city.lv == Rule_CountryWarPoint::CAPITAL;
            // A link to a name without a row is dropped, so each road leads to a city that
            // crossings() holds, and at() in pathfinding finds it.
            for (const std::string_view name : kit::split(city.linkArr, "|"))
                if (const auto* other = table.find(name)) crossing.roads.push_back(other->index);
        }
        return all;
    }();
    return ALL;
}

}  // namespace

int countryIndex(std::string_view mark) {
    return mark == "魏" ? 1 : mark == "吴" ? 2 : mark == "蜀" ? 3 : 0;
}

const std::vector<int>& roadsFrom(int city) {
    static const std::vector<int> NONE;
    const auto found = crossings().find(city);
    return found == crossings().end() ? NONE : found->second.roads;
}

std::vector<int> pathfinding(int begin, int end, const std::function<bool(int city)>& mayPass) {
    // The beginning is its own predecessor: this marks it as reached and gives wayTo the place to
    // stop.
    std::map<int, int> cameFrom{{begin, begin}};
    const auto wayTo = [&](int city) {
        std::vector<int> way{city};
        while (way.back() != begin) way.push_back(cameFrom[way.back()]);
        std::reverse(way.begin(), way.end());
        return way;
    };
    std::vector<int> reached{begin};
    // Goes by index, as push_back below may move the vector's contents.
    for (std::size_t i = 0; i < reached.size(); ++i) {
        const int here = reached[i];
        for (const int next : roadsFrom(here)) {
            if (cameFrom.contains(next)) continue;
            const bool leadsOn = next != end && !crossings().at(next).isCapital && mayPass(next);
            if (next != end && !leadsOn) continue;
            // Set once for each city, at the first and so shortest arrival.
            cameFrom[next] = here;
            if (next == end) return wayTo(end);
            reached.push_back(next);
        }
    }
    return {};
}

}  // namespace game
