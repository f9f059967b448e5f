#include "game/session/UserInfoCommand.h"

#include <algorithm>
#include <utility>

#include "game/core/CClog.h"
#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/ARMModel.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/net/ConnectionQuestion.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/GameClock.h"
#include "game/session/GameCommand.h"
#include "game/session/Reconnection.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"
#include "kit/base/Record.h"

namespace game {
namespace {

using Player = UserInfoModel;

// After a lost connection; who was still loading begins anew.
bool isBack() {
    return Global::GAME_STATUS == GameStatus::RECONNECT && Player::isLoaded;
}

// What the login tells of the player, as it comes.
struct Identity {
    void members(auto& visit) {
        visit("username", Player::strUserName), visit("nickname", Player::strNickName), visit("uid", Player::nId);
        visit("headpic", Player::headPic), visit("first_pic", Player::first_pic), visit("country", Player::country);
        visit("score", Player::score), visit("logincount", Player::loginCount), visit("war_status", Player::war_status);
        visit("pass_npc_type", Player::passNpcType), visit("pass_round_npc_type", Player::passRoundNpcType);
        visit("newer_point", Player::newer_point), visit("newer_step", Player::newer_step);
        visit("general_num", Player::general_num), visit("refresh_general_num", Player::refresh_general_num);
        visit("refresh_horse_num", Player::refresh_horse_num), visit("refresh_skill_num", Player::refresh_skill_num);
        visit("refresh_pet_num", Player::refresh_pet_num);
    }
};

void fillIdentity(const Value& reply) {
    Identity identity;
    kit::fromValue(reply, identity);
    if (Player::passRoundNpcType <= 0) Player::passRoundNpcType = NO_STAGE_PASSED;
    if (Player::country < 1 || Player::country > 3) Player::country = 1;  // there is no other one
    Player::isFireRocker = reply["is_fire_rocket"].integer() == 1;
    Player::applyVip(reply["vip"].integer());
}

void fillDay(const Value& reply) {
    if (!isBack()) {
        Player::RestFirstOpen();
        Player::RestTodayUsed();
    }
    Player::setGeneralRefreshTime(reply["general_refresh_time"].real() * 1000);
    Player::refresh_general_time = reply["refresh_general_time"].real() * 1000;
    Player::refresh_horse_time = reply["refresh_horse_time"].real() * 1000;
    Player::refresh_skill_time = reply["refresh_skill_time"].real() * 1000;
    Player::refresh_pet_time = reply["refresh_pet_time"].real() * 1000;

    const bool attackedToday = ServerClock::isToday(reply["attack_player_time"].real());
    Player::attackNum = attackedToday ? reply["attack_player_num"].integer() : 0;
}

void fillFormation(const Value& reply) {
    Player::generalFormation.assign(Player::PLACES, 0);
    for (const Value& place : reply["arr"].items()) Player::place(place["pos"].integer(), place["gid"].integer());
    Player::lineUp();
    Player::armArr.clear();
    if (ARMModel::needRest) ARMModel::getInstance().RestArmData();
}

void fillBattleItems(const Value& reply) {
    Player::bloodProp.clear();
    for (const Value& item : reply["arr2"].items()) Player::bloodProp.push_back(item["ptype"].integer());
    if (Player::bloodProp.empty()) Player::bloodProp = {1, 2, 3, 4, 5};
}

// At each place the goods are sold one after the other; what follows the last that was bought is on offer.
int nextGood(int place) {
    int bought = 0;
    for (const Rule_good_buy& good : Ini_Rules::ruleGoodBuy())
        for (const auto& [kind, type] : Player::buyGoods)
            if (good.nPos == place && good.nType == type && good.nKind == kind) bought = std::max(bought, good.nLevel);
    const Rule_good_buy* next = Ini_Rules::ruleGoodBuy().find(100 * place + bought + 1);
    return next ? next->nType : -1;
}

void fillGoods(const Value& reply) {
    Player::buyGoods.clear();
    for (const Value& good : reply["buyGoods"].items())
        Player::buyGoods.push_back({good["kind"].integer(), good["good_type"].integer()});
    for (std::size_t i = 0; i < Player::buyGoodsNow.size(); ++i)
        Player::buyGoodsNow[i] = nextGood(static_cast<int>(i) + 1);
}

void rememberAccount() {
    CacheObject& cache = CacheObject::instance();
    cache.login = true;
    cache.username = Player::strUserNameWithoutServer;
    cache.passwordMD5 = Player::strMD5;
    cache.currentServer = Global::CURRENT_SERVER;
    cache.currentServerName = Global::CURRENT_SERVER_NAME;
    cache.currentServerID = Global::CURRENT_SERVER_ID;
    cache.userIdDic[Global::CURRENT_SERVER] = {
        .username = cache.username, .password = cache.password, .serverId = Global::CURRENT_SERVER_ID};

    const SavedAccount account{.username = cache.username,
                               .password = cache.password,
                               .ip = Global::CURRENT_SERVER,
                               .roleName = Player::strNickName,
                               .serverName = Global::CURRENT_SERVER_NAME,
                               .serverId = Global::CURRENT_SERVER_ID};
    auto& accounts = cache.userNameArr;
    const bool known = std::ranges::any_of(accounts, [&](const SavedAccount& other) {
        return other.roleName == account.roleName && other.ip == account.ip;
    });
    if (!known && accounts.size() < CacheObject::MOST_ACCOUNTS) accounts.push_back(account);
    cache.save();
}

void openTournament() {
    sendNotification("COMPETEVISIBLE", {{"vis", true}});
    Player::competeVis = true;
    sendNotification("OPERATOR_SHOW_COMPETE_BEGIN_INFO");
    closeDialog("AthleticsMap");
}

void startGame() {
    if (Global::in_halvex && !Global::inTeach) leaveBattle();
    sendNotification(notify::GAME_COMMAND, {}, notify::GAME_START);
}

// In mid-play the server no longer hears the player: he starts again from the title screen.
void leave(std::string_view why) {
    server().hangUp();
    ConnectionQuestion::tell(why);
}

void refuseLogin(int result) {
    constexpr int PLAYS_ELSEWHERE = -228;
    CClog("login", "UserInfoCommand", "获取用户信息返回：{0}", result);
    HttpLoading::hide();
    if (result == PLAYS_ELSEWHERE) return leave("您的角色已在别处登录。");
    const std::string failed = Language::msg("loginFailed");
    Global::GAME_STATUS == GameStatus::RECONNECT ? leave(failed) : GlobalMessage::showMsg(failed);
}

void hearLogin(const Value& reply) {
    const int result = reply["result"].integer();
    CClog(LogTag::SERVER, "UserInfoCommand", "游戏socket登录成功 result:{0},用户昵称：{1}", result,
          reply["nickname"].text());
    Reconnection::stop();
    if (result != 1) return refuseLogin(result);
    ServerClock::set(reply["server_time"].integer(), reply["server_time_zone"].integer());
    isBack() ? GameClock::catchUp() : GameClock::logIn();
    fillIdentity(reply);
    fillDay(reply);
    fillFormation(reply);
    fillBattleItems(reply);
    fillGoods(reply);
    rememberAccount();
    openTournament();
    isBack() ? Reconnection::arrive() : startGame();
    HttpLoading::hide();  // it has covered the title until now: what he chose there holds
}

void hearIngots(const Value& push) {
    Player::money = push["result"].integer();
    Player::applyVip(push["vip"].integer());
    server().sendCommand(NET_COMM_USER_MONEY_RECROD);
    sendNotification(notify::USERINFO_UPDATA);
}

void hearGifts(const Value& reply) {
    constexpr int WRONG = -119, USED = -120;
    const int result = reply["result"].integer();
    if (result == WRONG) say("gameset_command_tips1");
    if (result == USED) say("gameset_command_tips2");
    if (result != 1) return;

    std::string text = Language::msg("gameset_add_prop"), comma;
    const auto tell = [&](const std::string& gift) { text += std::exchange(comma, std::string(",")) + gift; };
    for (const Value& item : reply["pArr"].items())
        tell(grant({.type = item["ptype"].integer(), .count = item["pnum"].integer()}));
    for (const Value& piece : reply["equipArr"].items()) {
        const Gain gain{
            .what = Gain::EQUIPMENT, .type = piece["equiptype"].integer(), .id = piece["equipid"].integer()};
        grant(gain);
        tell(nameOf(gain));
    }
    GlobalMessage::showMsg(text);
    closeDialog("CommandDialog");
}

}  // namespace

UserInfoCommand::UserInfoCommand() {
    on(NET_COMM_USERINFO, hearLogin);
    on(NET_COMM_MONEY_NOTIFY, hearIngots);
    on(NET_COMM_ENCOURAGE_ACTIVE_CODE, hearGifts);
}

ChargeCommand::ChargeCommand() {
    on(NET_COMM_USER_MONEY_RECROD, [](const Value& reply) {
        CClog("init", "ChargeCommand", "获取用户完成的充值记录{0}", reply["num"].integer());
        Player::hasChargeType.clear();
        for (const Value& charge : reply["arr"].items())
            Player::hasChargeType.push_back(charge["money_type"].integer());
        Player::totalCharge = reply["total_money"].integer();
    });
}

}  // namespace game
