#include "Tour.h"
#include "features/battle/ZovadIzizResultPanel.h"
#include "features/replay/TurnResults.h"
#include "game/battle_hud/GenLevelDialog.h"
#include "game/core/Global.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

constexpr int STAGE = 10007;

template <class Panel, class Shown>
void open(Player& player, Shown&& shown) {
    const auto panel = std::make_shared<Panel>(std::forward<Shown>(shown));
    openDialog(panel);
    player.waitFor(panel->id, [&] { return panel->constructed(); });
    player.wait(1.5);
}

std::shared_ptr<ToldBattle> battle(TurnSpoils spoils) {
    return std::make_shared<ToldBattle>(ToldBattle{.report = {.kind = TurnReport::TEAM, .stage = STAGE, .fights = {{}}},
                                                   .isLive = true,
                                                   .spoils = std::move(spoils),
                                                   .remains = {.itemType = 120, .isgen = 1}});
}

// What the server says to a tap. The local one, which knows of no battle, is silent meanwhile.
void tap(Player& player, const char* button, std::vector<std::pair<int, Value::Object>> answers) {
    player.order("silent=1");
    player.tap(button);
    for (auto& [id, fields] : answers) {
        fields.emplace_back("result", 1);
        server().hear(id, Value::object(std::move(fields)));
    }
    player.order("silent=");
}

void ofATeam(Player& player) {
    const GeneralPtr general = GeneralArrModel::getCurrentGens().front();
    const BattleGains won = {.result = 1, .gold = 1860, .exp = 7320, .levelUpVec = {general}};
    open<TurnZovadIzizResult>(player, battle({.gains = won}));
    player.picture("team-won");
    tap(player, "box0", {{NET_COMM_HALVEX_WAR_OPEN_BOX, {{"ptype", 0}, {"pnum", 860}}}});
    tap(player, "box1", {{NET_COMM_HALVEX_WAR_OPEN_EQUIP, {{"ptype", 1001}, {"pnum", 1}, {"equipid", 9001}}}});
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
    tap(player, "card0",
        {{NET_COMM_HALVEX_WAR_OPEN_GENERAL, {{"gtype", 7}, {"gid", 9002}, {"glevel", 3}, {"pos", -1}}}});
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
    open<TurnZovadIzizResult>(player, battle({.gains = {.result = 2}}));
    player.picture("team-lost");
    player.tap("返回");
    open<TurnZovadIzizResult>(player, battle({}));
    player.picture("team-without-a-result");
    player.tap("返回");
}

void ofTheArena(Player& player) {
    open<AthleticsResultPanel>(
        player, battle({.gains = {.result = 1, .gold = 25, .exp = 900}, .itemArr = {{5002, 1}, {5501, 1}, {1001, 1}}}));
    player.picture("arena-won");
    tap(player, "box0", {{NET_COMM_PLAYER_WAR_WIN_CRYSTAL_ENCOURAGE, {{"ptype", 0}, {"pnum", 500}}}});
    player.wait(0.5);
    player.picture("arena-prize");
    tap(player, "返回",  // two lie there, and go along
        {{NET_COMM_PLAYER_WAR_WIN_STONE_ENCOURAGE, {{"ptype", 5501}, {"pnum", 1}, {"stoneid", 9003}}},
         {NET_COMM_PLAYER_WAR_WIN_EQUIP_ENCOURAGE, {{"ptype", 1001}, {"pnum", 1}, {"equipid", 9004}}}});
    player.read("成功获得九品红宝石X1,竹枪X1");
    open<AthleticsResultPanel>(player, battle({.gains = {.result = 2, .gold = 300},
                                               .itemArr = {{0, 300}, {5002, 1}, {5501, 41}, {1001, 77}}}));
    player.picture("arena-lost");
    player.tap("返回");
}

// Nothing of a panel that somebody else takes away goes on, also not its countdown.
void ofALevel(Player& player) {
    UserInfoModel::warNum = 0;
    open<ZovadIzizResultPanel>(player, BattleGains{.result = 1, .gold = 300, .exp = 900});
    closeDialog(ZovadIzizResultPanel::ID);
    player.wait(25);
    if (openDialogOf(ZovadIzizResultPanel::ID) || Global::in_halvex) throw std::runtime_error("the panel went on");
    UserInfoModel::warNum = 59;
    open<ZovadIzizResultPanel>(player, BattleGains{.result = 1, .gold = 300, .exp = 900});
    player.picture("level-won-last-battle-of-the-day");
    closeDialog(ZovadIzizResultPanel::ID);
    open<ZovadIzizResultPanel>(player, BattleGains{.result = 2});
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
