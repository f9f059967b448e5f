/*
 * Turns the server's replies and notices about teams into the state of TeamSession and the lists
 * of HalvexTeamCommand, then has the dialogs redraw from these. The constructor ties a handler to
 * each message. Joining takes two steps: the reply to JOIN sets the team's number and asks for
 * INFO, and readRoom() fills in the members and opens the room. A change of difficulty also takes
 * two: the reply to LEAVE asks for CREATE, and enterOwnRoom() replaces the old room. Invitations
 * wait in a flag until offerInvitation() may ask the player.
 */
#include "features/teams/HalvexTeamCommand.h"

#include <algorithm>
#include <map>
#include <optional>

#include "features/teams/TeamLists.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/BuildBuff.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Allowance.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

using Team = TeamSession;

constexpr std::string_view ROOM = "HalvexLevelTeam";
constexpr int NO_SOLDIERS = -23, HAS_ROOM = -59, NO_ROOM = -63;

// Sends no body, so the dialog has to read what is new from the session or the lists; these must
// be changed before the call.
void redraw(std::string_view dialog) {
    sendNotification(notify::UPDATE_DIALOG, {}, dialog);
}

TeamMember memberOf(const Value& told) {
    return {told["nickname"].text(), told["battle"].integer(), told["pic"].integer()};
}

// The level is handed in, because some replies tell it once for a whole list or stage and not with
// the team.
OpenTeam teamOf(const Value& told, int level) {
    return {told["teamid"].integer(), level, told["nickname"].text(), told["battle"].integer(), told["num"].integer()};
}

// He is on his way into another team: that he is out of the old one closes nothing.
bool goesOver() {
    // Two requests, because join() asks for INFO as soon as JOIN is answered; together they cover
    // the way until the new members are read.
    return server().awaits(NET_COMM_HALVEX_WAR_TEAM_JOIN) || server().awaits(NET_COMM_HALVEX_WAR_TEAM_INFO);
}

// For the player himself this means that he was sent away and the room is lost, unless he is
// changing teams or difficulty. In those cases he is merely struck from the members, as anyone
// else is. An unknown name changes nothing.
void removeMember(const std::string& name) {
    const bool isHimself = name == UserInfoModel::strNickName;
    if (isHimself && !goesOver() && !HalvexTeamCommand::isChangingLevelMode) {
        if (Team::hasRoom()) say("HalvexTeam_level_team_kicked");
        return Team::loseRoom();
    }
    std::erase_if(Team::members, [&](const TeamMember& one) { return one.strName == name; });
}

bool isNews = false;              // the newest invitation was not offered yet
std::optional<OpenTeam> offered;  // the one that the player has to answer

void answerInvitation(int teamid, bool accepts) {
    offered.reset();
    // Leaves before the clearing below, so the server isn't told to drop its invitations when he
    // accepts but has no fight left.
    if (accepts && !Allowance::hasFight()) return;
    if (accepts) HalvexTeamCommand::joinTeam(teamid);
    server().sendCommand(NET_COMM_CLEAR_INVITED_TEAM_INFO);
}

// ---- the room

void enterOwnRoom(const Value& reply) {
    // Tells that the second half of the change, after leave(), is done. isChangingLevelMode itself
    // isn't reset here.
    if (HalvexTeamCommand::isChangingLevelMode) HalvexTeamCommand::changeLevelModeIsSuccessed = true;
    Team::currentLevelType = reply["level"].integer();
    Team::teamid = reply["teamid"].integer();
    Team::currentCaptain = UserInfoModel::strNickName;
    // A new room has nobody else in it yet, so he is entered from his own data and no INFO is
    // needed.
    Team::members = {{UserInfoModel::strNickName, UserInfoModel::battle(), UserInfoModel::first_pic}};
    openDialog(ROOM);
    redraw(ROOM);
}

// A function and not a table of refusals, since two results need more than words: HAS_ROOM fetches
// the room, and NO_SOLDIERS closes the choice of stage and sends the city to the university. A
// result that is neither in WHY nor NO_SOLDIERS passes in silence.
void explainNoRoom(int result) {
    static const std::map<int, std::string_view> WHY = {{HAS_ROOM, "HalvexTeam_tips_2"},
                                                        {-60, "HalvexTeam_tips_3"},
                                                        {-61, "HalvexTeam_tips_4"},
                                                        {-62, "HalvexTeam_tips_5"},
                                                        {NO_ROOM, "HalvexTeam_tips_6"}};
    if (result == HAS_ROOM) server().ask(NET_COMM_HALVEX_WAR_TEAM_INFO);  // he never heard of it: the line was lost
    if (const auto why = WHY.find(result); why != WHY.end()) {
        say(why->second);
        return GlobalAlert::show(Language::msg(why->second), Language::msg("HalvexTeam_tips_0"));
    }
    if (result != NO_SOLDIERS) return;
    say("HalvexTeam_tips_less_solider");
    closeDialog("HalvexLevelSelect");
    sendNotification("CITYINSIDE_COMMAND", {{"nType", CityBuilding::UNIVERSITY}});
}

