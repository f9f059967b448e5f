#pragma once

#include <string>
#include <vector>

#include "game/model/BattleGains.h"

namespace game {

struct TeamMember {
    std::string strName;
    int currentBattle = 0;  // his strength
    int pic = 0;            // 0: not told

    bool operator==(const TeamMember&) const = default;
};

// The team with which the player fights the stages of the campaigns; one alone is a team, too. Its room shows it. Who
// replays its battles says when one begins, and when it is over:
//
//     TeamSession::battleBegins();
//     openDialog("TurnZovadIzizResult");  // how it ended is in teamFinalResult
//     TeamSession::battleIsOver();        // the map shows again: now the room comes back, or what takes its place
struct TeamSession {
    static constexpr std::size_t SEATS = 3;

    static inline std::vector<TeamMember> members;  // the captain first, for as long as he is there
    static inline std::string currentCaptain;
    static inline int teamid = 0;  // 0: the server has told no number
    static bool currentIsCaptain();

    static inline BattleGains teamFinalResult;
    static void battleBegins() { isFiredEnd = false; }
    static void leaveAfterBattle();  // before battleIsOver(): its panel led the player elsewhere
    static void battleIsOver();
    static void leaveRoom();  // if it is open; no stage takes its place

    static inline bool isFiredEnd = true;     // no battle of the team is replayed
    static inline bool isCaptainRun = false;  // the room is gone when the battle is over
    static inline bool isJoinTeam = false;    // he changes over, so his leaving closes nothing

    static bool hasRooms();    // the tutorial's first campaign is fought without
    static void openStages();  // of the campaign that he fights
    static void forget();
};

}  // namespace game
