#include "features/replay/TurnBasedScreenCommand.h"

#include <algorithm>
#include <array>
#include <map>
#include <utility>

#include "features/replay/TurnBattles.h"
#include "features/replay/TurnHealing.h"
#include "features/replay/WarReports.h"
#include "game/battle/Halvex.h"
#include "game/battle/ZovadIzizDataModel.h"
#include "game/core/BattleGlobal.h"
#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ARMModel.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/LevelPassedModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Challenge.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/TeamSession.h"

namespace game {
namespace {

std::vector<TurnGoods> goodsOf(const Value& list) {
    std::vector<TurnGoods> goods;
    for (const Value& one : list.items()) goods.push_back({one["ptype"].integer(), one["pnum"].integer()});
    return goods;
}

// Takes it from the player. Of gems and pieces `pnum` is the one that he has lost; from then on it counts them.
void lose(TurnGoods& goods) {
    constexpr int CRYSTALS = 5001, LAST_CRYSTAL = 5005, GEMS = 5501, LAST_GEM = 5950, PIECES = 1001, LAST_PIECE = 5300;
    const auto isIn = [type = goods.ptype](int first, int last) { return type >= first && type <= last; };
    if (goods.ptype == 0) {
        UserInfoModel::gold -= goods.pnum;
    } else if (isIn(CRYSTALS, LAST_CRYSTAL)) {
        PropDictMode::propReduce(goods.ptype, goods.pnum);
    } else if (isIn(GEMS, LAST_GEM)) {
        StoneDictModel::stoneReduce(goods.pnum);
        goods.pnum = 1;
    } else if (isIn(PIECES, LAST_PIECE)) {
        EquipmentDictMode::equipReduce(goods.pnum);
        goods.pnum = 1;
    }
}

// What it is, what it does, and how both sides stand afterwards.
void log(const TurnAction& action, int number) {
    const int type = action.attType, hit = action.damage.front();
    const bool heals = isRecoverSkill(type);
    const std::string way = type == 0 ? "普通攻击"
                            : type < BattleGlobal::SKILL_ATTACK_51
                                ? "技能" + std::to_string(type)
                                : (heals ? "补血神兽(神兽编号:" : "攻击神兽(神兽编号:") + std::to_string(type) + ")";
    std::array life{action.attHp + (heals ? hit : 0), action.defHp - (heals ? 0 : hit)};
    if (action.attSide == 1) std::swap(life[0], life[1]);
    CClog("战斗流程", "TurnBasedScreenCommand", "{0}：{1}{2}{3}，左边血量{4}，右边血量{5}，第{6}个动作",
          action.attSide == 0 ? "进攻方(左边)" : "防守方(右边)", way, heals ? "治疗" : "伤害", hit, life[0], life[1],
          number);
}

// What the next team battle leaves: its start comes before its first fight.
TurnRemains remains;

// ---- a battle that is fought now

// The player has attacked somebody in the arena.
void onNET_COMM_PLAYER_WAR(const Value& reply) {
    constexpr int ACCEPTED = 1, TOO_STRONG = -123, TOO_WEAK = -143;
    static const std::map<int, std::string_view> REFUSALS = {
        {TOO_STRONG, "敌军过于强大，不要做无谓牺牲。"},
        {TOO_WEAK, "对方等级太低"},
        {ErrorMsgConstant::ATHLETICS_PLAYER_ERROR, "对方玩家不是正常状态"},
        {ErrorMsgConstant::ATHLETICS_PLAYER_ATTACKED, "该玩家已经被攻击过了"},
        {ErrorMsgConstant::COMPETE_ING, "比武大会期间不能进行竞技"}};
    const int result = reply["result"].integer();
    if (result == ErrorMsgConstant::NO_ARM) return Challenge::sendToUniversity();
    if (const auto refusal = REFUSALS.find(result); refusal != REFUSALS.end()) GlobalMessage::showMsg(refusal->second);
    if (result != ACCEPTED) return;
    ++UserInfoModel::attackNum;
    sendNotification(notify::UPDATE_DIALOG, {{"type", "attackNum"}}, "AthleticsMap");
}

void onNET_COMM_HALVEX_WAR_TEAM_START(const Value& reply) {
    const int result = reply["result"].integer(), stage = TeamSession::currentLevelType;
    remains = {ZovadIzizDataModel::getItemType(reply["ptype"].integer()), reply["isgen"].integer()};
    if (result < 0) return CClog(LogTag::SERVER, "HalvexTeamCommand", "组队战斗未能开始:{0},关卡：{1}", result, stage);
    CClog(LogTag::SERVER, "HalvexTeamCommand", "岚戟组队开始战斗,关卡：{0}", stage);
}

void onNET_COMM_WAR_BEGIN2(const Value& begin) {
    std::optional<TurnReport> report = turnBegin(begin);
    if (!report) return CClog(LogTag::ERROR, "TurnBasedScreenCommand", "a battle in which a side has nobody");
    const bool isTeams = report->kind == TurnReport::TEAM;
    if (const auto battle = TurnBattles::live(report->kind); battle && !battle->isEnded) {
        if (battle->begin == begin) {  // told again
            battle->round = 0;
            return;
        }
        if (isTeams) {
            battle->begin = begin;
            battle->round = battle->rounds = 0;
            return battle->players.push_back(std::move(*report));
        }
    }
    WarReports::hideButton();
    if (isTeams && !Ini_Rules::ruleRoundNpcTextDic().find(report->stage)) report->stage = TeamSession::currentLevelType;
    TurnBattles::show({.report = std::move(*report),
                       .isLive = true,
                       .begin = begin,
                       .remains = isTeams ? std::exchange(remains, {}) : TurnRemains()});
}

void onNET_COMM_WAR_PROCESS(const Value& round) {
    const auto battle = TurnBattles::live();
    if (!battle || battle->isOver) return;
    if (++battle->round <= battle->rounds) return;  // told again
    battle->rounds = battle->round;
    const std::vector<TurnAction> actions = turnRound(round);
    for (const TurnAction& action : actions) log(action, ++battle->told);
    battle->actions.insert(battle->actions.end(), actions.begin(), actions.end());
}

// ---- how it ended

// The server tells it again when the line was lost right after it. What it has brought counts once.
bool isSettled(int kind) {
    const auto battle = TurnBattles::live(kind);
    return battle && battle->isEnded;
}

void onNET_COMM_HALVEX_WAR_TEAM_RESULT(const Value& news) {
    if (isSettled(TurnReport::TEAM)) return;
    const auto battle = TurnBattles::live(TurnReport::TEAM);
    const int stage = battle ? battle->report.stage : TeamSession::currentLevelType, result = news["result"].integer();
    const bool isWon = result == TurnReport::ATTACKER_WON, isFirst = isWon && stage > UserInfoModel::passRoundNpcType;
    CClog(LogTag::SERVER, "HalvexTeamCommand", "岚戟组队战斗结果={0}关卡号：{1},是否首次通过:{2}", result, stage,
          isFirst);
    if (isWon) LevelPassedModel::updateLevelInfo(stage, UserInfoModel::levelMode());
    TurnBattles::end(TurnReport::TEAM, result, {.gains = takeBattleGains(news)});
    if (news["gtype"].integer() > 0) joinCaptive(news, news["getGenArr"]);
}

void onNET_COMM_PLAYER_WAR2(const Value& reply) {
    const int result = reply["war_result"].integer(), score = reply["score"].integer();
    if (result != TurnReport::ATTACKER_LOST) UserInfoModel::score += score;  // a login leaves out what is told again
    if (isSettled(TurnReport::ARENA)) return;
    TurnSpoils spoils{.gains = takeBattleGains(reply), .itemArr = goodsOf(reply["itemArr"])};
    spoils.gains.result = result;
    if (result == TurnReport::ATTACKER_LOST) {
        for (const Value& silver : reply["goldArr"].items()) spoils.gains.gold += silver["gold"].integer();
        UserInfoModel::gold -= spoils.gains.gold;
    } else {
        spoils.gains.gold = score;
    }
    TurnBattles::end(TurnReport::ARENA, result, std::move(spoils));
}

void onNET_COMM_PLAYER_WARED2(const Value& reply) {
    if (isSettled(TurnReport::ARENA)) return;
    const int result = reply["result"].integer();
    TurnSpoils spoils{.gains = takeBattleGains(reply), .itemArr = goodsOf(reply["itemArr"])};
    spoils.gains.levelUpVec.clear();
    spoils.gains.result = result == TurnReport::ATTACKER_WON ? 2 : 1;
    if (result == TurnReport::ATTACKER_WON) std::ranges::for_each(spoils.itemArr, lose);
    TurnBattles::end(TurnReport::ARENA, result, std::move(spoils));
}

// ---- one that is over

void onNET_COMM_WAR_REPORT_CONTENT(const Value& told) {
    std::optional<TurnReport> report = turnReport(told);
    if (!report) return;
    const int own = TurnBattles::ownSide(report->fights.front());
    const bool isLost = report->result == TurnReport::ATTACKER_WON;
    if (own == 1 && (report->kind == TurnReport::ARENA || (report->kind == TurnReport::GOVERNOR && isLost)))
        return WarReports::add(std::move(*report));
    if (report->kind == TurnReport::TOURNAMENT) {
        if (own >= 0) return;  // he has seen it live
        sendNotification("COMPETE_TURNWARREPORT", true);
    }
    TurnBattles::show({.report = std::move(*report)});
}

void onOffline(const Value& reply, int kind) {
    std::optional<TurnReport> report = turnReport(reply["content"]);
    if (!report) return;  // nobody has come
    report->kind = kind;
    WarReports::keep(std::move(*report));
}

// ---- the soldiers afterwards

void onNET_COMM_GENERAL_AUTO_ARM(const Value& reply) {
    for (const Value& taken : reply["armArr"].items())
        if (ArmVo* soldiers = ARMModel::getInstance().getARMInfoForType(taken["armtype"].integer()))
            soldiers->have_num -= taken["armnum"].integer();
    server().sendCommand(NET_COMM_GENERAL_ARM_INFO);
    CClog("ARM", "TurnBasedScreenCommand", "自动补兵成功 ");
}

void onNET_COMM_GENERAL_ARM_INFO(const Value& reply) {
    for (const Value& troop : reply["genArr"].items()) {
        const GeneralPtr general = GeneralArrModel::getGeneralById(troop["gid"].integer());
        if (!general) continue;
        general->armynums = general->oldArmNums = troop["armnum"].integer();
        general->armyType = general->oldArmType = troop["armtype"].integer();
    }
    CClog("ARM", "TurnBasedScreenCommand", "更新阵上武将带兵信息成功 ");
}

void onNET_COMM_REPORT_INFO(const Value& reply) {
    if (const Value& first = reply["arr"][0]; !first.isNull())
        CClog(LogTag::SERVER, "TurnBasedScreenCommand", "战报id{0},名称:{1}", first["reportid"].integer(),
              first["name"].text());
}

}  // namespace

TurnBasedScreenCommand::TurnBasedScreenCommand() {
    on(NET_COMM_PLAYER_WAR, onNET_COMM_PLAYER_WAR);
    on(NET_COMM_HALVEX_WAR_TEAM_START, onNET_COMM_HALVEX_WAR_TEAM_START);
    on(NET_COMM_HALVEX_WAR_TEAM_RESULT, onNET_COMM_HALVEX_WAR_TEAM_RESULT);
    on(NET_COMM_WAR_BEGIN2, onNET_COMM_WAR_BEGIN2);
    on(NET_COMM_WAR_PROCESS, onNET_COMM_WAR_PROCESS);
    on(NET_COMM_PLAYER_WAR2, onNET_COMM_PLAYER_WAR2);
    on(NET_COMM_PLAYER_WARED2, onNET_COMM_PLAYER_WARED2);
    on(NET_COMM_BATTLERACE_ROUND_WAR_END,
       [](const Value&) { TurnBattles::end(TurnReport::TOURNAMENT, TurnReport::UNKNOWN); });
    on(NET_COMM_WAR_REPORT_CONTENT, onNET_COMM_WAR_REPORT_CONTENT);
    on(NET_COMM_OFFLINE_PLAYER_WARED, [](const Value& reply) { onOffline(reply, TurnReport::ARENA); });
    on(NET_COMM_OFFLINE_DEFEND_WARED, [](const Value& reply) { onOffline(reply, TurnReport::GOVERNOR); });
    on(NET_COMM_USE_BLOOD_PROP, TurnHealing::book);
    on(NET_COMM_GENERAL_AUTO_ARM, onNET_COMM_GENERAL_AUTO_ARM);
    on(NET_COMM_GENERAL_ARM_INFO, onNET_COMM_GENERAL_ARM_INFO);
    on(NET_COMM_REPORT_INFO, onNET_COMM_REPORT_INFO);
}

}  // namespace game
