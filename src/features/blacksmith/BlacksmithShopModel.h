#pragma once

#include <string>
#include <vector>

#include "game/rules/Items.h"

namespace game {

// A recipe: pieces of one name, which differ in strength alone. Which of them it becomes shows when it is made.
struct BlacksmithShopItemVo {
    const Rule_equip* rule = nullptr;  // the weakest
    std::string name;
    int from = 0, to = 0;  // what the pieces give

    int opensAt() const;  // the blacksmith's level
    bool islock() const;
    bool isHidden() const { return islock() && rule->nOpenLevel != Rule_equip::SEEN_EARLY; }

    bool operator==(const BlacksmithShopItemVo& other) const { return rule == other.rule; }
};

namespace BlacksmithShopModel {

std::vector<BlacksmithShopItemVo> getData(int kind);  // 1 to 5; what takes the fewest crystals first

}  // namespace BlacksmithShopModel
}  // namespace game
