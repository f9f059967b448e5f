#include "features/teams/TeamRooms.h"

#include <algorithm>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/Notifications.h"
#include "game/figures/GeneralView.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Battles.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Allowance.h"
#include "game/session/Say.h"
#include "game/sheets/Portrait.h"
#include "game/view/MusicPlayer.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

using Rooms = HalvexTeamCommand;
using Team = TeamSession;

std::string armyName() {
    return generalOfStage(Team::currentLevelType) + Language::msg("Halvex_solider_label");
}

// Over a slow line the server's answers take longer than a moment.
bool isAnswerOnItsWay() {
    return server().awaits(NET_COMM_HALVEX_WAR_TEAM_LEAVE) || server().awaits(NET_COMM_HALVEX_WAR_TEAM_CREATE);
}

constexpr std::string_view BEGINS = "gotoWar";  // to the tutorial
constexpr float FIRST = 105, APART = 190, FEET = 430;

float placeOfSeat(std::size_t seat) {
    return FIRST + APART * static_cast<float>(seat);
}

std::string roomTitle(int level) {  // 黄巾之战1-(7)赵忠
    const Rule_round_npc* stage = stageOf(level);
    return campaignOfStage(level) + "-(" + std::to_string(stage ? stage->nGenLevel : 0) + ")" + generalOfStage(level);
}

}  // namespace

void TeamRoom::kick(const std::string& name) {
    server().ask(NET_COMM_HALVEX_WAR_TEAM_KICK, {name});
}

void TeamRoom::inviteFriends() {
    HalvexTeamCommand::friends.clear();
    openDialog("OnLinePlayerDialog");
    server().fetch(NET_COMM_ONLINE_FRIEND_USER_INFO);
}

void TeamRoom::onClose() {
    server().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
    SheetDialog::onClose();
}

// ---- for the stages of the campaigns

void HalvexLevelTeam::construct() {
    lay();
    others_ = sheet_.list<OpenTeam>("others", [](const OpenTeam& team) {
        return Value{{"name", team.nickname}, {"power", std::to_string(team.battle)}};
    });
    others_->setSelectable(false);
    others_->onTap([this](const OpenTeam& team) { changeTeam(OpenTeam(team)); });
    sheet_.on("modes", [this](int mode) { onModeSelectTrigger(mode); });
    sheet_.on("seats", [this](int seat) { operateMember(seat); });
    sheet_.on("beginFightBtn", [this] { onFightButtonClick(); });
    sheet_.on("nextLevelBtn", [this] { onNextLevelButtonClick(); });
    sheet_.on("inviteFriendsBtn", [this] { onInviteButtonClick(); });
    hear(notify::REFRESH_COMBAT_NUM, [this](const Notification&) { update({}); });
    tips_.isThere = [](std::string_view target) { return target != BEGINS || Team::currentIsCaptain(); };
    askForTeams();
    update({});
}

void HalvexLevelTeam::update(const Value& newStage) {
    if (newStage.isInteger()) askForTeams();
    const auto& teams = Rooms::teamList;
    others_->renewItems(teams, [](const OpenTeam& one, const OpenTeam& other) {
        return one.teamid == other.teamid && one.nickname == other.nickname;
    });
    const bool isCaptain = Team::currentIsCaptain();
    sheet_.fill(
        {{"army", armyName()},
         {"modes", levelModeWords()},
         {"isLonely", teams.empty() && !server().awaits(NET_COMM_HALVEX_WAR_LEVEL_TEAM)},
         {"seats", seats()},
         {"isCaptain", isCaptain},
         {"start", Language::msg(isCaptain ? "HalvexTeam_level_team_fire_begin" : "HalvexTeam_level_team_exit")}});
    tips_.showPending();
}

Value HalvexLevelTeam::seats() const {
    Value seats = Value::list();
    for (const TeamMember& member : Team::members) {
        const bool isHead = member.strName == Team::currentCaptain, isMe = member.strName == UserInfoModel::strNickName;
        seats.add({{"name", member.strName},
                   {"power", std::to_string(isMe ? UserInfoModel::battle() : member.currentBattle)},
                   {"head", portrait(member.pic)},
                   {"seated", true},
                   {"captain", isHead},
                   {"member", Team::currentIsCaptain() && !isHead},
                   {"colour", isMe ? "name" : "text"},
                   {"a", 1}});
    }
    while (seats.size() < Team::SEATS) seats.add({{"a", 0.6}});
    return seats;
}

void HalvexLevelTeam::askForTeams() {
    Rooms::teamList.clear();
    server().fetch(NET_COMM_HALVEX_WAR_LEVEL_TEAM, {Team::currentLevelType});
}

