#include "game/session/TeamSession.h"

#include <utility>

#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/view/Dialog.h"

namespace game {

bool TeamSession::currentIsCaptain() {
    return currentCaptain == UserInfoModel::strNickName;
}

bool TeamSession::hasRooms() {
    constexpr int LAST_OF_TUTORIAL = 10006;
    return UserInfoModel::bTownTaskInti || UserInfoModel::passRoundNpcType > LAST_OF_TUTORIAL;
}

void TeamSession::openStages() {
    const Rule_round_npc* stage = Ini_Rules::ruleRoundNpcTextDic().find(UserInfoModel::currentNpcType);
    if (stage) openDialog("HalvexLevelSelect", stage->nKind);
}

void TeamSession::leaveAfterBattle() {
    isCaptainRun = isJoinTeam = true;
    if (hasRooms()) Comm::instance().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
}

void TeamSession::battleIsOver() {
    isFiredEnd = true;
    const bool isDissolved = std::exchange(isCaptainRun, false);
    if (!hasRooms()) return Comm::instance().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
    if (isJoinTeam) return;  // he has left himself
    if (isDissolved) return openStages();
    openDialog("HalvexLevelTeam");
    Comm::instance().sendCommand(NET_COMM_HALVEX_WAR_TEAM_INFO);
}

void TeamSession::leaveRoom() {
    if (!openDialogOf("HalvexLevelTeam")) return;
    closeDialog("HalvexLevelTeam");
    isJoinTeam = true;
    Comm::instance().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
}

void TeamSession::forget() {
    members.clear();
    currentCaptain.clear();
    teamid = 0;
    teamFinalResult = {};
    isFiredEnd = true;
    isCaptainRun = isJoinTeam = false;
}

}  // namespace game
