#pragma once

namespace game {

class EntityBossNew;
class GameUnits;

// What a general's skill does when it goes off; it is his `skillType`.
void creatHalvex(GameUnits& units, EntityBossNew& caster);

void createComboSkill(GameUnits& units, EntityBossNew& caster);  // a blow of his chain
void createComShoot(GameUnits& units, EntityBossNew& caster);    // a volley of two

bool isRecoverSkill(int type);  // a pet that heals everybody

}  // namespace game
