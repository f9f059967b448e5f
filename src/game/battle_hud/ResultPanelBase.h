#pragma once

#include "game/battle_hud/BattleAdvice.h"
#include "game/model/BattleGains.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// Two numbers that grow from 0 to what was won, the larger ones a little longer.
class CountUp {
public:
    CountUp(int exp, int gold);
    bool next() { return frame_++ < frames_; }  // a frame; false: they are there
    int exp() const { return shown(exp_); }
    int gold() const { return shown(gold_); }

private:
    int shown(int goal) const { return frame_ > frames_ ? goal : frame_ == 0 ? 0 : frame_ * (goal / frames_); }

    int exp_, gold_;
    int frame_ = 0, frames_ = 0;
};

// The panel that ends a battle of any kind. It counts up what was won. Closed, it first leads the player back, then the
// generals who can rise a level do so. Everything is the player's before it opens.
class ResultPanelBase : public SheetDialog {
public:
    enum Outcome { WON = 1, LOST = 2 };

    ResultPanelBase(std::string_view id, std::string sheet, BattleGains gains);
    void onClose() override { end(false); }
    bool leave() override;

protected:
    void construct() override;  // the sheet, with the banner of a victory where it has a "sign"
    void countUp();             // in the words "gold" and "exp", with their signs
    void advise(const std::vector<BattleAdvice>& offered);  // who has lost
    // Out of the battle. True: not to where he came from, since he follows the advice.
    virtual void goBack(bool isLedAway) = 0;

    bool isWon() const { return gains_.result == WON; }

private:
    void end(bool isLedAway);

    BattleGains gains_;
    kit::Timer counting_;
};

}  // namespace game
