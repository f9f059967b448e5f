#pragma once

#include "game/rules/Battles.h"
#include "game/session/Replies.h"
#include "game/session/TeamSession.h"

namespace game {

// A team that others may join.
struct OpenTeam {
    int teamid = 0, level = 0;  // no number: a player who has none and may be invited
    std::string nickname;       // its captain
    int battle = 0, num = 0;

    bool operator==(const OpenTeam&) const = default;
};

struct TeamFriend {
    int uid = 0;
    std::string playerName;
    int level = 0;

    bool operator==(const TeamFriend&) const = default;
};

// What happens to teams, as the server tells it. The session and these lists follow whether a dialog is open or not.
class HalvexTeamCommand : public ReplyCommand {
public:
    static constexpr std::string_view HALVEXTEAM_COMMAND = "HALVEXTEAM_COMMAND";
    // Types of requests, whose body has the stage as `levelType`.
    static constexpr int HALVEXTEAM_COMMAND_CREATE_TEAM = 1, HALVEXTEAM_COMMAND_INVITE_USER_INFO = 2,
                         HALVEXTEAM_COMMAND_LEVEL_TEAM_INFO = 3;

    HalvexTeamCommand();
    void execute(const Notification& notification) override;

    static inline std::vector<OpenTeam> teamList;           // on the stage of his room
    static inline std::vector<OpenTeam> campaignTeams;      // in the campaign that was asked for last
    static inline std::vector<TeamFriend> friends;          // who are online and free
    static inline std::vector<OpenTeam> invitations;        // the newest last
    static inline bool isChangingLevelMode = false;         // his room is left for one of another difficulty …
    static inline bool changeLevelModeIsSuccessed = false;  // … which he has by now
    static void forget();

    static void createTeam(int stage);
    static void joinTeam(int teamid);
    static void offerInvitation();                     // the newest, once no battle runs
    static void lookForRoom();                         // whose news he has missed; it may be gone
    static void callInChat(const std::string& where);  // for players who join him there
};

// A campaign's stage. Lists of teams count them from 1.
const Rule_round_npc* stageOf(int level);
std::string campaignOfStage(int level);  // 黄巾之战1
std::string generalOfStage(int level);   // who leads the enemy

}  // namespace game