void join(const Value& reply) {
    Team::currentLevelType = reply["level"].integer();
    // The number comes from the question, where joinTeam() put it first. readRoom() sets level,
    // captain and members but no number, so it has to be kept here.
    Team::teamid = server().question()[0].integer();
    server().ask(NET_COMM_HALVEX_WAR_TEAM_INFO);
}

void goToStage(const Value& reply) {
    Team::currentLevelType = reply["level"].integer();
    // Those who don't come along to the new stage. If he is among them himself, removeMember()
    // takes the room from him.
    for (const Value& left : reply["pArr"].items()) removeMember(left["nickname"].text());
    // Unlike redraw(), this carries the stage, for the dialog to change to it.
    sendNotification(notify::UPDATE_DIALOG, Team::currentLevelType, ROOM);
}

void readRoom(const Value& reply) {
    // The room is gone, so the session drops it; any other failure leaves the session as it was.
    if (reply["result"].integer() == NO_ROOM) return Team::loseRoom();
    if (reply["result"].integer() != 1) return;
    Team::currentLevelType = reply["level"].integer();
    Team::currentCaptain = reply["team_nickname"].text();
    Team::members.clear();
    for (const Value& member : reply["arr"].items())
        if (Team::members.size() < Team::SEATS) Team::members.push_back(memberOf(member));
    // The captain goes to the front by changing places with whoever is there. If he isn't found,
    // the order stays as it was sent.
    const auto captain = std::ranges::find(Team::members, Team::currentCaptain, &TeamMember::strName);
    if (captain != Team::members.end()) std::swap(*captain, Team::members.front());
    // During a battle the session is brought up to date, but no dialog opens over the fight.
    if (Global::isInBattle()) return;
    openDialog(ROOM);
    redraw(ROOM);
}

void leave(const Value& reply) {
    const bool hasLeft = reply["result"].integer() == 1;
    if (reply["result"].integer() == NO_ROOM) say("HalvexTeam_tips_3");
    // The old room was left just to open one on the same stage with another difficulty. The
    // session keeps the old data until enterOwnRoom() overwrites it, since currentLevelType is
    // needed for this request.
    if (hasLeft && HalvexTeamCommand::isChangingLevelMode) {
        server().ask(NET_COMM_HALVEX_WAR_TEAM_CREATE, {Team::currentLevelType, UserInfoModel::levelMode() + 1});
        return;
    }
    if (hasLeft && !Team::isFiredEnd) say("HalvexTeam_level_team_for_captain_run");
    if (hasLeft && UserInfoModel::isLearning()) sendNotification("NEWER_CHECK");
    // The session may already stand for the new team, and loseRoom() would hit that one.
    if (goesOver()) return;
    Team::loseRoom();
    // The open list of teams may still count him in, so it is fetched again.
    tellDialog<HalvexTeam>([](HalvexTeam& list) { list.refresh(); });
}

// ---- lists

void readTeams(const Value& reply) {
    // A team that he leads himself is left out. The level stands once in the reply and holds for
    // the whole list.
    HalvexTeamCommand::teamList.clear();
    for (const Value& team : reply["arr"].items())
        if (team["nickname"].text() != UserInfoModel::strNickName)
            HalvexTeamCommand::teamList.push_back(teamOf(team, reply["level"].integer()));
}

void readCampaign(const Value& reply) {
    HalvexTeamCommand::campaignTeams.clear();
    // The reply groups the teams by stage; they are put in one flat list, without full teams and
    // without stages above MAX_ROUND_LEVEL.
    for (const Value& stage : reply["arrlevels"].items())
        for (const Value& team : stage["arrteams"].items())
            if (team["num"].integer() < static_cast<int>(Team::SEATS) && stage["level"].integer() <= MAX_ROUND_LEVEL)
                HalvexTeamCommand::campaignTeams.push_back(teamOf(team, stage["level"].integer()));
}

void readFriends(const Value& reply) {
    HalvexTeamCommand::friends.clear();
    for (const Value& one : reply["freefriends"].items())
        HalvexTeamCommand::friends.push_back({one["uid"].integer(), one["nickname"].text(), one["level"].integer()});
    if (HalvexTeamCommand::friends.empty()) say("HalvexRoom_invite_no_friends");
    redraw("OnLinePlayerDialog");
}

void readPlayers(const Value& reply) {
    // An empty reply keeps the list that is on show. Otherwise players take the place of the teams
    // in the same teamList, with level 0.
    if (reply["arr"].size() == 0) return;
    HalvexTeamCommand::teamList.clear();
    for (const Value& player : reply["arr"].items()) HalvexTeamCommand::teamList.push_back(teamOf(player, 0));
    redraw(ROOM);
}

