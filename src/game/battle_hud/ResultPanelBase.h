#pragma once

#include "game/battle_hud/BattleAdvice.h"
#include "game/battle_hud/CountUp.h"
#include "game/model/BattleGains.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The panel that ends a battle of any kind. It counts up what was won; when it closes after a victory, the generals who
// can rise a level do. Everything is the player's before it opens.
class ResultPanelBase : public SheetDialog {
public:
    enum Outcome { WON = 1, LOST = 2 };

    ResultPanelBase(std::string_view id, std::string sheet, BattleGains gains);
    void onClose() override;
    bool leave() override;

protected:
    void construct() override;  // the sheet, with the banner of a victory where it has a "sign"
    void countUp();             // in the words "gold" and "exp", with their signs
    void advise(const std::vector<BattleAdvice>& offered,
                std::function<void()> leave);  // who has lost, and leads him there

    bool isWon() const { return gains_.result == WON; }
    const BattleGains& gains() const { return gains_; }

private:
    void showCount();

    BattleGains gains_;
    CountUp count_;
    kit::Timer counting_;
};

}  // namespace game
