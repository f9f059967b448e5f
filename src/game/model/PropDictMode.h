#pragma once

#include <cstdint>
#include <map>

namespace game {

// How many of each item lie in the player's bag.
struct PropDictMode {
    static inline std::map<int, int> dictProp;

    static int count(int type);
    static void propReduce(int type, std::int64_t num = 1);
    static void propIncrease(int type, int num = 1);  // the bag's button glows
    static void clear() { dictProp.clear(); }
};

}  // namespace game
