#include "features/battle/HalvexLevelSelectCommand.h"

#include <algorithm>
#include <map>

#include "features/battle/ZovadIzizResultPanel.h"
#include "game/battle/ZovadIzizDataModel.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/BattleGains.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/GameCommand.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/DialogLayer.h"
#include "game/view/GlobalNpcAlert.h"

namespace game {
namespace {

using Player = UserInfoModel;

constexpr int WRONG_SOLDIERS = -94, NOBODY_BEAT_HIM = -30;

void forgetRiddle();
bool offerRiddle();  // false: he has none, or the player is being led

void start(const Value& reply) {
    CClog(LogTag::DEBUG, "HalvexLevelSelectCommand", "关卡类型：{0},士兵类型数量:{1}", reply["kind"].integer(),
          reply["arr"].size());
    if (Global::in_halvex) return;  // asked for twice
    auto setup = ZovadIzizDataModel::getHalvexData(reply);
    if (!setup) return GlobalMessage::showMsg("战斗数据出错，请重新选择关卡");
    Player::currentNpcType = setup->currentKind;
    forgetRiddle();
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

BattleGains won;  // shown again when his riddle was not solved

void showGains() {
    openDialog(std::make_shared<ZovadIzizResultPanel>(won));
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
    won = takeBattleGains(reply);
    CClog("ZOVADIZIZ_RESULT", "HalvexLevelSelectCommand", "获得金钱 {0}", won.gold);
    CClog("ZOVADIZIZ_RESULT", "HalvexLevelSelectCommand", "获得经验 {0}", won.exp);
    won.result = BattleGlobal::GAMEUNITS_WIN;
    if (!offerRiddle()) showGains();
}

// ---- the general of the level joins whoever solves his riddle, if he has one

int asks = 0;             // the level whose beaten general has a riddle, as the server has told
bool isRiddling = false;  // he stands before the battle's result
bool isUnheard = false;   // the verdict has not come: he may have joined
kit::Scope offer, riddling;

void forgetRiddle() {
    offer.end(), riddling.end();
    isRiddling = false;
    asks = 0;
}

// Whatever has become of the riddle.
void endRiddle() {
    const bool isBetween = isRiddling;
    forgetRiddle();
    if (isBetween && Global::in_halvex) showGains();
}

// The result comes also when the server is silent, or something has closed what stood before it.
void watch() {
    constexpr int SECOND = 1000, PATIENCE = 5;
    isRiddling = true;
    kit::Scheduler::current().every(riddling, SECOND, [alone = 0]() mutable {
        alone = openDialogOf(NpcDialog::ID) || openDialogOf(AnswerPanel::ID) ? 0 : alone + 1;
        if (alone == PATIENCE) endRiddle();
    });
}

void speak(int level, std::string message, std::string_view answer, const std::function<void()>& then,
           const std::function<void()>& otherwise) {
    const Rule_npc* row = Ini_Rules::ruleNpcTextDict().find(level);
    const Rule_general_text* general = row ? Ini_Rules::ruleGeneralDict().find(row->nGen) : nullptr;
    if (!general) return endRiddle();
    GlobalNpcAlert::show({.message = std::move(message),
                          .npcId = general->nHeadPic,
                          .npcName = general->strName,
                          .oklbl = Language::msg(answer),
                          .okHandler = then,
                          .cancelHandler = otherwise,
                          .isLate = [] { return !isRiddling; }});
}

void speak(int level, std::string message, const std::function<void()>& then) {
    speak(level, std::move(message), "game_continue", then, then);
}

// The town's riddles have the same numbers: those of levels go out below zero.
void hearAnswer(int level, int answer) {
    isUnheard = true;
    server().sendCommand(NET_COMM_TOWER_QUESTION_ANSWER, -level, answer);
}

// Who leaves the game to fight on by itself isn't kept.
bool offerRiddle() {
    constexpr int THINKS_IT_OVER = 20'000;  // ms
    const int level = std::exchange(asks, 0);
    if (level != Player::currentNpcType || Player::isLearning()) return false;
    const auto riddle = AnswerPanel::ofLevel(level, [level](int answer) { hearAnswer(level, answer); });
    if (!riddle) return false;
    watch();
    const auto ask = [riddle] {
        offer.end();
        openDialog(riddle);
    };
    speak(level, Language::msg("zovadIziz_tips_1"), "building_answer_question_for_challenge", ask, endRiddle);
    kit::Scheduler::current().after(offer, THINKS_IT_OVER, [] {
        if (const auto speaking = openDialogOf<NpcDialog>()) speaking->onCancel();
    });
    return true;
}

void hearOfRiddle(const Value& news) {
    const int level = -news["question"].integer(), result = news["result"].integer();
    if (level <= 0) return;  // the strategist's
    if (result == AnswerPanel::ASKS) {
        asks = level;
        return;
    }
    isUnheard = false;
    if (result == AnswerPanel::SOLVED) Data_CommandRoom::newEmployee(news);
    const Rule_npc_question* riddle = Ini_Rules::ruleNpcQuestion().find(level);
    if (!isRiddling || !riddle) {  // it comes late
        if (result == AnswerPanel::SOLVED) say("zovadIziz_tips_5");
        return;
    }
    if (result == AnswerPanel::WRONG) return speak(level, Language::msg("zovadIziz_tips_3"), endRiddle);
    speak(level, "恭喜，答对了。" + riddle->strExplain, [level, result] {
        if (result == AnswerPanel::HOUSE_IS_FULL) {
            say("zovadIziz_tips_6");
            return endRiddle();
        }
        speak(level, Language::msg("zovadIziz_tips_2"), [] {
            say("zovadIziz_tips_5");
            endRiddle();
        });
    });
}

}  // namespace

HalvexLevelSelectCommand::HalvexLevelSelectCommand() {
    on(NET_COMM_HALVEX_WAR_START, start);
    on(NET_COMM_TOWER_QUESTION_INFO, hearOfRiddle);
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
    GlobalAlert::ask({.message = "战斗结束时网络中断，战果以服务器记录为准。", .okHandler = [] {
                          leaveBattle();
                          server().sendCommand(NET_COMM_GENERAL_INFO);
                      }});
}

bool HalvexLevelSelectCommand::hasRiddle() {
    return isRiddling;
}

void HalvexLevelSelectCommand::lookWhoHasJoined() {
    if (std::exchange(isUnheard, false)) server().sendCommand(NET_COMM_GENERAL_INFO);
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