void HalvexLevelTeam::changeTeam(const OpenTeam& team) {
    if (!team.teamid) return;
    Rooms::joinTeam(team.teamid);
    std::erase(Rooms::teamList, team);
    update({});
}

void HalvexLevelTeam::operateMember(int seat) {
    if (!Team::currentIsCaptain()) return say("HalvexTeam_tick_fail_for_01");
    if (seat >= static_cast<int>(Team::members.size())) return;
    const std::string& name = Team::members[static_cast<std::size_t>(seat)].strName;
    if (name != UserInfoModel::strNickName) kick(name);
}

// ---- the difficulty: he leaves his room, and makes another one

void HalvexLevelTeam::onModeSelectTrigger(int mode) {
    if (Rooms::isChangingLevelMode && !Rooms::changeLevelModeIsSuccessed)
        return say("HalvexTeam_chage_level_mode_fail_02");
    if (Team::members.size() > 1) return say("HalvexTeam_chage_level_mode_fail_01");
    if (mode == UserInfoModel::levelMode()) return;
    MusicPlayer::playEffect("btn");
    UserInfoModel::setLevelMode(mode);
    update({});
    Rooms::isChangingLevelMode = true;
    scope().onEnd([] { Rooms::isChangingLevelMode = Rooms::changeLevelModeIsSuccessed = false; });
    server().ask(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
    checkLater();
}

void HalvexLevelTeam::checkLater() {
    constexpr int A_MOMENT = 150;  // ms
    kit::Scheduler::current().after(scope(), A_MOMENT, [this] { checkChangeLevelModeSuccess(); });
}

void HalvexLevelTeam::checkChangeLevelModeSuccess() {
    if (isAnswerOnItsWay()) return checkLater();
    const bool hasChanged = std::exchange(Rooms::changeLevelModeIsSuccessed, false);
    Rooms::isChangingLevelMode = false;
    say(hasChanged ? "HalvexTeam_chage_level_mode_succcess" : "HalvexTeam_chage_level_mode_fail");
    if (hasChanged) askForTeams();
}

// ---- the buttons below

void HalvexLevelTeam::onFightButtonClick() {
    if (!Team::currentIsCaptain()) return onClose();
    tips_.report(BEGINS);
    if (Allowance::hasFight() && Allowance::hasSoldiers()) server().ask(NET_COMM_HALVEX_WAR_TEAM_START);
}

void HalvexLevelTeam::onNextLevelButtonClick() {
    if (!Allowance::hasFight()) return;
    const int stage = Team::currentLevelType;
    if (stage >= LAST_STAGE) return say("HalvexTeam_next_fail_tips_02");
    server().ask(NET_COMM_HALVEX_WAR_TEAM_MOVE_LEVEL, {stage + 1});
}

void HalvexLevelTeam::onInviteButtonClick() {
    if (!Team::currentIsCaptain()) return say("HalvexTeam_operate_for_captain_inviting");
    if (PropDictMode::count(ConstantGlobal::PROP_CHUANYINFU) > 0)
        Rooms::callInChat(armyName() + "-" + levelModeName(UserInfoModel::levelMode()) +
                          Language::msg("level_mode_hard_degree"));
    inviteFriends();
}

// ---- the seats

std::size_t SeatRow::find(const std::string& name) const {
    return static_cast<std::size_t>(std::ranges::find(names_, name) - names_.begin());
}

void SeatRow::fill(const std::vector<std::string>& names) {
    names_ = {};
    std::copy_n(names.begin(), std::min(names.size(), SIZE), names_.begin());
}

void SeatRow::join(const std::string& name) {
    if (const std::size_t free = find(""); free < SIZE) names_[free] = name;
}

void SeatRow::leave(const std::string& name) {
    const std::size_t seat = find(name);
    if (name.empty() || seat == SIZE) return;
    names_[seat].clear();
    if (seat > 0)
        std::rotate(names_.begin() + static_cast<std::ptrdiff_t>(seat),
                    names_.begin() + static_cast<std::ptrdiff_t>(seat) + 1, names_.end());
}

void SeatRow::move(const std::string& name, int by) {
    const std::size_t seat = find(name), other = by < 0 ? seat - 1 : seat + 1;
    if (seat < SIZE && other < SIZE && !names_[other].empty()) std::swap(names_[seat], names_[other]);
}

// ---- the room

void HalvexRoomInner::construct() {
    for (const std::string_view way : {"HalvexLevelSelect", "HalvexTeam", "HalvexSelectGeneral"}) closeDialog(way);
    lay();
    stage_ = sheet_.find("stage");
    sheet_.on("seats", [this](int seat) { select(seat); });
    sheet_.on("left", [this] { moveSelected(-1); });
    sheet_.on("right", [this] { moveSelected(1); });
    sheet_.on("kick", [this] { kick(selected_); });
    sheet_.on("exit", [this] { onClose(); });
    sheet_.on("call", [this] { Rooms::callInChat(roomTitle(level_)); });
    sheet_.on("invite", inviteFriends);
    sheet_.on("start", [] { server().ask(NET_COMM_HALVEX_WAR_TEAM_START); });
    showWords();
}

void HalvexRoomInner::update(const Value& news) {
    const Value& body = news[1];
    const std::string& name = body["nickname"].text();
    switch (news[0].integer()) {
        case NET_COMM_HALVEX_WAR_TEAM_CREATE:
            level_ = body["level"].integer();
            return enter(UserInfoModel::strNickName,
                         Value::list({{{"nickname", UserInfoModel::strNickName}, {"pic", UserInfoModel::first_pic}}}));
        case NET_COMM_HALVEX_WAR_TEAM_INFO:
            level_ = body["level"].integer();
            return enter(body["team_nickname"].text(), body["arr"]);
        case NET_COMM_HALVEX_WAR_TEAM_JOIN_NOTIFY:
            seats_.join(name);
            stand(body);
            break;
        case NET_COMM_HALVEX_WAR_TEAM_LEAVE_NOTIFY:
            seats_.leave(name);
            if (const auto gone = figures_.extract(name)) gone.mapped()->removeFromParent();
            if (selected_ == name) selected_.clear();
            break;
        case NET_COMM_HALVEX_WAR_TEAM_MOVE_NOTIFY:
            seats_.move(name, body["position"].integer());
            break;
    }
    arrange(0.4);
}

void HalvexRoomInner::enter(const std::string& captain, const Value& members) {
    std::vector<std::string> names;
    for (const Value& member : members.items()) names.push_back(member["nickname"].text());
    if (const auto first = std::ranges::find(names, captain); first != names.end()) std::swap(*first, names.front());
    seats_.fill(names);
    for (const auto& [name, figure] : figures_) figure->removeFromParent();
    figures_.clear();
    selected_.clear();
    for (const Value& member : members.items()) stand(member);
    arrange(0);
}

void HalvexRoomInner::stand(const Value& member) {
    const std::string& name = member["nickname"].text();
    const std::size_t seat = seats_.find(name);
    if (seat == SeatRow::SIZE) return;
    const auto figure = stage_->add<kit::Sprite>();
    figure->x = placeOfSeat(seat), figure->y = FEET;
    figure->touchable = false;
    figure->add<GeneralView>(std::clamp(member["pic"].integer(), 1, 26), 2);
    UIFactory::label(figure.get(), {.text = name,
                                    .x = -95,
                                    .y = 58,
                                    .width = 190,
                                    .textFormat = textFormat(24, PRIMARY_TEXT_COLOR, kit::Align::Centre)});
    figures_[name] = figure;
}

void HalvexRoomInner::arrange(double seconds) {
    for (const auto& [name, figure] : figures_)
        kit::animate(figure, {.x = placeOfSeat(seats_.find(name))}, {.seconds = seconds});
    showWords();
}

void HalvexRoomInner::showWords() {
    Value places = Value::list();
    for (std::size_t i = 0; i < SeatRow::SIZE; ++i) {
        const std::string& name = seats_.names()[i];
        places.add({{"number", "HALVEXTEAM:rank0" + std::to_string(i + 1)},
                    {"isFree", name.empty()},
                    {"captain", i == 0 && !name.empty()},
                    {"chosen", !name.empty() && name == selected_}});
    }
    sheet_.fill({{"title", roomTitle(level_)},
                 {"seats", places},
                 {"isCaptain", seats_.names()[0] == UserInfoModel::strNickName},
                 {"isChosen", !selected_.empty()}});
}

void HalvexRoomInner::select(int seat) {
    const std::string& name = seats_.names()[static_cast<std::size_t>(seat)];
    if (seats_.names()[0] != UserInfoModel::strNickName || seat == 0 || name.empty()) return;
    selected_ = selected_ == name ? "" : name;
    showWords();
}

void HalvexRoomInner::moveSelected(int by) {
    const std::size_t seat = seats_.find(selected_), least = by < 0 ? 2 : 1,
                      most = by < 0 ? SeatRow::SIZE : SeatRow::SIZE - 1;
    if (!selected_.empty() && seat >= least && seat < most)
        server().ask(NET_COMM_HALVEX_WAR_TEAM_MOVE, {selected_, by});
    selected_.clear();
    showWords();
}

}  // namespace game
