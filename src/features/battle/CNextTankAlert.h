#pragma once

#include <functional>
#include <vector>

#include "game/sheets/SheetDialog.h"

namespace game {

// The leader has fallen. For ingots he comes back, for silver another general leads; else the battle is lost. It only
// asks: who opens it pays, and ends it.
class CNextTankAlert : public SheetDialog {
public:
    static constexpr std::string_view ID = "CNextTankAlert";
    static constexpr int WAKE_PRICE = 8;                             // ingots
    static constexpr int priceOf(int level) { return 100 * level; }  // silver, to lead in his place

    struct General {
        int gId = 0, Type = 0, level = 0;
        std::string Name;
        int currentHp = 0, Hp = 0;
    };
    struct Battle {
        int level = 0;               // of who has fallen
        std::vector<General> twos;   // who could lead
        int gold = 0, spent = 0;     // silver, and what went for this before
        int money = 0;               // ingots
        std::function<void()> wake;  // …
        std::function<void(int gId)> lead;
        std::function<void()> lose;
    };
    explicit CNextTankAlert(Battle battle);
    void onClose() override;  // from the choice between generals it is one step back
    bool leave() override { return false; }

protected:
    void construct() override;

private:
    void wakeTank();
    void nextTank();
    void choose(bool isChoosing);

    Battle battle_;
    bool isChoosing_ = false;
};

// One who could lead, with the life that he has left.
class TankTwoCard : public kit::Sprite {
public:
    TankTwoCard(const CNextTankAlert::General& general, std::function<void(int gId)> choose);
};

}  // namespace game
