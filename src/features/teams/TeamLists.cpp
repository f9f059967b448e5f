/*
 * Shows the lists that HalvexTeamCommand keeps: friends to invite, invitations, and a campaign's
 * teams, along with the choice of stage for a new team. The dialogs send requests and are filled
 * again from the lists when told to update. The two lists of teams share the paging of TeamPages
 * and supply the words of a row. HalvexTeam opens HalvexSelectGeneral with its campaign and gets
 * one back when that closes.
 */
#include "features/teams/TeamLists.h"

#include <algorithm>

#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/Portrait.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

std::string titleAtLevel(int level) {
    const auto& titles = Ini_Rules::ruleTitleVec();
    // A level below 0 gets the first title and one past the end the last. The table must not be
    // empty, or size() - 1 would wrap round.
    return titles[std::min(static_cast<std::size_t>(std::max(level, 0)), titles.size() - 1)].strTitle;
}

}  // namespace

// ---- friends

void OnLinePlayerDialog::construct() {
    lay();
    friends_ = sheet_.list<TeamFriend>("friends", [](const TeamFriend& one) {
        return Value{{"name", one.playerName}, {"title", titleAtLevel(one.level)}};
    });
    friends_->onChoose([](const TeamFriend& one) {
        // The name is copied, since the reply comes after the click is over and the list may have
        // changed by then.
        server().ask(NET_COMM_INVITE_FRIEND_JOIN_TEAM, {one.uid}, [name = one.playerName](const Value& reply) {
            const bool isCalled = reply["result"].integer() == 1;
            GlobalMessage::showMsg(isCalled ? Language::msg("HalvexRoom_invite_friend_success", name)
                                            : Language::msg("HalvexRoom_invite_friend_fail", name));
        });
    });
    update({});
}

void OnLinePlayerDialog::update(const Value&) {
    friends_->renewItems(HalvexTeamCommand::friends,
                         [](const TeamFriend& one, const TeamFriend& other) { return one.uid == other.uid; });
}

// ---- pages

void TeamPages::construct() {
    lay();
    // May run past either end; showPage() brings page_ back into range.
    sheet_.on("previous", [this] { --page_, showPage(); });
    sheet_.on("next", [this] { ++page_, showPage(); });
}

void TeamPages::showPage() {
    // Rounds up: 9 teams at 4 rows give (9 + 3) / 4 = 3 pages. An empty list still has one page,
    // so that "1/1" is shown and the clamp has a valid range.
    const int size = static_cast<int>(teams_.size()), pages = std::max((size + rows_ - 1) / rows_, 1);
    page_ = std::clamp(page_, 0, pages - 1);
    Value rows = Value::list();
    // teamAt() takes the row on the page, not the place in the whole list; the last page may have
    // fewer rows.
    for (int i = page_ * rows_; i < std::min((page_ + 1) * rows_, size); ++i)
        rows.add(words(teamAt(i - page_ * rows_)));
    // "isEmpty" waits for the reply, so that an unanswered request doesn't look like an empty
    // list.
    sheet_.fill({{"teams", rows},
                 {"isEmpty", size == 0 && !server().awaits(message_)},
                 {"page", std::to_string(page_ + 1) + "/" + std::to_string(pages)}});
}

// ---- invitations

void TownTeamDialog::construct() {
    TeamPages::construct();
    sheet_.on("accept", [this](int row) { HalvexTeamCommand::joinTeam(teamAt(row).teamid); });
    // Fetched before the page is shown, since showPage() asks whether a reply is awaited.
    server().fetch(NET_COMM_INVITED_TEAM_INFO);
    showPage();
}

Value TownTeamDialog::words(const OpenTeam& team) const {
    return Value{{"who", team.nickname}, {"where", campaignOfStage(team.level) + "-" + generalOfStage(team.level)}};
}

