#pragma once

#include "game/battle_hud/BattleHud.h"

namespace game {

// What lies over the battle of a solo level: when it is over, the server hears of it.
class LevelHud : public BattleHud {
public:
    using BattleHud::update;
    void update(BattleContext& battle) override;
};

}  // namespace game
