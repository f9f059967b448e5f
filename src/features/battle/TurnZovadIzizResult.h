#pragma once

#include "game/battle_hud/ResultPanelBase.h"

namespace game {

class RewardBox;

// The end of a team's battle: three boxes for the winner, advice for who has lost. It shows
// TeamSession::teamFinalResult.
class TurnZovadIzizResult : public ResultPanelBase {
public:
    static constexpr std::string_view ID = "TurnZovadIzizResult";

    TurnZovadIzizResult();
    void onClose() override;

protected:
    void construct() override;

private:
    void addBoxes();
    bool openFree(RewardBox& box);
    bool openEquip(RewardBox& box);
    bool openGeneral(RewardBox& box);
};

}  // namespace game
