#include "features/battle/HalvexLevelSelectCommand.h"

#include <algorithm>
#include <map>

#include "features/battle/LevelRiddle.h"
#include "features/battle/ZovadIzizResultPanel.h"
#include "game/battle/ZovadIzizDataModel.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/BattleGains.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/GameCommand.h"
#include "game/session/NetResultErrAlert.h"
#include "game/view/DialogLayer.h"

namespace game {
namespace {

using Player = UserInfoModel;

constexpr int WRONG_SOLDIERS = -94, NOBODY_BEAT_HIM = -30;

void start(const Value& reply) {
    CClog(LogTag::DEBUG, "HalvexLevelSelectCommand", "关卡类型：{0},士兵类型数量:{1}", reply["kind"].integer(),
          reply["arr"].size());
    if (Global::in_halvex) return;  // asked for twice
    auto setup = ZovadIzizDataModel::getHalvexData(reply);
    if (!setup) return GlobalMessage::showMsg("战斗数据出错，请重新选择关卡");
    Player::currentNpcType = setup->currentKind;
    sendNotification(DialogMediator::DEL_ALL_DIALOG);
    startBattle(std::move(*setup));
}

void spend(const std::map<int, int>& items, int ingots, int silver) {
    for (const auto& [item, count] : items) PropDictMode::propReduce(item, count);
    if (ingots > 0) Player::money -= ingots;
    if (silver > 0) Player::gold -= silver;
}

void logKills(const BattleContext& battle) {
    for (const EntityTankTwo* general : battle.units().playGenArr)
        for (const auto& [type, count] : general->killDic)
            CClog("结算结果", "GameWorld", "武将ID{0},击杀士兵类型{1}共{2}个,", general->gId, type, count);
}

void showLoss() {
    openDialog(std::make_shared<ZovadIzizResultPanel>(BattleGains{.result = BattleGlobal::GAMEUNITS_LOSE}));
}

void finish(const Value& reply) {
    const int result = reply["result"].integer();
    if (result == NOBODY_BEAT_HIM)
        return GlobalAlert::ask({.message = "无法判断哪个副将杀死boss!", .okHandler = [] { leaveBattle(); }});
    if (result < 0) {
        result == WRONG_SOLDIERS ? GlobalMessage::showMsg("士兵类型数量出错!")
                                 : NetResultErrAlert::showErrAlert(result, {});
        return showLoss();
    }
    BattleGains won = takeBattleGains(reply);
    CClog("ZOVADIZIZ_RESULT", "HalvexLevelSelectCommand", "获得金钱 {0}", won.gold);
    CClog("ZOVADIZIZ_RESULT", "HalvexLevelSelectCommand", "获得经验 {0}", won.exp);
    won.result = BattleGlobal::GAMEUNITS_WIN;
    const auto show = [won] { openDialog(std::make_shared<ZovadIzizResultPanel>(won)); };
    if (!LevelRiddle::offer(show)) show();
}

}  // namespace

HalvexLevelSelectCommand::HalvexLevelSelectCommand() {
    on(NET_COMM_HALVEX_WAR_START, start);
    on(NET_COMM_TOWER_QUESTION_INFO, LevelRiddle::hear);
    on(NET_COMM_LOST_PROP_NOTIFY,
       [](const Value&) { CClog(LogTag::DEBUG, "HalvexLevelSelectCommand", "-------******检测到物品掉落"); });
    on(NET_COMM_LOST_EQUIP_NOTIFY,
       [](const Value&) { CClog(LogTag::DEBUG, "HalvexLevelSelectCommand", "-------******------检测到装备掉落掉落"); });
}

// The next level is open at once, and closed again when the server doesn't believe the victory. What the battle has
// used stays with the player then, too.
void HalvexLevelSelectCommand::report(const BattleContext& battle, const kit::Scope& view) {
    logKills(battle);
    const bool isWon = battle.field().halvexResult == BattleGlobal::GAMEUNITS_WIN;
    const int passed = Player::passNpcType;
    if (isWon) Player::passNpcType = std::max(passed, battle.field().setup.currentKind);
    const auto show = view.guard([isWon](const Value& reply) { isWon ? finish(reply) : showLoss(); });
    server().ask(NET_COMM_HALVEX_WAR_END, battle.halvexOver(),
                 [passed, show, food = battle.foodDic(), ingots = battle.hpMoney(),
                  silver = battle.bombTotalMoney()](const Value& reply) {
                     if (reply["result"].integer() < 0)
                         Player::passNpcType = passed;
                     else
                         spend(food, ingots, silver);
                     show(reply);
                 });
}

// The server may have heard of it or not: the new login has told how far the player has come.
void HalvexLevelSelectCommand::reportIsLost() {
    GlobalAlert::ask({.message = "战斗结束时网络中断，战果以服务器记录为准。", .okHandler = leaveBattle});
}

void HalvexLevelSelectCommand::fightAgain() {
    constexpr int PATIENCE = 10'000;  // ms
    static kit::Scope waiting;
    const auto giveUp = [] {
        waiting.end();
        if (Global::in_halvex || Global::CURRENT_SCENE != MenuType::TANK) return;
        openDialog("HalvexOnLineOnHook");
        sendNotification(notify::SCENES_COMMAND, Global::PRE_SCENE);
    };
    kit::Scheduler::current().after(waiting, PATIENCE, giveUp);
    server().ask(
        NET_COMM_HALVEX_WAR_START, {Player::currentNpcType, Player::levelMode() + 1},
        [giveUp](const Value&) { giveUp(); }, Comm::AT_ONCE);
}

}  // namespace game
