#include "features/replay/TurnBattles.h"

#include <algorithm>
#include <utility>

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

constexpr std::string_view PANELS[] = {"TurnZovadIzizResult", "AthleticsResultPanel"};

// Each ends as if the player had closed it.
void closeResult() {
    for (const std::string_view panel : PANELS)
        if (const auto open = openDialogOf(panel)) return open->onClose();
    sendNotification(TurnBattle::LEAVE);
}

void goTo(std::string_view scene) {
    sendNotification(notify::SCENES_COMMAND, scene);
}

void backFromCity() {
    if (TurnBattle::warOrWarED) UserInfoModel::warNum += 1;
    goTo(MenuType::COUNTRY_WAR);
    if (Global::CURRENT_SCENE == MenuType::COUNTRY_WAR)  // by night it is closed
        return sendNotification("countryWar_command", Value::object({{"result", 1}}), "181");
    goTo(MenuType::PALACE);
}

void goBackFrom(const ToldBattle& battle) {
    switch (battle.report.kind) {
        case TurnReport::TEAM:
            goTo(MenuType::MAP);
            return TeamSession::battleIsOver();
        case TurnReport::TOURNAMENT:
            return goTo(MenuType::COMPETE);
        case TurnReport::GOVERNOR:
            return backFromCity();
        default:
            if (!battle.isAttack) openDialog("AthleticsMap");
            goTo(MenuType::PALACE);
    }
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

void TurnBattles::end(int kind, int result, TurnBattle::Arena arena) {
    const auto battle = live(kind);
    if (!battle) return;
    battle->isEnded = true;
    battle->result = result;
    battle->arena = std::move(arena);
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
    if (battle.report.kind == TurnReport::TOURNAMENT)  // the rounds before are over, and nobody waits for them
        std::erase_if(waiting, [](const auto& one) { return one->report.kind == TurnReport::TOURNAMENT; });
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
    TurnBattle::turnBasedType = onScreen->report.kind;
    TurnBattle::isOffLineReport = !onScreen->isLive;
    TurnBattle::getTurnBeginMessage = onScreen->isLive;
    TurnBattle::competeStart = false;
    TurnBattle::warOrWarED = onScreen->isLive && onScreen->report.defender().name != UserInfoModel::strNickName;
    Global::in_turnBased = true;
    if (onScreen->report.kind == TurnReport::TEAM) TeamSession::battleBegins();
    goTo(MenuType::TURN);
    sendNotification(DialogMediator::DEL_ALL_DIALOG);
    sendNotification(TURN_DATA_UPDATA);
}

void TurnBattles::leave() {
    if (!onScreen) return;
    const auto left = std::exchange(onScreen, nullptr);
    if (told == left) told.reset();
    Comm::instance().sendCommand(NET_COMM_GENERAL_AUTO_ARM);
    Comm::instance().sendCommand(NET_COMM_REPORT_INFO);
    TurnBattle::getTurnBeginMessage = TurnBattle::isOffLineReport = false;
    TurnBattle::competeStart = Global::in_turnBased = false;
    isGoingBack = true;
    goBackFrom(*left);
    isGoingBack = false;
    TurnBattle::turnBasedType = TurnBattle::NONE;
    showNext();
}

void TurnBattles::forget() {
    waiting.clear();
    told.reset(), onScreen.reset();
    TurnBattle::turnBasedType = TurnBattle::NONE;
    TurnBattle::getTurnBeginMessage = TurnBattle::isOffLineReport = false;
    TurnBattle::warOrWarED = TurnBattle::competeStart = Global::in_turnBased = false;
}

}  // namespace game