void readInvitations(const Value& reply) {
    constexpr std::size_t MOST = 10;
    auto& invitations = HalvexTeamCommand::invitations;
    invitations.clear();
    for (const Value& team : reply["arrteams"].items()) invitations.push_back(teamOf(team, team["level"].integer()));
    // An invitation to the room he is in already is of no use to him.
    if (Team::hasRoom()) std::erase_if(invitations, [](const OpenTeam& team) { return team.teamid == Team::teamid; });
    // The newest are last, so the surplus goes from the front: of 13, the first 3 are dropped.
    if (invitations.size() > MOST) invitations.erase(invitations.begin(), invitations.end() - MOST);
    redraw("TownTeamDialog");
    // Must be set before offerInvitation(), which does nothing without it. If a battle runs then,
    // it stays set for a later call.
    isNews = !invitations.empty();
    if (!isNews) return;
    sendNotification("OPERATOR_SHOW_TEAM_INFO");
    HalvexTeamCommand::offerInvitation();
}

// The same number may need other words for another request: -62 is "HalvexTeam_tips_5" when a room
// is created, "HalvexTeam_tips_7" when one is joined.
const std::vector<ReplyRow> REPLIES = {
    {.id = NET_COMM_HALVEX_WAR_TEAM_CREATE, .then = enterOwnRoom, .refused = explainNoRoom},
    {.id = NET_COMM_HALVEX_WAR_TEAM_JOIN,
     .said = "HalvexTeam_join_other_teams_success_tips",
     .refusals = {{-59, "HalvexTeam_tips_2"},
                  {-60, "HalvexTeam_tips_3"},
                  {-61, "HalvexTeam_tips_4"},
                  {-62, "HalvexTeam_tips_7"},
                  {-67, "HalvexTeam_tips_8"}},
     .then = join},
    {.id = NET_COMM_HALVEX_WAR_TEAM_MOVE,
     .said = "HalvexTeam_level_team_move",
     .refusals = {{-69, "HalvexTeam_level_team_move_fail_1"}}},
    {.id = NET_COMM_HALVEX_WAR_TEAM_KICK,
     .said = "HalvexTeam_level_team_kick",
     .refusals = {{-66, "HalvexTeam_level_team_fail"}}},
    {.id = NET_COMM_HALVEX_WAR_TEAM_MOVE_LEVEL,
     .said = "HalvexTeam_next_success_tips",
     .refusals = {{-155, "HalvexTeam_next_fail_tips_01"}, {-62, "HalvexTeam_next_fail_tips_03"}},
     .then = goToStage},
    {.id = NET_COMM_HALVEX_WAR_TEAM_PREPARE, .said = "HalvexTeam_level_team_prepare_success"},
    {.id = NET_COMM_HALVEX_WAR_LEVEL_TEAM,
     .change = readTeams,
     .refusals = {{-59, "HalvexTeam_tips_2"}},
     .redraws = {ROOM}},
    {.id = NET_COMM_HALVEX_WAR_LEVEL_TEAM_BIG,
     .change = readCampaign,
     .refusals = {{-59, "HalvexTeam_tips_2"}},
     .redraws = {"HalvexTeam"}},
};

}  // namespace

// A level below FIRST_STAGE counts from 1 and is raised by NO_STAGE_PASSED to the table's own
// number; HalvexSelectGeneral::choose() takes the same amount off before it sends. Gives null when
// the table has no such stage, which the two functions below turn into "".
const Rule_round_npc* stageOf(int level) {
    return Ini_Rules::ruleRoundNpcTextDic().find(level < FIRST_STAGE ? MathUtils::sum(level, NO_STAGE_PASSED) : level);
}

std::string campaignOfStage(int level) {
    const Rule_round_npc* stage = stageOf(level);
    // The campaign bears the name of the first stage of its kind, not that of the stage asked for.
    return stage ? campaignStages(stage->nKind).front().strName : "";
}

std::string generalOfStage(int level) {
    const Rule_round_npc* stage = stageOf(level);
    return stage ? Ini_Rules::ruleGeneralDict().nameOf(stage->nGen) : "";
}

