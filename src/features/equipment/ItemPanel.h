#pragma once

#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/SkillDictModel.h"

namespace game {

// What is told of one thing in full: words for generals/item-panel.
namespace ItemPanel {

Value of(const EquipmentData& piece);
Value of(const SkillData& skill);
Value of(const HorseData& horse);
Value of(const PetData& pet);

}  // namespace ItemPanel
}  // namespace game
