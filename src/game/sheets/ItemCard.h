#pragma once

#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/SkillDictModel.h"

namespace game {

// What stands on the card of a thing: words for the sheets parts/item-card, item-cell, item-tile and item-small. A
// screen sets "lit", "worn", "more" or a fact of its own beside them.
//
//     slots_ = sheet_.grid<EquipmentData>("slots", [](const EquipmentData& piece) { return ItemCard::of(piece); });
//
// The screen's atlases need GOOD.
namespace ItemCard {

Value ofType(int type, int count = 1);  // any row of the item table; a count stands there from two on
Value of(const EquipmentData& piece);   // its name in the colour of its grade, "+n", the open sockets and their gems
Value of(const StoneData& gem);
Value of(const SkillData& skill);
Value of(const HorseData& horse);
Value of(const PetData& pet);
Value ofHorseType(int type);

std::string extraOf(const EquipmentData& piece);          // 体力 +36: one more value, which not every piece has
std::string giftOf(const EquipmentData& piece, int gem);  // 红宝石:武力+30: what a gem does in it

// The colour of a name, and the pale rim without which the darkest ones can't be read.
void colour(Value& card, std::string_view colour);

}  // namespace ItemCard
}  // namespace game
