#pragma once

#include "features/replay/RewardBox.h"
#include "features/replay/TurnBattles.h"
#include "game/battle_hud/ResultPanelBase.h"

namespace game {

// The end of a battle of the server. What has been won lies in boxes side by side.
class TurnResult : public ResultPanelBase {
protected:
    TurnResult(std::string_view id, std::string sheet, std::shared_ptr<const ToldBattle> battle);

    RewardBox& addBox(const RewardBox::Options& options);
    void goBack(bool isLedAway) override;  // with everything that costs nothing

    const std::shared_ptr<const ToldBattle> battle_;

private:
    std::vector<std::shared_ptr<RewardBox>> boxes_;
};

// Of a team's: three boxes for the winner, advice for who has lost.
class TurnZovadIzizResult : public TurnResult {
public:
    static constexpr std::string_view ID = "TurnZovadIzizResult";

    explicit TurnZovadIzizResult(std::shared_ptr<const ToldBattle> battle);

protected:
    void construct() override;
    void goBack(bool isLedAway) override;

private:
    void addBoxes();
    void openEquip(RewardBox& box);
    void openGeneral(RewardBox& box);

    const int stage_;
};

// Of a fight in the arena: up to three prizes to take after a victory that the player has just won himself, else what
// it has brought or cost him.
class AthleticsResultPanel : public TurnResult {
public:
    static constexpr std::string_view ID = "AthleticsResultPanel";

    explicit AthleticsResultPanel(std::shared_ptr<const ToldBattle> battle);

protected:
    void construct() override;
};

}  // namespace game
