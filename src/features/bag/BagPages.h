#pragma once

#include <memory>
#include <vector>

#include "kit/base/Value.h"

namespace game {

// The bag's tabs as they stand on the screen, by the numbers that the game's notifications know.
enum class BagTab { Items, Equipment, Skills, Horses, Pets, Gems };

// A thing that lies in the bag: nobody wears, rides or has learnt it.
struct BagEntry {
    BagTab tab = BagTab::Items;
    int type = 0;
    int id = 0;  // the server's; items have none

    bool operator==(const BagEntry&) const = default;
};

// What it is for, and what can be done with it.
class Dialog;
std::shared_ptr<Dialog> itemDialog(const BagEntry& entry);   // an item or a gem
std::shared_ptr<Dialog> pieceDialog(const BagEntry& entry);  // equipment, a skill, a horse or a pet

namespace BagPages {

std::vector<BagEntry> entries(BagTab tab);  // by type; equipment by kind, the strongest first
kit::Value card(const BagEntry& entry);     // words for parts/item-card

}  // namespace BagPages
}  // namespace game
