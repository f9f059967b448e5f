/*
 * Plays out a skill that a general has called, as a small timeline driven by lifeCount, one step
 * per update. The opening effect comes first, then the skill's own effects together with the
 * caster's skillFire, and at the end the object reports that it is over. Some effects are put off
 * further through field.later.
 */
#include "game/battle/EntityFirstEffect.h"

#include "game/battle/GameUnits.h"
#include "game/battle/Halvex.h"
#include "game/core/Global.h"

namespace game {

// Pets and hovering swords need no time.
bool EntityFirstEffect::update(GameUnits& units) {
    constexpr int DALAYTIME = 60, FIRESKILL = 13, NEXT_SKILL = 16;
    if (lifeCount >= DALAYTIME) return false;
    const bool isAtOnce = skill >= BattleGlobal::SKILL_ATTACK_51 || hovers(skill);
    if (lifeCount == 1 && skill != BattleGlobal::SKILL_ATTACK_5)
        units.effect(BattleGlobal::SKILL_EFFECT, *caster, Global::FPS);
    if (lifeCount == FIRESKILL && skill == BattleGlobal::SKILL_ATTACK_10) crack(units);
    if (lifeCount == (isAtOnce ? 1 : FIRESKILL)) {
        sendEffect(units);
        // The effects are shown even if the caster has died meanwhile, but a dead one casts
        // nothing.
        if (caster->HP > 0) caster->skillFire(skill);
    }
    // The next skill may be sent from here on, long before this one ends at 60.
    if (++lifeCount == NEXT_SKILL) units.field.isSendSkill = false;
    return true;
}

void EntityFirstEffect::sendEffect(GameUnits& units) const {
    const BattleField& field = units.field;
    const int side = caster->side, way = side == 0 ? 1 : -1;
    if (skill >= BattleGlobal::SKILL_ATTACK_51) {
        const double middle = field.sceneX + field.setup.SCENE_WIDTH / 2;
        units.effect(skill, middle - 100 * way, Global::SCENE_HEIGHT / 2 - 50, 75, side);
    } else if (skill == BattleGlobal::SKILL_ATTACK_6) {
        static constexpr double AHEAD[] = {160, 200, 160}, UP[] = {38, 88, 138};
        // The places are fixed now, so the later ones don't follow a caster who moves.
        for (int i = 0; i < 3; ++i)
            units.field.later(i * 100, [&units, x = caster->posX + AHEAD[i] * way, y = caster->posY - UP[i], side] {
                units.effect(BattleGlobal::SKILL_EFFECT_6, x, y, 20, side);
            });
    }
}

void EntityFirstEffect::crack(GameUnits& units) const {
    for (int i = 1; i <= 3; ++i)
        units.field.later(i * 200, [&units, &general = *caster, i] {
            // Read when each crack opens, unlike the places in sendEffect: 268, 536 and 804 pixels
            // ahead of where he then stands.
            const double x = general.posX + (general.side == 0 ? 268 : -268) * i;
            units.effect(BattleGlobal::SKILL_EFFECT_10, x, general.posY, 50, general.side);
        });
}

}  // namespace game
