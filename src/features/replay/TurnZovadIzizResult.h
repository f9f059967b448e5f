#pragma once

#include "features/replay/RewardBox.h"
#include "features/replay/TurnBattles.h"
#include "game/battle_hud/ResultPanelBase.h"

namespace game {

// The end of a team's battle: three boxes for the winner, advice for who has lost.
class TurnZovadIzizResult : public ResultPanelBase {
public:
    static constexpr std::string_view ID = "TurnZovadIzizResult";

    explicit TurnZovadIzizResult(std::shared_ptr<const ToldBattle> battle);

protected:
    void construct() override;
    void goBack(bool isLedAway) override;

private:
    void addBoxes();
    bool openEquip(RewardBox& box);
    bool openGeneral(RewardBox& box);

    std::shared_ptr<const ToldBattle> battle_;
    const int stage_;
    RewardBoxes boxes_;
};

}  // namespace game
