/*
 * Runs the room in which a team gathers before a battle: its seats, the other open teams, the
 * difficulty and the buttons below. What is shown lives in TeamSession and HalvexTeamCommand, not
 * in the dialog, so update() redraws from there whatever has changed. Most taps only send a
 * request. A change of difficulty takes longer: the room is left, and a timer looks again and
 * again until the answers are in. Closing the dialog leaves the team.
 */
#include "features/teams/HalvexLevelTeam.h"

#include "game/core/Prompts.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Battles.h"
#include "game/rules/Language.h"
#include "game/session/Allowance.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/Say.h"
#include "game/sheets/Portrait.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

using Rooms = HalvexTeamCommand;
using Team = TeamSession;

std::string armyName() {
    return generalOfStage(Team::currentLevelType) + Language::msg("Halvex_solider_label");
}

// Over a slow line the server's answers take longer than a moment.
bool isAnswerOnItsWay() {
    // Both steps of a change of difficulty: the old room left, the new one made.
    return server().awaits(NET_COMM_HALVEX_WAR_TEAM_LEAVE) || server().awaits(NET_COMM_HALVEX_WAR_TEAM_CREATE);
}

}  // namespace

void HalvexLevelTeam::construct() {
    lay();
    others_ = sheet_.list<OpenTeam>("others", [](const OpenTeam& team) {
        return Value{{"name", team.nickname}, {"power", std::to_string(team.battle)}};
    });
    others_->setSelectable(false);
    // Passes a copy, because changeTeam() erases the team from the list and redraws the rows while
    // it still needs it.
    others_->onTap([this](const OpenTeam& team) { changeTeam(OpenTeam(team)); });
    sheet_.on("modes", [this](int mode) { onModeSelectTrigger(mode); });
    sheet_.on("seats", [this](int seat) { operateMember(seat); });
    sheet_.on("beginFightBtn", [this] { onFightButtonClick(); });
    sheet_.on("nextLevelBtn", [this] { onNextLevelButtonClick(); });
    sheet_.on("inviteFriendsBtn", [this] { onInviteButtonClick(); });
    // Asked before the first drawing, so that "isLonely" finds the request under way and doesn't
    // claim there are no teams.
    askForTeams();
    update({});
}

void HalvexLevelTeam::update(const Value& newStage) {
    // Only an integer means a new stage. The empty value that this class passes itself just
    // redraws.
    if (newStage.isInteger()) askForTeams();
    const auto& teams = Rooms::teamList;
    others_->renewItems(teams, [](const OpenTeam& one, const OpenTeam& other) { return one.teamid == other.teamid; });
    const bool isCaptain = Team::currentIsCaptain();
    sheet_.fill(
        {{"army", armyName()},
         {"modes", levelModeWords()},
         {"isLonely", teams.empty() && !server().awaits(NET_COMM_HALVEX_WAR_LEVEL_TEAM)},
         {"seats", seats()},
         {"isCaptain", isCaptain},
         {"start", Language::msg(isCaptain ? "HalvexTeam_level_team_fire_begin" : "HalvexTeam_level_team_exit")}});
}

Value HalvexLevelTeam::seats() const {
    Value seats = Value::list();
    for (const TeamMember& member : Team::members) {
        // Captain and player are told by name, as members are compared by nothing else here.
        const bool isHead = member.strName == Team::currentCaptain;
        seats.add({{"name", member.strName},
                   {"power", std::to_string(member.currentBattle)},
                   {"head", portrait(member.pic)},
                   {"seated", true},
                   {"captain", isHead},
                   {"member", Team::currentIsCaptain() && !isHead},
                   {"colour", member.strName == UserInfoModel::strNickName ? "name" : "text"},
                   {"a", 1}});
    }
    while (seats.size() < Team::SEATS) seats.add({{"a", 0.6}});
    return seats;
}

void HalvexLevelTeam::askForTeams() {
    // Teams of the stage before must not stay on offer while the new list is on its way.
    Rooms::teamList.clear();
    server().fetch(NET_COMM_HALVEX_WAR_LEVEL_TEAM, {Team::currentLevelType});
}

void HalvexLevelTeam::changeTeam(const OpenTeam& team) {
    if (!team.teamid) return;
    Rooms::joinTeam(team.teamid);
    // Taken off at once, without waiting for the answer, so it can't be tapped twice.
    std::erase(Rooms::teamList, team);
    update({});
}

