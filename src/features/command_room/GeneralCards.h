#pragma once

#include <vector>

#include "game/model/GeneralArrModel.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// Something in a list that nobody uses, or an empty place of the list.
struct Choice {
    int type = 0;
    int id = 0;     // 0: empty
    int order = 0;  // the highest first
    Value card = {};
};

// What a general wears, knows, rides, tames and leads, and what he could: words for the sheets parts/item-card and
// item-cell.
namespace GeneralCards {

enum Other { SKILLS, PETS, HORSES, SOLDIERS };
constexpr int KINDS[] = {3, 1, 2, 4, 5};  // of equipment, as the tabs stand: helmets, weapons for the hand, bows …

Value worn(const GeneralData& general);        // helmet, weapon, armour, boots
Value skills(const GeneralData& general);      // four slots, the last ones perhaps locked
Value companions(const GeneralData& general);  // pet, horse, healing item, soldiers

std::vector<Choice> pieces(int kind);
std::vector<Choice> others(Other which);

}  // namespace GeneralCards
}  // namespace game
