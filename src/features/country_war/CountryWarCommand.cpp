#include "features/country_war/CountryWarCommand.h"

#include "game/core/ServerClock.h"
#include "game/model/CountryWarPointModel.h"
#include "game/model/TurnBattle.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/replay/TurnReport.h"
#include "game/rules/Language.h"
#include "game/session/GameClock.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/session/TaskCommand.h"

namespace game {
namespace {

using War = CountryWarPointModel;

void tellMap(std::string_view what) {
    sendNotification(CountryWarCommand::COUNTRY_WAR_UPDATA, {}, what);
}

void tellReplay(int result) {
    sendNotification(TurnBattle::ENDED, {{"kind", TurnReport::GOVERNOR}, {"result", result}});
}

void askForHolds() {
    server().sendCommand(NET_COMM_CAPTURE_NPC_INFO);
}

void onNET_COMM_CAPTURE_NPC_INFO(const Value& reply) {
    War::standAt(reply["curr_level"].integer());
    War::upCAPTURE_NPC(reply["captueArr"]);
    GameClock::hearHolds();
    tellMap(CountryWarCommand::CAPTURE_NPC_INFO);
}

void onNET_COMM_CAPTURE_NPC(const Value& reply) {
    enum Outcome { WON = 1, LOST, PASSED };
    const int result = reply["result"].integer(), outcome = reply["war_result"].integer();
    if (result == 1) tellReplay(outcome == LOST ? LOST : WON);
    if (result == 1 && outcome != LOST)
        return tellMap(outcome == PASSED ? CountryWarCommand::JUMP_ONE : CountryWarCommand::CAPTURE_NPC);
    if (result == ErrorMsgConstant::Country_Canot_fight)
        NetResultErrAlert::showErrAlert(result, Language::msg("captue_City_fail"));
    tellMap(CountryWarCommand::CAPTURE_REFUSED);
    askForHolds();
}

void onNET_COMM_CAPTURE_NPC_NOTIFY(const Value& news) {
    const std::string& who = news["nickname"].text();
    const int city = news["level"].integer();
    const bool isMe = who == UserInfoModel::strNickName, isMine = city && city == War::myPoint;
    if (isMine) tellReplay(1);
    if (isMe) return;
    if (isMine) return askForHolds();
    const auto tell = [](const Value&) { tellMap(CountryWarCommand::NET_CAPTURE_NPC_NOTIFY); };
    if (War::capture_npc_notify(who, city)) return tell({});
    server().fetch(NET_COMM_CAPTURE_NPC_INFO, {}, tell);  // a newcomer's country stands only there
}

}  // namespace

bool isWarTime() {
    constexpr int HOUR = 3600, BEGINS = 6;
    const auto seconds = static_cast<std::int64_t>(ServerClock::now() / 1000) - ServerClock::zone();
    const bool isOpen = seconds / HOUR % 24 >= BEGINS;
    if (!isOpen) say("captue_war_cannot_in");
    return isOpen;
}

CountryWarCommand::CountryWarCommand() {
    on(NET_COMM_MAP_JOIN, [](const Value& reply) {
        if (reply["result"].integer() != 1) return;
        UserInfoModel::inCountryWarMap = true;
        askForHolds();
        server().sendCommand(NET_COMM_TASK_INFO, TaskCommand::GOVERNOR);
    });
    on(NET_COMM_MAP_LEAVE, [](const Value& reply) {
        if (reply["result"].integer() == 1) UserInfoModel::inCountryWarMap = false;
    });
    on(RELEASE_CAPTURE_NPC, [](const Value&) {
        server().sendCommand(NET_COMM_RELEASE_CAPTURE_NPC);
        askForHolds();
    });
    on(NET_COMM_RELEASE_CAPTURE_NPC, [](const Value& reply) {
        if (reply["result"].integer() == 1) War::standAt(reply["level"].integer());
    });
    on(NET_COMM_CAPTURE_NPC_INFO, onNET_COMM_CAPTURE_NPC_INFO);
    on(NET_COMM_CAPTURE_NPC, onNET_COMM_CAPTURE_NPC);
    on(NET_COMM_CAPTURE_NPC_NOTIFY, onNET_COMM_CAPTURE_NPC_NOTIFY);
}

}  // namespace game
