#pragma once

#include "game/sheets/Sheet.h"

namespace game {

// A place of the world map to tap: its castle, which lights up when it is open, and its name on a plate.
class PushNpcItem : public kit::Sprite {
public:
    PushNpcItem(int node, const std::string& caption, std::function<void()> tapped);

    void setIsLocked(bool isLocked) { sheet_.change({{"isOpen", !isLocked}}); }
    // The star of a campaign that was won today; before that, the silver that its task brings. 0: none is promised.
    void currentPassed(bool isPassed, int prize);
    void showTeams(bool areThere) { sheet_.change({{"hasTeams", areThere}}); }   // who wait for others
    void setNewest(bool isNewest) { castle_->name = isNewest ? "newest" : ""; }  // lessons point there
    void markAsLevels() { sheet_.change({{"hasLevels", true}}); }  // the capital, where the solo levels are fought

private:
    Sheet sheet_;
    std::shared_ptr<kit::DisplayObject> castle_;
};

}  // namespace game
