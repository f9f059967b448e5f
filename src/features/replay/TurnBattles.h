#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "game/model/TurnBattle.h"
#include "game/replay/TurnReport.h"

namespace game {

// A battle of the server with all that has come for it. What is still to be shown its replay takes out.
struct ToldBattle {
    TurnReport report;
    std::vector<TurnReport> players = {};  // of his team, who fight on
    std::vector<TurnAction> actions = {};
    bool isLive = false;
    bool isAttack = false;  // on the player, who is asked whether he wants to see it
    int told = 0;           // how many actions of a live one have come
    bool isCut = false;     // the connection was lost meanwhile: the rest may never come
    bool isEnded = false;   // the server has told the result of a live one
    int result = TurnReport::UNKNOWN;
    TurnBattle::Arena arena = {};  // what it brought him
    bool isOver = false;           // its result is on the screen
};

// The battles on their way to the screen, one after the other. One never takes the place of another that runs.
struct TurnBattles {
    static constexpr std::string_view TURN_DATA_UPDATA = "TURN_DATA_UPDATA";  // to the scene: there is one to show

    static void show(ToldBattle battle);
    static void showNext();  // unless one runs: a battle of the lanes counts as well
    static void leave();     // the player has seen its result, and goes back to where it began

    static std::shared_ptr<ToldBattle> live();          // that began last; null: none
    static std::shared_ptr<ToldBattle> live(int kind);  // … of this kind
    static void end(int kind, int result, TurnBattle::Arena arena = {});
    static std::shared_ptr<ToldBattle> shown();  // on the screen; null: none
    static int ownSide(const TurnFight& fight);  // of the player; −1: others fight

    static void forget();
};

}  // namespace game
