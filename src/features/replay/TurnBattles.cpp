#include "features/replay/TurnBattles.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "features/replay/TurnResults.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/TeamSession.h"
#include "game/view/DialogLayer.h"

namespace game {
namespace {

std::deque<std::shared_ptr<ToldBattle>> waiting;
std::shared_ptr<ToldBattle> told, onScreen;
bool isGoingBack = false;  // from one; the next waits until he has arrived

// The rounds before are over, and nobody waits for the fights of others in them.
bool isStoredRound(const std::shared_ptr<ToldBattle>& one) {
    return one->report.kind == TurnReport::TOURNAMENT && !one->isLive;
}

std::shared_ptr<Dialog> openResult() {
    const auto ofTeam = openDialogOf(TurnZovadIzizResult::ID);
    return ofTeam ? ofTeam : openDialogOf(AthleticsResultPanel::ID);
}

// It ends as if the player had closed it.
void closeResult() {
    if (const auto result = openResult()) return result->onClose();
    TurnBattles::leave(onScreen);
}

void goTo(std::string_view scene) {
    sendNotification(notify::SCENES_COMMAND, scene);
}

void backFromCity(const ToldBattle& battle) {
    const bool hasAttacked = battle.isLive && battle.report.defender().name != UserInfoModel::strNickName;
    if (hasAttacked) UserInfoModel::warNum += 1;
    goTo(MenuType::COUNTRY_WAR);
    if (Global::CURRENT_SCENE == MenuType::COUNTRY_WAR)  // by night it is closed
        return sendNotification("countryWar_command", {{"result", 1}}, "181");
    goTo(MenuType::PALACE);
}

void backToTournament(const ToldBattle& battle) {
    const bool isOthers = !battle.isLive || battle.report.attacker().name != UserInfoModel::strNickName;
    if (isOthers) sendNotification("COMPETE_TURNWARREPORT", false);
    if (!battle.isLive) std::erase_if(waiting, isStoredRound);  // who has seen enough of others is left alone
    if (battle.isFromRoom) TeamSession::leaveRoom();
    goTo(MenuType::COMPETE);
}

void goBackFrom(const ToldBattle& battle, bool isLedAway) {
    const int kind = battle.report.kind;
    if (kind == TurnReport::TOURNAMENT) return backToTournament(battle);
    if (battle.isFromRoom) {
        goTo(MenuType::MAP);
        return TeamSession::battleIsOver(isLedAway);
    }
    if (kind == TurnReport::GOVERNOR) return backFromCity(battle);
    if (!battle.isAttack) openDialog("AthleticsMap");
    goTo(MenuType::PALACE);
}

// He may hear who has attacked him meanwhile.
void hearHerald(const ToldBattle& battle, bool isLedAway) {
    const int kind = battle.report.kind;
    if ((kind == TurnReport::TEAM && !isLedAway) || kind == TurnReport::ARENA)
        sendNotification(TurnBattle::CHECKREPORT);
}

}  // namespace

std::shared_ptr<ToldBattle> TurnBattles::live() {
    return told;
}

std::shared_ptr<ToldBattle> TurnBattles::live(int kind) {
    const auto isIt = [kind](const auto& one) { return one && one->isLive && one->report.kind == kind; };
    const auto last = std::find_if(waiting.rbegin(), waiting.rend(), isIt);
    return last != waiting.rend() ? *last : isIt(onScreen) ? onScreen : nullptr;
}

void TurnBattles::end(int kind, int result, TurnSpoils spoils) {
    const auto battle = live(kind);
    if (!battle) return;
    battle->isEnded = true;
    battle->result = result;
    battle->spoils = std::move(spoils);
}

void TurnBattles::endRound() {
    std::erase_if(waiting, [](const auto& one) { return one->report.kind == TurnReport::TOURNAMENT; });
    if (const auto battle = live(TurnReport::TOURNAMENT)) battle->isPast = true;
}

std::shared_ptr<ToldBattle> TurnBattles::shown() {
    return onScreen;
}

int TurnBattles::ownSide(const TurnFight& fight) {
    for (int side : {1, 0})
        if (fight.sides[side].name == UserInfoModel::strNickName) return side;
    return -1;
}

void TurnBattles::show(ToldBattle battle) {
    if (battle.report.kind == TurnReport::TOURNAMENT) std::erase_if(waiting, isStoredRound);
    waiting.push_back(std::make_shared<ToldBattle>(std::move(battle)));
    if (waiting.back()->isLive) told = waiting.back();
    showNext();
}

void TurnBattles::showNext() {
    const bool isBusy = isGoingBack || Global::CURRENT_SCENE == MenuType::TANK || (onScreen && !onScreen->isOver);
    if (isBusy || waiting.empty()) return;
    if (onScreen) return closeResult();  // then it is asked again
    onScreen = std::move(waiting.front());
    waiting.pop_front();
    Global::in_turnBased = true;
    onScreen->isFromRoom = onScreen->report.kind == TurnReport::TEAM || openDialogOf("HalvexLevelTeam");
    if (onScreen->isFromRoom) TeamSession::battleBegins();
    goTo(MenuType::TURN);
    sendNotification(DialogMediator::DEL_ALL_DIALOG);
    sendNotification(TURN_DATA_UPDATA);
}

void TurnBattles::leave(const std::shared_ptr<const ToldBattle>& battle, bool isLedAway) {
    if (!battle || battle != onScreen) return;
    onScreen.reset();
    if (told == battle) told.reset();
    if (isLedAway && TeamSession::usesRooms()) TeamSession::leaveRoom();
    server().sendCommand(NET_COMM_GENERAL_AUTO_ARM);
    server().sendCommand(NET_COMM_REPORT_INFO);
    Global::in_turnBased = false;
    isGoingBack = true;
    goBackFrom(*battle, isLedAway);
    isGoingBack = false;
    showNext();
    if (!Global::isInBattle()) hearHerald(*battle, isLedAway);
}

void TurnBattles::giveUp() {
    const auto result = openResult();
    if (!onScreen || (result ? result->constructed() : onScreen->isSeen)) return;
    const bool isKnown = onScreen->isEnded && !std::exchange(onScreen->isOver, true);
    if (isKnown && onScreen->report.kind == TurnReport::ARENA)
        return openDialog(std::make_shared<AthleticsResultPanel>(onScreen));
    if (isKnown && onScreen->report.kind == TurnReport::TEAM)
        return openDialog(std::make_shared<TurnZovadIzizResult>(onScreen));
    closeResult();
}

void TurnBattles::forget() {
    waiting.clear();
    told.reset(), onScreen.reset();
    Global::in_turnBased = false;
}

}  // namespace game
