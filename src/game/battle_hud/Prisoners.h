#pragma once

#include <functional>

#include "game/rules/Battles.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// One way to talk a beaten general round. It gives way under the finger, and once chosen it stays as it is.
class PrisonersCard : public kit::Sprite {
public:
    enum Kind { PERSUADE = 1, SILVER, INGOTS };

    PrisonersCard(Kind kind, const Enemy& enemy, std::function<void(PrisonersCard&)> choose);
    void setChosen(bool isChosen);

private:
    Sheet sheet_;
    bool isClick_ = false;
};

// What the player offers the beaten general of a stage. The server decides whether he joins.
class Prisoners : public SheetDialog {
public:
    static constexpr std::string_view ID = "Prisoners";
    using Heard = std::function<void(int gtype)>;  // who joins; 0: he doesn't

    explicit Prisoners(
        int stage, Heard heard = [](int) {});

protected:
    void construct() override;

private:
    void choose(PrisonersCard::Kind kind, PrisonersCard& card);
    void offer(PrisonersCard::Kind kind);

    const int stage_;
    Heard heard_;
    Enemy enemy_;
};

}  // namespace game
