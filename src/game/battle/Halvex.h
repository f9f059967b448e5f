#pragma once

#include <initializer_list>
#include <vector>

#include "game/core/BattleGlobal.h"

namespace game {

class EntityBossNew;
class GameUnits;

// What a general's skill does when it goes off; it is his `skillType`.
void creatHalvex(GameUnits& units, EntityBossNew& caster);

// What it lets fly waits in the air behind him, or falls from the sky.
bool hovers(int skill);
bool rainsDown(int skill);

void createComboSkill(GameUnits& units, EntityBossNew& caster);  // a blow of his chain
void createComShoot(GameUnits& units, EntityBossNew& caster);    // a volley of two

// What a pet does to everybody on the screen.
struct PetSkill {
    int effect;  // seen on them; ADD_BLOOD: it heals
    const char* sound;
    std::initializer_list<int> pets;
};
const PetSkill* petSkill(int type);      // null when it is no pet's
std::vector<int> picturesOf(int skill);  // the skills whose pictures it shows: its own, a pet's also those of its blow
bool isRecoverSkill(int type);           // a pet that heals everybody

}  // namespace game
