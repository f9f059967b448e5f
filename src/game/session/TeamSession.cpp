#include "game/session/TeamSession.h"

#include <utility>

#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/view/Dialog.h"

namespace game {
namespace {

constexpr std::string_view ROOM = "HalvexLevelTeam";

}  // namespace

bool TeamSession::currentIsCaptain() {
    return currentCaptain == UserInfoModel::strNickName;
}

bool TeamSession::usesRooms() {
    constexpr int LAST_OF_TUTORIAL = 10006;
    return !UserInfoModel::isLearning() || UserInfoModel::passRoundNpcType > LAST_OF_TUTORIAL;
}

void TeamSession::openStages() {
    const Rule_round_npc* stage = Ini_Rules::ruleRoundNpcTextDic().find(currentLevelType);
    if (stage) openDialog("HalvexLevelSelect", stage->nKind);
}

void TeamSession::leaveRoom() {
    closeDialog(ROOM);
    members.clear();
    isFiredEnd = true;
    isCaptainRun = false;
    server().sendCommand(NET_COMM_HALVEX_WAR_TEAM_LEAVE);
}

void TeamSession::loseRoom() {
    closeDialog(ROOM);
    if (!hasRoom()) return;  // he has left it himself
    members.clear();
    teamid = 0;
    if (!isFiredEnd)
        isCaptainRun = true;  // the stages open when the battle is over
    else if (usesRooms())
        openStages();
}

void TeamSession::battleIsOver(bool isLedAway) {
    isFiredEnd = true;
    const bool isDissolved = std::exchange(isCaptainRun, false);
    if (!usesRooms()) return leaveRoom();
    if (isLedAway) return;
    if (isDissolved) return openStages();
    openDialog(ROOM);
    server().ask(NET_COMM_HALVEX_WAR_TEAM_INFO);
}

void TeamSession::forget() {
    members.clear();
    currentCaptain.clear();
    teamid = currentLevelType = 0;
    isFiredEnd = true;
    isCaptainRun = false;
}

}  // namespace game