HalvexTeamCommand::HalvexTeamCommand() {
    // Handlers outlive the constructor, so `send` is copied into them. It is a plain function
    // pointer, which is why the lambdas below capture nothing. A request without a body is
    // ignored.
    const auto onRequest = [this](int type, void (*send)(const Value& stage)) {
        on(type, [send](const Value& body) {
            if (!body.isNull()) send(body["levelType"]);
        });
    };
    onRequest(HALVEXTEAM_COMMAND_CREATE_TEAM, [](const Value& stage) { createTeam(stage.integer()); });
    onRequest(HALVEXTEAM_COMMAND_INVITE_USER_INFO,
              [](const Value& stage) { server().sendCommand(NET_COMM_INVITE_USER_INFO, stage); });
    onRequest(HALVEXTEAM_COMMAND_LEVEL_TEAM_INFO,
              [](const Value& stage) { server().sendCommand(NET_COMM_HALVEX_WAR_LEVEL_TEAM, stage); });
    hear(REPLIES);
    // These two read `result` themselves, because a failure such as NO_ROOM changes the session
    // too.
    on(NET_COMM_HALVEX_WAR_TEAM_INFO, readRoom);
    on(NET_COMM_HALVEX_WAR_TEAM_LEAVE, leave);
    on(NET_COMM_HALVEX_WAR_TEAM_JOIN_NOTIFY, [](const Value& news) {
        if (Team::members.size() < Team::SEATS) Team::members.push_back(memberOf(news));
        redraw(ROOM);
    });
    on(NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY, [](const Value& news) {
        removeMember(news["nickname"].text());
        redraw(ROOM);
    });
    on(NET_COMM_INVITE_USER_INFO, readPlayers);
    on(NET_COMM_ONLINE_FRIEND_USER_INFO, readFriends);
    // The notice is taken as a mere hint; the invitations themselves are then asked for and come
    // to readInvitations().
    on(NET_COMM_JOIN_TEAM_NOTIFY, [](const Value&) { server().sendCommand(NET_COMM_INVITED_TEAM_INFO); });
    on(NET_COMM_INVITED_TEAM_INFO, readInvitations);
}

void HalvexTeamCommand::execute(const Notification& notification) {
    // Goes first, so that the session is up to date when the room hears the news. The type is text
    // and is passed on as a number; one that doesn't begin with digits becomes 0.
    Command::execute(notification);
    const Value news = Value::list({std::atoi(notification.type.c_str()), notification.body});
    sendNotification(notify::UPDATE_DIALOG, news, "HalvexRoomInner");
}

void HalvexTeamCommand::forget() {
    // The lists and flags are static and outlive any one command object, so they have to be
    // emptied by hand.
    teamList.clear(), campaignTeams.clear(), friends.clear(), invitations.clear();
    isChangingLevelMode = changeLevelModeIsSuccessed = false;
    isNews = false;
    offered.reset();
}

void HalvexTeamCommand::createTeam(int stage) {
    // Requests count difficulties one higher than levelMode(): 0 is sent as 1. leave() sends the
    // same pair and has to stay in step.
    server().sendCommand(NET_COMM_HALVEX_WAR_TEAM_CREATE, stage, UserInfoModel::levelMode() + 1);
}

void HalvexTeamCommand::joinTeam(int teamid) {
    server().ask(NET_COMM_HALVEX_WAR_TEAM_JOIN, {teamid});
}

void HalvexTeamCommand::lookForRoom() {
    if (Team::hasRoom()) server().ask(NET_COMM_HALVEX_WAR_TEAM_INFO);
}

void HalvexTeamCommand::callInChat(const std::string& where) {
    if (!Team::teamid || !ChatCommunicatorProxy::mayCall()) return;
    const std::string call = Language::msg("HalvexTeam_invite_pre") + where + Language::msg("HalvexTeam_invite_last");
    sendNotification("SEND_WORD_MES", {{"title", UserInfoModel::strNickName}, {"msg", call}, {"teamId", Team::teamid}});
    say("HalvexTeam_show_invite_msg_success");
}

void HalvexTeamCommand::offerInvitation() {
    // Returns with isNews still set, so the invitation isn't lost and can be offered by the next
    // call.
    if (!isNews || Global::isInBattle() || Global::CURRENT_SCENE == MenuType::COMPETE) return;
    isNews = false;
    const OpenTeam& newest = invitations.back();
    // The same question is still open. All fields are compared, so a team whose `num` has changed
    // counts as another one.
    if (offered == newest) return;
    offered = newest;
    const std::string stage = campaignOfStage(newest.level) + "-" + generalOfStage(newest.level);
    const std::string_view who = "{2}";  // is put in last, since a name may look like a place itself
    const std::string question = Language::msg("HalvexTeam_town_invite_tips", who, stage);
    // The handlers keep a copy of the number, because `newest` refers into `invitations`, which
    // may be refilled before he answers.
    GlobalAlert::ask({.message = kit::replaced(question, who, newest.nickname),
                      .ok = Language::msg("HalvexRoom_invite_accept"),
                      .cancel = Language::msg("HalvexRoom_invite_refuse"),
                      .okHandler = [id = newest.teamid] { answerInvitation(id, true); },
                      .cancelHandler = [id = newest.teamid] { answerInvitation(id, false); },
                      .about = "invitation"});
}

}  // namespace game
