/*
 * Common ground for replayed battles: it centres the view on the map, moves the weapons in flight
 * and looks up how a skill is shown. A weapon that reaches its first target goes to arrive, where
 * the derived field decides what the hit does.
 */
#include "game/replay/TurnField.h"

#include <algorithm>
#include <utility>

#include "game/battle/Halvex.h"

namespace game {
namespace {

// Type, delay, effect, sound; entries that stop early leave the rest at their defaults.
constexpr TurnSkill SKILLS[] = {{805, 0},
                                {807, 300, BattleGlobal::SKILL_EFFECT_7, "skill806"},
                                {808, 300, BattleGlobal::SKILL_EFFECT_8, "icicles"},
                                {809, 300, BattleGlobal::SKILL_EFFECT_9, "skill809"},
                                {812, 400},
                                {813, 1200},
                                {814, 600},
                                {815, 600},
                                {816, 1200},
                                {817, 500},
                                {818, 500},
                                {819, 500},
                                {820, 500}};

}  // namespace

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
        // Still flying. One that lands without meeting its aim ends below with no call to arrive.
        if (!isThere && !weapon.hasLanded()) continue;
        weapon.dead();
        weapon._vx = weapon._vy = 0;
    }
}

TurnSkill turnSkill(int type) {
    if (const PetSkill* pet = petSkill(type)) return {.type = type, .effect = pet->effect, .sound = pet->sound};
    const TurnSkill* found = std::ranges::find(SKILLS, type, &TurnSkill::type);
    // A type missing from the table keeps its number and takes the defaults for the rest, so
    // callers needn't check for it.
    return found == std::end(SKILLS) ? TurnSkill{.type = type} : *found;
}

}  // namespace game
