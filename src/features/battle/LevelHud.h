#pragma once

#include "game/battle_hud/BattleHud.h"

namespace game {

class ArrowFingers;

// What lies over the battle of a solo level: when it is over, the server hears of it.
class LevelHud : public BattleHud {
public:
    static constexpr std::string_view CREATE_NEXT_TANK_ALERT = "createNextTankAlert";  // to it: ask who leads now

    using BattleHud::update;
    void update(BattleContext& battle) override;
    bool holds() const override;  // while it asks
    void destroy() override;

protected:
    void construct() override;

private:
    void teachArrows(const BattleContext& battle);

    std::shared_ptr<ArrowFingers> fingers_;
    bool hasShot_ = false;
};

}  // namespace game
