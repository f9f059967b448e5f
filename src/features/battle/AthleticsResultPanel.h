#pragma once

#include "game/battle_hud/ResultPanelBase.h"

namespace game {

// The end of a fight in the arena: up to three prizes to take after a victory that the player has just won himself,
// else what it has brought or cost him. It shows TurnBattle::arena.
class AthleticsResultPanel : public ResultPanelBase {
public:
    static constexpr std::string_view ID = "AthleticsResultPanel";

    AthleticsResultPanel();
    void onClose() override;

protected:
    void construct() override;

private:
    void addPrizes();
};

}  // namespace game
