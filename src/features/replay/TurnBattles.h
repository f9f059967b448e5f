#pragma once

#include <memory>
#include <vector>

#include "game/model/BattleGains.h"
#include "game/model/TurnBattle.h"
#include "game/replay/TurnReport.h"

namespace game {

// What a battle has brought the player, or cost him. It is settled by now.
struct TurnSpoils {
    BattleGains gains = {};               // the arena names its score in `gold`, or the silver that he has lost
    std::vector<TurnGoods> itemArr = {};  // of the arena: prizes, or what the beaten has lost
};

// What the beaten enemy of a team leaves, as the start of the battle names it.
struct TurnRemains {
    int itemType = 0;  // a picture
    int isgen = 0;     // not 0: their general can be caught
};

// A battle of the server with all that belongs to it, until the player has left it. What is still to be shown its
// replay takes out.
struct ToldBattle {
    TurnReport report;
    std::vector<TurnReport> players = {};  // of his team, who fight on
    std::vector<TurnAction> actions = {};
    bool isLive = false;
    bool isAttack = false;    // on the player, who is asked whether he wants to see it
    bool isFromRoom = false;  // it has called him away from the room of his team
    kit::Value begin = {};    // of a live one's last fight, …
    int rounds = 0;           // … how many of its rounds are known, …
    int round = 0;            // … and which was told last: after a lost line the server begins anew
    int told = 0;             // how many actions of a live one have come
    bool isEnded = false;     // the server has told the result of a live one
    int result = TurnReport::UNKNOWN;
    TurnSpoils spoils = {};
    TurnRemains remains = {};
    bool isSeen = false;  // its armies stand there
    bool isPast = false;  // nobody waits for its end
    bool isOver = false;  // its result is on the screen
};

// The battles on their way to the screen, one after the other. One never takes the place of another that runs.
struct TurnBattles {
    static constexpr std::string_view TURN_DATA_UPDATA = "TURN_DATA_UPDATA";  // to the scene: there is one to show

    static void show(ToldBattle battle);
    static void showNext();  // unless one runs: a battle of the lanes counts as well

    // The player has seen its result, and goes back to where it began, or elsewhere when he is led away. Nothing
    // happens when another one is on the screen by now.
    static void leave(const std::shared_ptr<const ToldBattle>& battle, bool isLedAway = false);

    static void giveUp();  // the player doesn't wait for its pictures any longer: he reads what it has brought

    static std::shared_ptr<ToldBattle> live();          // that began last; null: none
    static std::shared_ptr<ToldBattle> live(int kind);  // … of this kind
    static void end(int kind, int result, TurnSpoils spoils = {});
    static void endRound();                      // of the tournament
    static std::shared_ptr<ToldBattle> shown();  // on the screen; null: none
    static int ownSide(const TurnFight& fight);  // of the player; −1: others fight

    static void forget();
};

}  // namespace game
