#include "game/replay/TurnField.h"

#include <utility>

namespace game {

TurnField::TurnField(ZovadIzizData setup) : field(std::move(setup)), units(field) {
    field.MAPX = field.sceneX = (BattleGlobal::MAP_W - field.setup.SCENE_WIDTH) / 2;
}

void TurnField::updateWeapon() {
    for (EntityWeapon& weapon : units.weapons) {
        if (weapon.kind == EntityWeapon::BULLET) weapon.depth = weapon.ground;
        weapon.update(field);
        weapon.updateView(field);
        if (!weapon.exist) {
            units.weapons.remove(weapon);
            continue;
        }
        if (!weapon.valid()) continue;
        EntitySoldier* aim = weapon.target.empty() ? nullptr : units.fighters.find(weapon.target.front());
        const bool isThere = aim && weapon.collision2(*aim);
        if (isThere) arrive(weapon, *aim);
        if (!isThere && !weapon.hasLanded()) continue;
        weapon.dead();
        weapon._vx = weapon._vy = 0;
    }
}

}  // namespace game