void HalvexLevelTeam::operateMember(int seat) {
    if (!Team::currentIsCaptain()) return say("HalvexTeam_tick_fail_for_01");
    // An empty seat: there is nobody to send away.
    if (seat >= static_cast<int>(Team::members.size())) return;
    const std::string& name = Team::members[static_cast<std::size_t>(seat)].strName;
    if (name != UserInfoModel::strNickName) server().ask(NET_COMM_HALVEX_WAR_TEAM_KICK, {name});
}

// ---- the difficulty: he leaves his room, and makes another one

void HalvexLevelTeam::onModeSelectTrigger(int mode) {
    if (Rooms::isChangingLevelMode && !Rooms::changeLevelModeIsSuccessed)
        return say("HalvexTeam_chage_level_mode_fail_02");
    // Leaving would break up the team, so he has to be alone.
    if (Team::members.size() > 1) return say("HalvexTeam_chage_level_mode_fail_01");
    if (mode == UserInfoModel::levelMode()) return;
    MusicPlayer::playEffect("btn");
    UserInfoModel::setLevelMode(mode);
    update({});
    // Raised before the request goes out, so it already stands when the answer comes.
    Rooms::isChangingLevelMode = true;
    // If the dialog ends first, no check runs any more to lower the flags, and a later change
    // would be refused.
    scope().onEnd([] { Rooms::isChangingLevelMode = Rooms::changeLevelModeIsSuccessed = false; });
    server().ask(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
    checkLater();
}

void HalvexLevelTeam::checkLater() {
    constexpr int A_MOMENT = 150;  // ms
    kit::Scheduler::current().after(scope(), A_MOMENT, [this] { checkChangeLevelModeSuccess(); });
}

void HalvexLevelTeam::checkChangeLevelModeSuccess() {
    // Looks again after another 150 ms for as long as either request is unanswered, with no limit
    // on the number of rounds.
    if (isAnswerOnItsWay()) return checkLater();
    // Reads the success and lowers it in one step, so that it can't count for the next change.
    const bool hasChanged = std::exchange(Rooms::changeLevelModeIsSuccessed, false);
    Rooms::isChangingLevelMode = false;
    say(hasChanged ? "HalvexTeam_chage_level_mode_succcess" : "HalvexTeam_chage_level_mode_fail");
    // The teams on offer were those of the old difficulty.
    if (hasChanged) askForTeams();
}

// ---- the buttons below

void HalvexLevelTeam::onFightButtonClick() {
    // For all but the captain this button reads as the exit.
    if (!Team::currentIsCaptain()) return onClose();
    tips_.report("gotoWar");
    if (Allowance::hasFight() && Allowance::hasSoldiers()) server().ask(NET_COMM_HALVEX_WAR_TEAM_START);
}

void HalvexLevelTeam::onNextLevelButtonClick() {
    if (!Allowance::hasFight()) return;
    const int stage = Team::currentLevelType;
    // The last stage has no next one; below it the request names the stage after the current one.
    if (stage >= LAST_STAGE) return say("HalvexTeam_next_fail_tips_02");
    server().ask(NET_COMM_HALVEX_WAR_TEAM_MOVE_LEVEL, {stage + 1});
}

void HalvexLevelTeam::onInviteButtonClick() {
    if (!Team::currentIsCaptain()) return say("HalvexTeam_operate_for_captain_inviting");
    // The call in chat needs the item, a room and leave to call. If one is lacking it is left out
    // without a word, and the friends' list opens all the same.
    if (PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) > 0 && Team::teamid && ChatCommunicatorProxy::mayCall())
        Rooms::callInChat(armyName() + "-" + levelModeName(UserInfoModel::levelMode()) +
                          Language::msg("level_mode_hard_degree"));
    // Emptied before the dialog opens, so it doesn't start with the friends of last time.
    Rooms::friends.clear();
    openDialog("OnLinePlayerDialog");
    server().fetch(NET_COMM_ONLINE_FRIEND_USER_INFO);
}

void HalvexLevelTeam::onClose() {
    // Every way of closing passes here, so the server learns that the seat is free.
    server().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
    SheetDialog::onClose();
}

}  // namespace game
