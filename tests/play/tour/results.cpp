#include "Tour.h"
#include "features/battle/ZovadIzizResultPanel.h"
#include "game/battle_hud/GenLevelDialog.h"
#include "game/core/Global.h"
#include "game/model/TurnBattle.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/TeamSession.h"

using namespace game;

namespace {

constexpr int STAGE = 10007;

void open(Player& player, std::string_view panel) {
    const auto dialog = openDialog(panel);
    player.waitFor(std::string(panel), [&] { return dialog->constructed(); });
    player.wait(1.5);
}

// The server's answer, before the local one can say that there was no battle.
void answer(int id, Value::Object fields) {
    fields.emplace_back("result", 1);
    Comm::instance().hear(id, Value::fromFields(std::move(fields)));
}

void ofATeam(Player& player) {
    const GeneralPtr general = GeneralArrModel::getCurrentGens().front();
    TurnBattle::isgen = 1;
    TurnBattle::itemType = 120;
    UserInfoModel::currentNpcType = STAGE;
    TeamSession::teamFinalResult = {.result = 1, .gold = 1860, .exp = 7320, .levelUpVec = {general}};
    open(player, "TurnZovadIzizResult");
    player.picture("team-won");
    player.tap("box0");
    answer(NET_COMM_HALVEX_WAR_OPEN_BOX, {{"ptype", 0}, {"pnum", 860}});
    player.tap("box1");
    answer(NET_COMM_HALVEX_WAR_OPEN_EQUIP, {{"ptype", 1001}, {"pnum", 1}, {"equipid", 9001}});
    player.wait(1);
    player.picture("prizes-show-themselves");
    player.wait(2);
    player.picture("boxes-opened");
    player.tap("box2");
    player.lookFor("cards");
    player.wait(0.5);
    player.picture("capture");
    UserInfoModel::money.forget();  // else the server would say how much it is
    player.tapAt(*player.reach("card2"));
    player.wait(0.5);
    player.picture("short-of-ingots");
    player.tap("card0");
    answer(NET_COMM_HALVEX_WAR_OPEN_GENERAL, {{"gtype", 7}, {"gid", 9002}, {"glevel", 3}, {"pos", -1}});
    player.wait(1);
    player.picture("general-joins");
    player.wait(2);
    player.picture("everything-taken");
    player.tap("返回");
    player.wait(1.5);
    player.picture("general-rises");
    player.wait(3);

    openDialog(std::make_shared<RewordGenDialog>(7, false));
    player.wait(1.5);
    player.picture("general-refuses");
    player.wait(2);
    TeamSession::teamFinalResult = {.result = 2};
    open(player, "TurnZovadIzizResult");
    player.picture("team-lost");
    player.tap("返回");
}

void ofTheArena(Player& player) {
    TurnBattle::arena = {.gains = {.result = 1, .gold = 25, .exp = 900}, .itemArr = {{5002, 1}, {5501, 1}, {1001, 1}}};
    open(player, "AthleticsResultPanel");
    player.picture("arena-won");
    player.tap("box0");
    answer(NET_COMM_PLAYER_WAR_WIN_CRYSTAL_ENCOURAGE, {{"ptype", 0}, {"pnum", 500}});
    player.wait(0.5);
    player.picture("arena-prize");
    player.tap("返回");
    TurnBattle::arena = {.gains = {.result = 2, .gold = 300}, .itemArr = {{0, 300}, {5002, 1}, {5501, 41}, {1001, 77}}};
    open(player, "AthleticsResultPanel");
    player.picture("arena-lost");
    player.tap("返回");
}

// Nothing of a panel that somebody else takes away goes on, also not its countdown.
void ofALevel(Player& player) {
    const auto open = [&](const BattleGains& gains) {
        const auto panel = std::make_shared<ZovadIzizResultPanel>(gains);
        openDialog(panel);
        player.waitFor("the panel", [&] { return panel->constructed(); });
        player.wait(1.5);
    };
    UserInfoModel::warNum = 0;
    open({.result = 1, .gold = 300, .exp = 900});
    closeDialog(ZovadIzizResultPanel::ID);
    player.wait(25);
    if (openDialogOf(ZovadIzizResultPanel::ID) || Global::in_halvex) throw std::runtime_error("the panel went on");
    UserInfoModel::warNum = 59;
    open({.result = 1, .gold = 300, .exp = 900});
    player.picture("level-won-last-battle-of-the-day");
    closeDialog(ZovadIzizResultPanel::ID);
    open({.result = 2});
    player.picture("level-lost");
    closeDialog(ZovadIzizResultPanel::ID);
}

}  // namespace

// How battles end: panels, boxes, captives and generals who rise.
const Stage results("results", [](Player& player) {
    player.pretends = true;
    ofATeam(player);
    ofTheArena(player);
    ofALevel(player);
});
