#pragma once

#include <vector>

#include "kit/base/Value.h"

namespace game {

// The bag's tabs, by the numbers that the game's notifications know.
enum class BagTab { Items, Equipment, Skills, Horses, Pets, Gems };

// A thing that lies in the bag: nobody wears, rides or has learnt it.
struct BagEntry {
    BagTab tab = BagTab::Items;
    int type = 0;
    int id = 0;        // the server's; items have none
    int order = 0;     // by kind or type, then the strongest first
    int property = 0;  // the value that a piece of equipment is worn for

    bool operator==(const BagEntry& other) const { return tab == other.tab && type == other.type && id == other.id; }
};

namespace BagPages {

std::vector<BagEntry> entries(BagTab tab);
kit::Value card(const BagEntry& entry);  // words for parts/item-card

}  // namespace BagPages
}  // namespace game
