#pragma once

#include "game/battle_hud/ResultPanelBase.h"

namespace game {

// The end of a solo level. After a victory the next battle begins by itself, unless the player does something else;
// after a defeat he is told what would help.
class ZovadIzizResultPanel : public ResultPanelBase {
public:
    static constexpr std::string_view ID = "ZovadIzizResultPanel";

    explicit ZovadIzizResultPanel(BattleGains gains);

protected:
    void construct() override;
    void goBack(bool isLedAway) override;

private:
    void offerNextBattle();
    void timeDown();
    void fightOn();

    int timeNum_ = 20;     // seconds until the next battle
    bool isAuto_ = false;  // he stays on the field for it
};

}  // namespace game
