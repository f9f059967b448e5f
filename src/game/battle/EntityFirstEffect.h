#pragma once

namespace game {

class EntityBossNew;
class GameUnits;

// A general calls out a skill; a little later it goes off.
struct EntityFirstEffect {
    int skill;
    EntityBossNew* caster;
    int lifeCount = 1;

    bool update(GameUnits& units);  // false when it is over

private:
    void sendEffect(GameUnits& units) const;
    void crack(GameUnits& units) const;
};

}  // namespace game
