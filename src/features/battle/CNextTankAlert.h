#pragma once

#include "game/battle/BattleContext.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// The leader has fallen. For ingots he comes back, for silver another general leads; else the battle is lost.
class CNextTankAlert : public SheetDialog {
public:
    static constexpr std::string_view ID = "CNextTankAlert";

    explicit CNextTankAlert(BattleContext& battle);  // which outlives it
    void onClose() override;                         // from the choice between generals it is one step back
    bool leave() override { return false; }

protected:
    void construct() override;

private:
    int price() const;  // silver, to lead in his place
    void wakeTank();
    void nextTank();
    void choose(bool isChoosing);
    void giveUp();

    BattleContext& battle_;
    bool isChoosing_ = false;
};

// One who could lead, with the life that he has left.
class TankTwoCard : public kit::Sprite {
public:
    TankTwoCard(const EntityTankTwo& general, std::function<void()> choose);
};

}  // namespace game
