#pragma once

#include "features/replay/RewardBox.h"
#include "features/replay/TurnBattles.h"
#include "game/battle_hud/ResultPanelBase.h"

namespace game {

// The end of a fight in the arena: up to three prizes to take after a victory that the player has just won himself,
// else what it has brought or cost him.
class AthleticsResultPanel : public ResultPanelBase {
public:
    static constexpr std::string_view ID = "AthleticsResultPanel";

    explicit AthleticsResultPanel(std::shared_ptr<const ToldBattle> battle);

protected:
    void construct() override;
    void goBack(bool) override;

private:
    void addPrizes();

    std::shared_ptr<const ToldBattle> battle_;
    RewardBoxes boxes_;
};

}  // namespace game
