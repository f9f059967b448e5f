#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "game/model/Data_CommandRoom.h"
#include "kit/base/Record.h"

namespace game {

using kit::Value;

// Things of one sort that the player owns, under the server's numbers; 0 means none. Their `members()` are what the
// server's lists call their fields, `id()` is the number, and `complete()` adds what the tables know: nothing is kept
// that they don't.
template <class Thing>
struct Belongings {
    static inline std::map<int, Thing> all;

    static Thing* find(int id) {  // null: he has none of that number
        const auto found = all.find(id);
        return found == all.end() ? nullptr : &found->second;
    }
    static void clear() { all.clear(); }

    static void store(Thing thing) {
        if (thing.id() != 0 && thing.complete()) all[thing.id()] = thing;
    }
    static void lose(int id) {
        const Thing* thing = find(id);
        if (!thing) return;
        const int owner = thing->gid;
        all.erase(id);
        if (owner > 0) Data_CommandRoom::dataUpAdd(owner);
    }

    static void read(const Value& list) {  // what it doesn't name stays
        for (const Thing& thing : told(list)) store(thing);
    }
    static void keepOnly(const Value& list) {
        std::vector<Thing> kept = told(list);
        if (std::erase_if(all, [&](const auto& one) { return !std::ranges::count(kept, one.first, &Thing::id); }))
            Data_CommandRoom::recomputeAll();
    }

private:
    static std::vector<Thing> told(const Value& list) {
        std::vector<Thing> things;
        kit::fromValue(list, things);
        return things;
    }
};

}  // namespace game
