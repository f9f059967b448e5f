#include "game/battle/EntityFirstEffect.h"

#include "game/battle/GameUnits.h"
#include "game/core/Global.h"

namespace game {
namespace {

constexpr int DALAYTIME = 60, FIRESKILL = 13, NEXT_SKILL = 16;

}  // namespace

// Pets and hovering swords need no time.
bool EntityFirstEffect::update(GameUnits& units) {
    if (lifeCount >= DALAYTIME) return false;
    const bool isAtOnce = skill >= BattleGlobal::SKILL_ATTACK_51 || skill == BattleGlobal::SKILL_ATTACK_13 ||
                          skill == BattleGlobal::SKILL_ATTACK_16;
    if (lifeCount == 1 && skill != BattleGlobal::SKILL_ATTACK_5)
        units.effect(BattleGlobal::SKILL_EFFECT, *caster, Global::FPS);
    if (lifeCount == FIRESKILL && skill == BattleGlobal::SKILL_ATTACK_10) crack(units);
    if (lifeCount == (isAtOnce ? 1 : FIRESKILL)) {
        sendEffect(units);
        fire();
    }
    if (++lifeCount == NEXT_SKILL) units.field.isSendSkill = false;
    return true;
}

void EntityFirstEffect::fire() const {
    if (caster->HP > 0) caster->skillFire(skill);
}

void EntityFirstEffect::sendEffect(GameUnits& units) const {
    BattleField& field = units.field;
    const double way = caster->side == 0 ? 1 : -1;
    if (skill >= BattleGlobal::SKILL_ATTACK_51) {
        field.tell({.kind = BattleEvent::EFFECT,
                    .id = skill,
                    .amount = 75,
                    .x = field.sceneX + field.setup.SCENE_WIDTH / 2 - 100 * way,
                    .y = Global::SCENE_HEIGHT / 2 - 50.0,
                    .direction = double(caster->side)});
    } else if (skill == BattleGlobal::SKILL_ATTACK_6) {
        static constexpr double AHEAD[] = {160, 200, 160}, UP[] = {38, 88, 138};
        for (int i = 0; i < 3; ++i)
            field.later(i * 100,
                        [&field, circle = BattleEvent{.kind = BattleEvent::EFFECT,
                                                      .id = BattleGlobal::SKILL_EFFECT_6,
                                                      .amount = 20,
                                                      .x = caster->posX + AHEAD[i] * way,
                                                      .y = caster->posY - UP[i],
                                                      .direction = double(caster->side)}] { field.tell(circle); });
    }
}

void EntityFirstEffect::crack(GameUnits& units) const {
    BattleField& field = units.field;
    for (int i = 1; i <= 3; ++i)
        field.later(i * 200, [&field, general = caster, i] {
            field.tell({.kind = BattleEvent::EFFECT,
                        .id = BattleGlobal::SKILL_EFFECT_10,
                        .amount = 50,
                        .x = general->posX + (general->side == 0 ? 268 : -268) * i,
                        .y = general->posY,
                        .direction = double(general->side)});
        });
}

}  // namespace game
