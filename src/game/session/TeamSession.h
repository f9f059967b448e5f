#pragma once

#include <string>
#include <vector>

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
//     TeamSession::battleIsOver();  // the map shows again: now the room comes back, or what takes its place
struct TeamSession {
    static constexpr std::size_t SEATS = 3;

    static inline std::vector<TeamMember> members;  // the captain first, for as long as he is there
    static inline std::string currentCaptain;
    static inline int teamid = 0;            // 0: the server has told no number
    static inline int currentLevelType = 0;  // the stage of their next fight
    static bool currentIsCaptain();

    static bool hasRoom() { return !members.empty(); }
    static void leaveRoom();  // the player goes elsewhere, and no stage takes its place
    static void loseRoom();   // it is not his any more: the stages of its campaign open

    static void battleBegins() { isFiredEnd = false; }
    static void battleIsOver(bool isLedAway = false);  // true: he has gone elsewhere
    static inline bool isFiredEnd = true;              // no battle of the team is replayed

    static bool usesRooms();  // the tutorial's first campaign is fought without
    static void forget();

private:
    static void openStages();

    static inline bool isCaptainRun = false;  // the room is gone when the battle is over
};

}  // namespace game