void TownTeamDialog::onClose() {
    sendNotification("OPERATOR_HIDE_TEAM_INFO");
    // Has to look before the list is cleared below: the server is told just when there was
    // something to drop.
    if (!HalvexTeamCommand::invitations.empty()) server().sendCommand(NET_COMM_CLEAR_INVITED_TEAM_INFO);
    HalvexTeamCommand::invitations.clear();
    TeamPages::onClose();
}

// ---- a campaign's teams

void HalvexTeam::construct() {
    TeamPages::construct();
    sheet_.on("teams", [this](int row) { join(teamAt(row)); });
    sheet_.on("refresh", [this] { refresh(); });
    sheet_.on("create", [this] { makeRoomFor(*openDialog(HalvexSelectGeneral::ID, currentKind_)); });
    // Teams of the campaign seen last would stand here until update() names the new one.
    HalvexTeamCommand::campaignTeams.clear();
    showPage();
}

void HalvexTeam::update(const Value& campaign) {
    // No body means that the list has changed and needs drawing; a number names the campaign to
    // fetch.
    if (campaign.isNull()) return showPage();
    currentKind_ = campaign.integer();
    refresh();
}

void HalvexTeam::refresh() {
    // Without this, join() would take a click on the team chosen before for a repeated one.
    chosen_ = -1;
    server().fetch(NET_COMM_HALVEX_WAR_LEVEL_TEAM_BIG, {currentKind_});
    showPage();
}

void HalvexTeam::join(const OpenTeam& team) {
    // Marks the team and compares it with the former mark in one step, so a second click on it
    // sends no second request.
    if (std::exchange(chosen_, team.teamid) == team.teamid) return;
    HalvexTeamCommand::joinTeam(team.teamid);
    showPage();
}

Value HalvexTeam::words(const OpenTeam& team) const {
    const std::string ground = "HALVEXTEAM:room_list_item";
    return Value{{"campaign", campaignOfStage(team.level)},
                 {"army", generalOfStage(team.level)},
                 {"who", team.nickname},
                 {"count", std::to_string(team.num) + "/3"},
                 {"ground", team.teamid == chosen_ ? ground + "_selected" : ground}};
}

// ---- a new team

void HalvexSelectGeneral::construct() {
    lay();
    sheet_.on("stages", [this](int index) { choose(index); });
    show();
}

void HalvexSelectGeneral::update(const Value& campaign) {
    if (campaign.isInteger()) nKind_ = campaign.integer();
    show();
}

void HalvexSelectGeneral::show() {
    Value stages = Value::list();
    for (const Rule_round_npc& stage : campaignStages(nKind_)) {
        const Rule_general_text* general = Ini_Rules::ruleGeneralDict().find(stage.nGen);
        // The size before the stage is added is the stage's own index.
        const bool isChosen = static_cast<int>(stages.size()) == lastClicked_;
        stages.add({{"name", generalOfStage(stage.nType)},
                    {"level", "Lv:" + std::to_string(stage.nGenLevel)},
                    {"face", portrait(general ? general->nHeadPic : 0)},
                    {"ground", isChosen ? "HALVEXTEAM:level_option_down" : "HALVEXTEAM:level_option"}});
    }
    sheet_.fill({{"stages", stages}});
}

void HalvexSelectGeneral::choose(int index) {
    const bool isChosen = lastClicked_ == index;
    lastClicked_ = isChosen ? -1 : index;
    show();
    // A second click on the same stage takes the choice back and creates nothing.
    if (isChosen) return;
    MusicPlayer::playEffect("btn");
    // Sent as a number counted from 1, which stageOf() turns back: a stage whose nType is
    // NO_STAGE_PASSED + 3 goes out as 3.
    HalvexTeamCommand::createTeam(campaignStages(nKind_)[static_cast<std::size_t>(index)].nType - NO_STAGE_PASSED);
}

void HalvexSelectGeneral::onClose() {
    SheetDialog::onClose();
    // HalvexTeam::update() takes this as its campaign and fetches the teams anew.
    sendNotification(notify::UPDATE_DIALOG, nKind_, HalvexTeam::ID);
}

}  // namespace game
